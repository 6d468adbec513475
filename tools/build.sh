# What ./play, ./test and bench/run have in common: install what is missing, and build. To be sourced.

set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."
export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1  # clones of the project share what they compile

packages=(
  g++ cmake ninja-build pkg-config ccache mold                      # to build
  libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev                     # window, input, sound device, pictures, text
  libpulse-dev                                                      # what kind of headphones those are
  librsvg2-dev                                                      # drawings of packs
  libepoxy-dev libegl1 libgles2 libgl1-mesa-dri                     # drawing
  libavformat-dev libavcodec-dev libswresample-dev libswscale-dev   # music and video
  libcurl4-openssl-dev ca-certificates xdg-utils                    # web requests and links
  libwebkit2gtk-4.1-dev xvfb                                        # pages of web games, and a screen to test them on
  nlohmann-json3-dev libpugixml-dev libzip-dev                      # files
  fonts-dejavu-core fonts-wqy-microhei                              # texts, also Chinese, Japanese and Korean
  libgtest-dev libgmock-dev libbenchmark-dev                        # tests and benchmarks
  clang-format                                                      # how the code is laid out
)

say() { printf '\n== %s\n' "$*"; }
fail() { say "$*" >&2; exit 1; }

# What is installed under a new name counts, too: such packages tell which old ones they provide.
missing_packages() {
  comm -13 <(dpkg-query --show --showformat='${db:Status-Status} ${Package}, ${Provides}\n' |
               sed -n 's/^installed //p' | tr -s ', ' '\n' | sort -u) \
           <(printf '%s\n' "${packages[@]}" | sort)
}

# Those that this system can install. Newer ones drop some, and CMake tells what it can't do without.
offered_packages() {
  local package
  if apt-get install --simulate "$@" &>/dev/null; then printf '%s\n' "$@"; return; fi
  for package; do
    if apt-get install --simulate "$package" &>/dev/null; then echo "$package"; fi
  done
}

install_packages() {
  local missing as_root=()
  if ! command -v apt-get >/dev/null; then
    # Other systems name their packages differently. CMake names the libraries that it doesn't find.
    missing=$(for tool in g++ cmake ninja pkg-config; do command -v $tool >/dev/null || printf ' %s' $tool; done)
    [[ ! $missing ]] || fail "Please install these first:$missing"
    return
  fi

  missing=$(missing_packages)
  # A system whose package lists were never fetched offers none yet.
  if [[ $missing && $(apt-cache policy) == *" Packages"* ]]; then missing=$(offered_packages $missing); fi
  [[ $missing ]] || return 0
  missing=${missing//$'\n'/ }
  if ((EUID != 0)); then
    command -v sudo >/dev/null || fail "Please run this as root first: apt-get install $missing"
    as_root=(sudo)
  fi

  say "Installing what the game needs, which takes a minute: $missing"
  as_root+=(env DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=300)
  "${as_root[@]}" update || say "Going on with the package lists of last time."
  "${as_root[@]}" install --no-install-recommends $(offered_packages $missing) >/dev/null
}

# build FOLDER TARGET [CMAKE OPTION…]
build() {
  local folder=$1 target=$2
  if [[ ! -f $folder/build.ninja ]]; then
    say "Setting up $folder"
    cmake -S . -B "$folder" -G Ninja "${@:3}"
  fi
  ninja -C "$folder" "$target"  # notices new files, too
}
