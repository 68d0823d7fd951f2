# Shared by ./play and ./test: requirements, build and display.

# A BASH_ENV may have changed these options.
set +o noclobber +o noglob
shopt -u failglob nullglob
IFS=$' \t\n'

# MSBuild reads every environment variable as a property, in any case. These would break the build or move its output.
unset $(compgen -e | LC_ALL=C grep -ixE 'configuration|platform|version|outdir|msbuildsdkspath')
# Recommended by old WSL guides, but with it no display offers the OpenGL version that the game needs.
unset LIBGL_ALWAYS_INDIRECT
# The user of a build machine may have no home. The .NET tools and NuGet need a folder for their files.
[[ -n ${DOTNET_CLI_HOME:-} || -w ~ ]] || export DOTNET_CLI_HOME=$PWD/build/home
# At a user's first build, .NET would check its optional workloads, and warn about them because only root can do that.
export DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK=true

packages=(libluajit-5.1-2 lua-lpeg lua-socket lua-cjson fonts-wqy-microhei fonts-linuxlibertine
  xvfb xauth libgl1 libgl1-mesa-dri libxrandr2 libxinerama1 libxcursor1 libxi6)

# The NuGet packages have native libraries only for these processors, and those cannot be loaded from a disk mounted with "noexec".
need_machine() {
  local machine="Linux x86_64"
  # Bash knows its system without starting another program.
  [[ $MACHTYPE == x86_64-*linux* ]] || machine=$(uname -sm)
  if [[ $machine != Linux*x86_64 ]]; then
    echo "The game needs Linux on an x86-64 processor (Intel or AMD), but this machine has: $machine." >&2
    exit 1
  fi
  if [[ ! -x play && ,$(findmnt -no OPTIONS -T . 2> /dev/null), == *,noexec,* ]]; then
    echo "\"$PWD\" is on a disk mounted with \"noexec\", so no program can run there. Copy the game to another disk." >&2
    exit 1
  fi
}

# After an earlier "sudo ./play" the build's results belong to root.
need_own_folder() {
  local place
  place=$(find . -name .git -prune -o -type d ! -writable -print -quit)
  [[ -z $place ]] && return
  if [[ ,$(findmnt -no OPTIONS -T "$place" 2> /dev/null), == *,ro,* ]]; then
    echo "\"$(realpath "$place")\" is on a read-only disk. Copy the game to another disk." >&2
    exit 1
  fi
  echo "You cannot write to \"$(realpath "$place")\", which belongs to $(stat -c %U "$place")." \
    "Copy the game into a folder of your own, or make this one yours:  sudo chown -R $(id -un) ${PWD@Q}; chmod -R u+w ${PWD@Q}" >&2
  exit 1
}

