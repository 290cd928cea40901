# Shared by ./play, ./test and ./bench: installs what the machine lacks and builds what has changed.
# Everything it says goes to standard error, so that the output of those scripts stays their own.

# Without links, since the compiler finds .editorconfig only beside the real files.
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd -P)
stamps=$root/artifacts/stamps

export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_CLI_UI_LANGUAGE=en MSBUILDTERMINALLOGGER=off

say() { echo "$@" >&2; }
fail() { say "$@"; exit 1; }

# when it is needed | how to tell that it is there | Debian's package, as a pattern | what for
# The game runs without an "extra", and without what is only "tested"; that is installed for the tests too.
needs="
always|library libicuuc.so|libicu[0-9]+|line breaks and right-to-left text
always|library libGL.so.1|libgl1|drawing
always|library libEGL.so.1|libegl1|drawing without a screen
always|library libEGL_mesa.so.0|libegl-mesa0|drawing without a screen
always|mesa_driver|libgl1-mesa-dri|a graphics driver that works everywhere
always|program node|nodejs|the content build fetches fonts and icons with it
always|program npm|npm|the content build fetches fonts and icons with it
window|library libX11.so.6|libx11-6|the window
window|library libXext.so.6|libxext6|the window
extra|library libXcursor.so.1|libxcursor1|the desktop's own pointer
extra|library libXi.so.6|libxi6|touch screens
extra|library libXrandr.so.2|libxrandr2|the monitor's size
extra|library libpulse.so.0|libpulse0|sound
tested|library libopenh264.so|libopenh264-[0-9]+|the films in ads for the publisher's other games
extra|program pocketsphinx_continuous|pocketsphinx|speaking to Rivir instead of typing
extra|test -d /usr/share/pocketsphinx/model/en-us|pocketsphinx-en-us|the English that she then understands
extra|program xdg-open|xdg-utils|opening links in your browser
ci|program xvfb-run|xvfb|a virtual screen
ci|program xauth|xauth|the virtual screen"

library() { [[ ${libraries:=$(PATH=$PATH:/sbin:/usr/sbin ldconfig -p)} == *"$1"* ]]; }
program() { command -v "$1" >/dev/null; }
mesa_driver() { compgen -G '/usr/lib*/dri/*_dri.so' >/dev/null || compgen -G '/usr/lib/*/dri/*_dri.so' >/dev/null; }

install_packages() {
  local as_root=() names=() pattern name
  program apt-get || return 1
  if ((EUID != 0)); then
    program sudo || return 1
    as_root=(sudo)
  fi

  "${as_root[@]}" apt-get update -qq >&2 || true
  for pattern in "$@"; do
    name=$(apt-cache pkgnames | grep -xE "$pattern" | sort -V | tail -n 1)
    names+=("${name:-$pattern}")
  done
  "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${names[@]}" >/dev/null
}

