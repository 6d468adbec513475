#!/usr/bin/env bash
# Installs the game and starts it from another folder, twice at a time, and once more after a kill.
set -euo pipefail
place=$(mktemp -d)
running=
trap 'kill -9 $running 2> /dev/null || true; rm -rf "$place"' EXIT
fail() { echo "$1"; cat "$place"/*.log; exit 1; }

cmake --install "$1" --prefix "$place/usr" > /dev/null
for file in applications/tunefray.desktop icons/hicolor/scalable/apps/tunefray.svg; do
  [[ -s $place/usr/share/$file ]] || fail "$file is missing"
done
grep -q "^Exec=\"$place/usr/bin/tunefray\"$" "$place/usr/share/applications/tunefray.desktop" ||
  fail "the menu entry doesn't name the program's path"

cd /
export XDG_DATA_HOME=$place SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy
game=$place/usr/bin/tunefray
start() {
  "$game" 2> "$place/$1.log" &
  running=$!
  for _ in {1..200}; do
    [[ -s $place/tunefray/preferences.json ]] && return
    sleep 0.1
  done
  fail "the game saved nothing"
}

start first
[[ ! -s $place/first.log ]] || fail "a normal start says something"
"$game" 2> "$place/second.log" && fail "a second game started"
grep -q "running already" "$place/second.log" || fail "it doesn't say why"
kill -9 $running
wait $running 2> /dev/null || true
rm "$place/tunefray/preferences.json"
start third
kill $running
wait $running || fail "it doesn't end well"
! grep "^error" "$place"/{first,third}.log || fail "there were errors"
XDG_DATA_HOME=/dev/null SDL_VIDEODRIVER=none "$game" 2> "$place/lost.log" || true
grep -q "can't store anything in /dev/null/" "$place/lost.log" || fail "it keeps quiet when nothing is kept"
