# Shared by ./play and ./test: the packages they need, the build and the display.

packages=(libluajit-5.1-2 lua-lpeg lua-socket lua-cjson fonts-wqy-microhei fonts-linuxlibertine
  xvfb xauth libgl1 libgl1-mesa-dri libxrandr2 libxinerama1 libxcursor1 libxi6)

need_packages() {
  if ! command -v dotnet > /dev/null; then
    echo "The game needs the .NET 10 SDK: https://dotnet.microsoft.com/download/dotnet/10.0" >&2
    exit 1
  fi
  local missing=() package lists
  for package in "${packages[@]}"; do
    # Some are listed with the machine's kind behind their name.
    lists=(/var/lib/dpkg/info/"$package"{,:*}.list)
    [[ -e ${lists[0]} || -e ${lists[1]} ]] || missing+=("$package")
  done
  [[ ${#missing[@]} -eq 0 ]] && return
  local install="apt-get install -y --no-install-recommends ${missing[*]}" as_root=
  [[ $(id -u) -eq 0 ]] || as_root=sudo
  if ! command -v apt-get > /dev/null || { [[ -n $as_root ]] && ! sudo -v; }; then
    echo "Please install what the game needs first:  sudo $install" >&2
    exit 1
  fi
  echo "Installing: ${missing[*]}"
  $as_root apt-get update -q > /dev/null
  $as_root $install > /dev/null
}

# Takes a step of the set-up while no other ./play or ./test in this folder is at one.
alone() {
  mkdir -p build
  {
    flock -n 9 || echo "Waiting for another build in this folder."
    flock 9
    # What a build leaves running must not hold on to the lock.
    "$@" 9>&-
  } 9> build/lock
}

# Builds a project, or the solution, without a word unless something is wrong.
build() {
  dotnet msbuild "$1" -restore -p:Configuration="$2" -v:quiet -nologo
}

# Whether the file given first is missing, or something that "find" finds with the other arguments is newer.
is_behind() {
  [[ ! -e $1 || -n $(find "${@:2}" -newer "$1" -print -quit) ]]
}

# Asks the clock of the files first: the compiler takes seconds to find out that there is nothing to do. The servers have their tables and
# the floors beside them.
build_game() {
  local built=build/built content=build/content/built names
  local code=(src Directory.* content/server content/floors -type f -not -path '*/obj/*' -not -path '*/bin/*')
  names=$(find "${code[@]}" | sort | cksum) # No date tells that a file has gone.
  if is_behind $built "${code[@]}" || [[ $names != "$(<$built)" ]]; then
    echo "Building the game."
    echo "$names" > $built.new
    build src/Desktop Release
    mv $built.new $built
  fi
  if is_behind $content content $built; then
    mkdir -p build/content && touch $content.new
    dotnet src/ContentBuilder/bin/Release/net10.0/ContentBuilder.dll content build/content
    mv $content.new $content
  fi
}

# Starts the game's servers and sets "server" to their address. They end with this script, which holds the other end of their input.
start_servers() {
  coproc SERVERS { exec dotnet src/LocalServer/bin/Release/net10.0/LocalServer.dll build/content/update/pkg data/players; }
  read -r server <&"${SERVERS[0]}"
}

# Runs a command on the screen that is there, else on a virtual one.
with_display() {
  if [[ -n ${DISPLAY:-}${WAYLAND_DISPLAY:-} ]]; then
    "$@"
  else
    echo "No display found: running on a virtual screen."
    # Without -noreset it starts anew whenever its last window closes, just when a test opens the next.
    xvfb-run -a -s "-screen 0 1280x720x24 -noreset" "$@"
  fi
}