# prepare_machine [window|ci]
prepare_machine() {
  local stamp=$stamps/machine-${1:-headless} missing=() vital= when check package reason
  [[ $stamp -nt ${BASH_SOURCE[0]} ]] && return
  program dotnet && [[ $'\n'$(dotnet --list-sdks) == *$'\n'10.* ]] ||
    fail "The .NET 10 SDK is needed, and \"dotnet --list-sdks\" does not show it. Install it first."

  while [[ $OSTYPE == linux* ]] && IFS='|' read -r when check package reason; do
    case $when:${1:-} in
      always:* | tested:* | window:?* | extra:?* | ci:ci) $check && continue ;;
      *) continue ;;
    esac
    ((${#missing[@]})) || say "These Debian packages are missing and will be installed, which needs root:"
    say "  ${package%%[*}: $reason"
    missing+=("$package")
    [[ $when == extra || $when == tested ]] || vital=yes
  done <<<"$needs"

  if ((${#missing[@]})) && ! install_packages "${missing[@]}"; then
    [[ $vital ]] && fail "They could not be installed. Install them, or their likes on your system, and try again."
    say "They could not be installed. The game runs without them, but lacks what they are for."
  fi
  mkdir -p "$stamps" && touch "$stamp"
}

# is_fresh STAMP 'PATH...' [TEST OF FIND...]: whether nothing under the paths has changed since the stamp.
is_fresh() {
  [[ -f $stamps/$1 && -z $(cd "$root" && find $2 "${@:3}" -newer "$stamps/$1" -print -quit) ]]
}

# in_turn COMMAND...: two builds at once, say ./test beside ./play, would write the same files. What the command starts in the
# background doesn't keep the turn.
in_turn() {
  mkdir -p "$stamps"
  {
    flock -n 9 || { say "Waiting for another build here…" && flock 9; }
    "$@" 9>&-
  } 9>"$stamps/turn"
}

# unless_fresh STAMP MESSAGE 'PATH...' COMMAND...: runs the command when anything under the paths has changed since it last went well.
unless_fresh() { is_fresh "$1" "$3" || in_turn refresh "$@"; }

refresh() {
  local stamp=$stamps/$1 message=$2 paths=$3
  is_fresh "$1" "$paths" && return
  shift 3
  say "$message"
  touch "$stamp.begun" && rm -f "$stamp"
  "$@" >&2 || fail "That did not work; the reason stands above."
  mv "$stamp.begun" "$stamp"
}

code='src tools/Analysers Directory.Build.props Directory.Build.targets Directory.Packages.props'

# run_dotnet build|publish PROJECT: silent unless it fails.
# The projects form a chain and the compiler has a server of its own, so more build processes would only each pay their start.
run_dotnet() {
  local output
  output=$(DOTNET_TieredPGO=0 dotnet "$@" -c Release -v:q -m:1 2>&1) || { awk '!seen[$0]++' <<<"$output" >&2; return 1; }
}

# build_projects MESSAGE NAME...: those whose sources have changed, in one run of the build system, which costs seconds even for nothing.
build_projects() { in_turn build_stale "$@"; }

build_stale() {
  local message=$1 name file stale=() list= restore=()
  shift
  touch "$stamps/build.begun"
  for name in "$@"; do
    file=$(cd "$root" && compgen -G "*/$name/$name.csproj")
    is_fresh "built-$name" "$code $(sources_of "$file")" -not -name '*.journey' -not -name '*.steps' && continue
    stale+=("$stamps/built-$name")
    list+="${list:+,}\"$file\""
    is_fresh "built-$name" "$code tests tools" '(' -name '*.csproj' -o -name '*.props' ')' || restore=(-restore)
  done
  ((${#stale[@]})) || return 0

  say "$message"
  rm -f "${stale[@]}"
  echo "{\"solution\":{\"path\":\"../Marvane.slnx\",\"projects\":[$list]}}" >"$root/artifacts/stale.slnf"
  run_dotnet build "$root/artifacts/stale.slnf" "${restore[@]:---no-restore}" || fail "The build failed; the reason stands above."
  touch -r "$stamps/build.begun" "${stale[@]}"
}

# sources_of PROJECT_FILE: what it may be built from besides $code.
sources_of() {
  case $1 in
    tests/*) echo tests tools/ContentBuild tools/TestRunner ;;
    *) dirname "$1" ;;
  esac
}

content_tool=artifacts/bin/ContentBuild/release

run_content_tool() {
  [[ -d $root/artifacts/content/data ]] || rm -f "$stamps/content"
  unless_fresh content "Building the content…" "content $content_tool" dotnet "$root/$content_tool/ContentBuild.dll"
}

build_content() {
  build_projects "Building the content tool…" ContentBuild
  run_content_tool
}

published=$root/artifacts/publish/Desktop/release

# Hard links cost nothing, and a copy of the folder has real files.
place_content() {
  rm -rf "$published/content" && mkdir -p "$published/content"
  cp -al "$root"/artifacts/content/{data,server} "$published/content" 2>/dev/null ||
    cp -af "$root"/artifacts/content/{data,server} "$published/content"
}

# The journey, and then a start of the player whom it leaves behind, only record the code that playing and starting need (see
# StartProfile.cs). The game runs without a record.
publish_game() {
  local player
  run_dotnet publish "$root/src/Desktop" || return
  rm -f "$published"/*.profile
  player=$(mktemp -d)
  dotnet "$game" --offscreen --profile "$player/profile" --journey "$root/src/Desktop/warm-up.journey" >/dev/null 2>&1 || true
  timeout 6 dotnet "$game" --offscreen --profile "$player/profile" >/dev/null 2>&1 || true
  rm -rf "$player"
}

# The game as a player gets it: one folder, compiled ahead of time, with its content. Sets $game.
build_game() {
  game=$published/Marvane.dll
  build_content
  [[ -d $published ]] || rm -f "$stamps"/{game,game-content}
  unless_fresh game-content "Placing the content…" "artifacts/content/data artifacts/content/server" place_content
  unless_fresh game "Building the game…" "$code" publish_game
}

# The game as the compiler leaves it, on the working copy's content, which is built only if content or its tool was edited. Sets $game.
build_game_quickly() {
  game=$root/artifacts/bin/Desktop/release/Marvane.dll
  if [[ -d $root/artifacts/content/data ]] && is_fresh content "content tools/ContentBuild"; then
    build_projects "Building the game…" Desktop
  else
    build_projects "Building the game…" Desktop ContentBuild
    run_content_tool
  fi
}