need_packages() {
  if ! dotnet --list-sdks 2> /dev/null | grep '^10\.' > /dev/null; then
    echo "The game needs the .NET 10 SDK: https://dotnet.microsoft.com/download/dotnet/10.0" >&2
    exit 1
  fi
  if ! command -v apt-get > /dev/null; then
    echo "This system has no apt-get. Please make sure that these are installed: ICU, LuaJIT with lpeg, luasocket and cjson," \
      "the fonts WenQuanYi Micro Hei and Linux Libertine, OpenGL, and Xvfb if there is no display."
    return
  fi
  local missing=() package known
  known=$(dpkg-query -W -f='/${Package} ${db:Status-Status}/' "${packages[@]}" 'libicu[0-9]*' 2> /dev/null) || true
  for package in "${packages[@]}"; do
    [[ $known == *"/$package installed/"* ]] || missing+=("$package")
  done
  # .NET needs ICU unless told otherwise. Its package is named after its version, but "apt-get" accepts a regular expression.
  [[ -n ${DOTNET_SYSTEM_GLOBALIZATION_INVARIANT:-} || $known =~ /libicu[0-9]+' installed/' ]] || missing+=('libicu[0-9].$')
  [[ ${#missing[@]} -eq 0 ]] || install_packages "${missing[@]}"
}

install_packages() {
  local command="apt-get install -y --no-install-recommends $*" as_root= errors deadline=$((SECONDS + 120))
  [[ $(id -u) -eq 0 ]] || as_root=sudo
  echo "Installing: $*"
  # The update of the package lists may fail for a source that the game does not need.
  until errors=$($as_root sh -c "export LC_ALL=C; apt-get update -q; $command" 2>&1 > /dev/null); do
    # Another package manager, such as the system's updater, may be running.
    if [[ $errors != *"Could not get lock"* || SECONDS -ge deadline ]]; then
      echo "$errors" >&2
      echo "Please install what the game needs first:  sudo $command" >&2
      exit 1
    fi
    sleep 5
  done
}

# Runs a set-up step under a lock, so that parallel runs of ./play and ./test in this folder wait for each other.
alone() {
  mkdir -p -m 700 build # Other users must not be able to hold the lock.
  {
    flock -n 9 || echo "Waiting for another build in this folder."
    flock 9
    # Processes that a build leaves running must not inherit the lock.
    "$@" 9>&-
  } 9> build/lock
}

# Builds a project or the solution; prints only warnings and errors.
build() {
  local package=raylib-cs options=()
  [[ $1 != *.slnx ]] || package=xunit.v3
  if [[ ! -d ${NUGET_PACKAGES:-${DOTNET_CLI_HOME:-~}/.nuget/packages}/$package ]]; then
    echo "The first build downloads about 250 MB."
    choose_package_sources
  fi
  run_build_tool dotnet msbuild "$1" -restore -p:Configuration="$2" -v:quiet -nologo "${options[@]}"
}

# Adds to "options" the package sources that NuGet can read, if there are others: it would try those again for minutes.
choose_package_sources() {
  local all working
  all=$(dotnet nuget list source --format short | sed -n 's/^E[A-Z]* //p') || return 0 # The restore reports the error.
  [[ $all != https://api.nuget.org/v3/index.json ]] || return 0
  working=$(while read -r source; do check_package_source "$source" & done <<< "$all"; wait)
  [[ -z $working || $(wc -l <<< "$working") -eq $(wc -l <<< "$all") ]] && return
  working=${working//%/%25} # MSBuild would decode the "%20" of an address.
  options+=("-p:RestoreSources=\"${working//$'\n'/;}\"")
}

# Prints the address of a package source if NuGet can read it. The search may fail for another reason: some sources do not support it.
check_package_source() {
  local reply code=0
  reply=$(DOTNET_CLI_UI_LANGUAGE=en NUGET_ENHANCED_MAX_NETWORK_TRY_COUNT=1 \
    timeout 30 dotnet package search raylib-cs --exact-match --source "$1" --format json 2>&1) || code=$?
  if [[ $code -eq 124 || $reply =~ 'Unable to load the service index'|'allowInsecureConnections' ]]; then
    echo "NuGet cannot read the package source $1. Does it need a VPN or another password?" >&2
  else
    echo "$1"
  fi
}

# Runs a command and prints each line of its output once, since NuGet repeats its messages for every project. If the disk is full, prints
# only that.
run_build_tool() {
  local output code=0
  output=$("$@" 2>&1) || code=$?
  if [[ $code -ne 0 && $output =~ 'No space left on device'|'disk is full' ]]; then
    echo "The disk is full. The game and its packages need about 2 GB." >&2
    exit 1
  fi
  [[ -z $output ]] || echo "$output" | sed -E 's/^.* : (warning NU1801: [^[]*[^[ ]).*/\1/' | awk '!printed[$0]++' >&$((code ? 2 : 1))
  return $code
}

# Lists files with their sizes and dates. "find" gets the arguments.
list_files() {
  find "$@" -type f -printf '%p\t%s %T@\n' | LC_ALL=C sort
}

# The compiler skips files that are older than its last results, even if they were changed since: copies from a backup keep their old dates.
# This gives such files a new date.
renew_dates() {
  local files=(src tests bench Directory.* content -not -path '*/obj/*' -not -path '*/bin/*') compiled=build/compiled newest file
  newest=$(ls -t {src,tests}/*/obj/Release/*/*.dll bench/obj/Release/*/*.dll 2> /dev/null | head -n 1) || true
  [[ -e $compiled ]] || list_files "${files[@]}" > $compiled
  while IFS=$'\t' read -r file _; do
    [[ $file -nt $newest ]] || renew_date "$file"
  done < <(list_files "${files[@]}" | LC_ALL=C comm -13 $compiled -)
  list_files "${files[@]}" > $compiled
}

# Gives a file the current date. If that is denied, since the file belongs to another user, it is replaced by a copy.
renew_date() {
  touch "$1" 2> /dev/null || { cp "$1" build/copy && mv -f build/copy "$1"; }
}

# If the clock was ahead for a while, files have dates in the future, which would hide later changes or cause a build at every start. This
# resets the dates and removes the build results. The check ignores "bin", since libraries from packages keep their own dates, and compares
# with a new file, since the clock of a shared folder may always be ahead.
forget_wrong_dates() {
  local sources=(src tests bench content Directory.*) now=build/now
  echo > $now
  if [[ -n $(find "${sources[@]}" build/built build/content/built -name bin -prune -o \
    -newermt '1 minute' -newer $now -print -quit 2> /dev/null) ]]; then
    rm -rf build/built build/content/built {src,tests}/*/{bin,obj} bench/{bin,obj}
    find "${sources[@]}" -exec touch -r $now {} + 2> /dev/null ||
      find "${sources[@]}" -newer $now | while read -r file; do renew_date "$file"; done
  fi
}

# A power failure can leave files empty that were just built. The next build would keep them or stop there, so it has to start anew. Only
# copies of empty sources and the compiler's time stamps are meant to be empty.
forget_empty_results() {
  local compiled=({src/*,tests/*,bench}/{obj/*.*,{bin,obj}/Release} build/compiled)
  local content=(build/*/{update-key.pem,{,update/}{pkg,game.zip,state.json}})
  [[ -n $(find "${compiled[@]}" "${content[@]}" -type f -empty -not -name '*.Up2Date' -printf '%f\n' 2> /dev/null |
    grep -vxFf <(find content -type f -empty -printf '%f\n')) ]] || return 0
  rm -rf build/built build/*/{,update/}state.json {src/*,tests/*,bench}/{bin,obj}
  find build/*/update-key.pem -empty -delete 2> /dev/null || true # A key with content must stay.
}

# Lists the key that signs the package. If a publisher puts back his own, everything has to be signed again.
list_key() {
  list_files build/content/update-key.pem 2> /dev/null
}

# Compares the lists of files first, since the compiler needs seconds to find out that nothing has changed. The tables and floors count as
# code because the servers' build copies them.
build_game() {
  local built=build/built content=build/content/built
  local code=(src Directory.* content/{server,floors} -not -path '*/obj/*' -not -path '*/bin/*')
  forget_empty_results
  if [[ ! -e $built || $(list_files "${code[@]}") != "$(<$built)" ]] ||
    ! ls src/{Desktop,ContentBuilder}/bin/Release/net10.0/Engine.dll &> /dev/null; then
    echo "Building the game."
    renew_dates
    list_files "${code[@]}" > $built.new
    build src/Desktop Release
    mv $built.new $built
  fi
  if [[ ! $content -nt $built || $(list_files content; list_key) != "$(<$content)" ]]; then
    mkdir -p build/content && list_files content > $content.new
    run_build_tool dotnet src/ContentBuilder/bin/Release/net10.0/ContentBuilder.dll content build/content
    list_key >> $content.new # The first build creates the key.
    mv $content.new $content
  fi
}

# Runs a command on the available display, or else on a virtual one.
with_display() {
  if [[ -n ${DISPLAY:-}${WAYLAND_DISPLAY:-} ]]; then
    "$@"
  else
    echo "No display found: running on a virtual screen."
    # Without -noreset the server restarts whenever its last window closes, just when a test opens the next one.
    xvfb-run -a -s "-screen 0 1280x720x24 -noreset" "$@"
  fi
}
