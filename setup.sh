# Shared by ./play and ./test: what they need, the build and the display.

# A BASH_ENV may have changed these.
set +o noclobber +o noglob
shopt -u failglob nullglob
IFS=$' \t\n'

# Every variable is also a property of the build, in any case. With these it would fail, or leave its results in another place.
unset $(compgen -e | LC_ALL=C grep -ixE 'configuration|platform|version|outdir|msbuildsdkspath')
# Old guides for WSL recommend this one, but with it no display offers the OpenGL that the game needs.
unset LIBGL_ALWAYS_INDIRECT

packages=(libluajit-5.1-2 lua-lpeg lua-socket lua-cjson fonts-wqy-microhei fonts-linuxlibertine
  xvfb xauth libgl1 libgl1-mesa-dri libxrandr2 libxinerama1 libxcursor1 libxi6)

# The packages bring native libraries for these processors only, and a disk mounted with "noexec" does not let them load.
need_machine() {
  local machine
  machine=$(uname -sm)
  if [[ $machine == Linux* && $machine != *x86_64 ]]; then
    echo "The game needs an x86-64 processor (Intel or AMD), and this machine has another kind: ${machine#* }." >&2
    exit 1
  fi
  if [[ ! -x play && ,$(findmnt -no OPTIONS -T . 2> /dev/null), == *,noexec,* ]]; then
    echo "\"$PWD\" lies on a disk from which no program may be run (noexec). Copy the game to another one." >&2
    exit 1
  fi
}

# Whoever has begun with "sudo ./play" finds that the results are not his own.
need_own_folder() {
  local place
  place=$(find . -name .git -prune -o -type d ! -writable -print -quit)
  [[ -z $place ]] && return
  echo "\"$(realpath "$place")\" belongs to $(stat -c %U "$place"), and you may not write there." \
    "Copy the game into a folder of your own, or take this one over:  sudo chown -R $(id -un) ${PWD@Q}; chmod -R u+w ${PWD@Q}" >&2
  exit 1
}

need_packages() {
  if ! dotnet --list-sdks 2> /dev/null | grep '^10\.' > /dev/null; then
    echo "The game needs the .NET 10 SDK: https://dotnet.microsoft.com/download/dotnet/10.0" >&2
    exit 1
  fi
  if ! command -v apt-get > /dev/null; then
    echo "This system has no apt-get, so please see to it yourself that there are: LuaJIT with lpeg, luasocket and cjson," \
      "the fonts WenQuanYi Micro Hei and Linux Libertine, OpenGL, and Xvfb for where there is no screen."
    return
  fi
  local missing=() package known
  known=$(dpkg-query -W -f='/${Package} ${db:Status-Status}/' "${packages[@]}" 2> /dev/null) || true
  for package in "${packages[@]}"; do
    [[ $known == *"/$package installed/"* ]] || missing+=("$package")
  done
  [[ ${#missing[@]} -eq 0 ]] || install_packages "${missing[@]}"
}

install_packages() {
  local command="apt-get install -y --no-install-recommends $*" as_root= errors deadline=$((SECONDS + 120))
  [[ $(id -u) -eq 0 ]] || as_root=sudo
  echo "Installing: $*"
  # The lists may fail for a source from which the game needs nothing.
  until errors=$($as_root sh -c "export LC_ALL=C; apt-get update -q; $command" 2>&1 > /dev/null); do
    # The system's own updater may be at work.
    if [[ $errors != *"Could not get lock"* || SECONDS -ge deadline ]]; then
      echo "$errors" >&2
      echo "Please install what the game needs first:  sudo $command" >&2
      exit 1
    fi
    sleep 5
  done
}

# Takes a step of the set-up while no other ./play or ./test in this folder is at one.
alone() {
  mkdir -p -m 700 build # Whoever can open the lock can hold it.
  {
    flock -n 9 || echo "Waiting for another build in this folder."
    flock 9
    # What a build leaves running must not hold on to the lock.
    "$@" 9>&-
  } 9> build/lock
}

# Builds a project, or the solution, without a word unless something is wrong.
build() {
  [[ -d ${NUGET_PACKAGES:-~/.nuget/packages}/raylib-cs ]] || echo "The first build downloads some 250 MB."
  dotnet msbuild "$1" -restore -p:Configuration="$2" -v:quiet -nologo
}

# Whether the file given first is missing, or something that "find" finds with the other arguments is newer.
is_behind() {
  [[ ! -e $1 || -n $(find "${@:2}" -newer "$1" -print -quit) ]]
}

# While the clock was ahead it has given files dates that would hide each later change, or count as one at each start. Among the programs
# are some from elsewhere, with dates of their own. A shared folder's clock may always be ahead, and a file just written there tells it.
forget_wrong_dates() {
  local sources=(src tests bench content Directory.*) now=build/now
  echo > $now
  if [[ -n $(find "${sources[@]}" build/built build/content/built -name bin -prune -o \
    -newermt '1 minute' -newer $now -print -quit 2> /dev/null) ]]; then
    rm -rf build/built build/content/built {src,tests}/*/{bin,obj} bench/{bin,obj}
    find "${sources[@]}" -exec touch -r $now {} +
  fi
}

# Asks the dates of the files first: the compiler takes seconds to find out that there is nothing to do. The servers have their tables and
# the floors beside them.
build_game() {
  local built=build/built content=build/content/built names
  local code=(src Directory.* content/server content/floors -type f -not -path '*/obj/*' -not -path '*/bin/*')
  names=$(find "${code[@]}" | LC_ALL=C sort | cksum) # No date tells that a file has gone.
  if is_behind $built "${code[@]}" || [[ $names != "$(<$built)" ]] ||
    ! ls src/{Desktop,LocalServer,ContentBuilder}/bin/Release/net10.0/Engine.dll &> /dev/null; then
    echo "Building the game."
    echo "$names" > $built.new
    build src/Desktop Release
    mv $built.new $built
  fi
  if is_behind $content content $built; then
    mkdir -p build/content && echo > $content.new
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
