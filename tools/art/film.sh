#!/usr/bin/env bash
# Films the songs that the game opens with, played by itself, and the title: assets/Video/HarbourNights.webm.
# Needs build/tests/walkthrough and ffmpeg with libvpx-vp9 and libopus. FRAMES keeps the pictures.
set -euo pipefail
cd "$(dirname "$0")/../.."
frames=${FRAMES:-$(mktemp -d)} rate=25 each=65 number=0
buttons=64  # height of the strip with the pause button, which the film leaves out

film() { # SONG SECOND
  printf '%s\n' "screen 540 $((960 + buttons))" "set is_show_hud int 0" home "config ENABLE_CHARACTER_SKILL 0" "bot on" "song $1 hard" "until gameState PLAYING" "until time $2" "speed $rate"
  for ((i = 0; i < each; i++, number++)); do printf 'wait 0.04\nshot %s/%04d.png\n' "$frames" "$number"; done
}

if [[ ! -e $frames/0000.png ]]; then
  for scene in "closingbell 24" "staticstorm 30" "chimneyking 28"; do
    film $scene > "$frames/scene.txt"
    build/tests/walkthrough "$frames/scene.txt"
  done
fi
printf '%s\n' "screen 540 960" "set gameintro-jar:file://!/assets/Video/HarbourNights.webm int 1" home "wait 3" \
  "shot $frames/title.png" | build/tests/walkthrough -

mkdir -p assets/Video
ffmpeg -loglevel error -y -framerate $rate -i "$frames/%04d.png" -loop 1 -t 2.6 -framerate $rate -i "$frames/title.png" \
  -ss 24 -t 10.2 -i assets/Songs/closingbell_Inst.ogg -ss 24 -t 10.2 -i assets/Songs/closingbell_Voices.ogg -filter_complex "
    [0]crop=540:960:0:$buttons,setsar=1[songs]; [1]crop=484:860:28:0,scale=540:960:flags=lanczos,setsar=1,fade=in:0:10[title];
    [songs][title]concat=n=2,fade=in:0:8,format=yuv420p[picture];
    [2][3]amix=2:normalize=0,afade=in:d=0.3,afade=out:st=9:d=1.2[sound]" \
  -map '[picture]' -map '[sound]' -c:v libvpx-vp9 -b:v 700k -row-mt 1 -c:a libopus -b:a 80k assets/Video/HarbourNights.webm
ls -l assets/Video/HarbourNights.webm
