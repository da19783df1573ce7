# Shared by ./play, ./serve and ./test: installs what packages.txt lists and is missing.

say() { printf '%s\n' "$*"; }

# explain SCRIPT [ARGUMENT]…: ends with what stands at the script's top; well only for who has asked for it.
explain() {
  sed -n '2,/^[^#]/s/^# //p' "$1"
  [[ " ${*:2} " = *' --help '* || " ${*:2} " = *' -h '* ]]
  exit
}

packages_of() { sed -n "s/^$1 //p" packages.txt; }

missing_packages() {
  local wanted installed
  wanted=$(packages_of "$1")
  # Once for all, because each call reads the list of the whole system.
  installed=$(dpkg-query -W -f='\n${Package} ${db:Status-Status}' $wanted libjack-jackd2-0 2>/dev/null) || true
  for package in $wanted; do
    [[ $installed = *$'\n'$package' installed'* ]] && continue  # "1.*" is a pattern here, too
    printf '%s ' "$package"
    # By itself apt would choose headers that exclude what is there: JACK 2, which nearly every desktop has, or a newer
    # graphics driver from the backports. Raspberry Pi OS has "bpo" in its versions, too, but no backports.
    case $package in
      libsdl2-mixer-dev) [[ $installed != *'jackd2-0 installed'* ]] || printf 'libjack-jackd2-dev ' ;;
      libsdl2-dev)
        for library in libgbm1 libdrm2; do
          dpkg-query -W $library 2>/dev/null | grep -q 'bpo[0-9+b]*$' || break
          printf '%s-dev/%s-backports ' ${library%?} "$(. /etc/os-release && echo "$VERSION_CODENAME")"
        done
        ;;
    esac
  done
}

# install_packages KIND: shows how far it is; fails when something could not be installed.
install_packages() {
  local missing
  missing=$(missing_packages "$1")
  [ -n "$missing" ] || return 0
  say "Installing: $missing"
  # Without sudo nothing is tried.
  [ "$(id -u)" = 0 ] && sudo= || sudo=$(command -v sudo || echo :)
  # A dead source or somebody else's broken driver is a fault to apt, too: what counts is what is there in the end.
  # Nothing here removes a package.
  $sudo sh -c '
    export DEBIAN_FRONTEND=noninteractive
    apt="apt-get -y --no-install-recommends --no-remove -o DPkg::Lock::Timeout=300"
    # Where no source answers, each of hundreds of files would be waited for, too.
    case $(LC_ALL=C $apt -o Acquire::Retries=0 update) in
      *Hit:* | *Get:*) ;;
      *Err:*) apt="$apt --no-download" ;;
    esac
    # Where the backports have other versions of the sounds, too, one is enough.
    version=$(LC_ALL=C apt-cache policy wesnoth | sed -n "s/ *Candidate: .*:\(1\.[0-9]*\).*/\1/p")
    set -- $(echo "$@" | sed "s/1\.\*/${version:-1.*}/g")
    # Where an earlier run of apt was broken off, it adds nothing until that is ended.
    $apt -qq check || { dpkg --configure -a; $apt install --fix-broken; }
    # Fetched by itself, because only then it says how far it is.
    $apt install --download-only "$@" && $apt -qq install -o Dpkg::Progress-Fancy=1 "$@"
  ' sh $missing || true
  missing=$(missing_packages "$1")
  [ -n "$missing" ] || return 0
  say "Not installed: $missing"
  say "Root can do it by hand: apt-get update && apt-get install $missing"
  return 1
}

# build PRESET TARGET…
build() {
  preset=$1
  shift
  # Conda and Homebrew put tools first that find other libraries than these packages', and Conda's compilers name theirs.
  PATH=/usr/bin:$PATH
  unset CMAKE_PREFIX_PATH CXXFLAGS LDFLAGS
  # What somebody else has built, such as root, can be started, but not built anew.
  if [ -e "build/$preset" ] && [ ! -w "build/$preset" ]; then
    say "build/$preset belongs to $(stat -c %U "build/$preset"), who alone can build there."
    [ -x "build/$preset/$1" ]
    return
  fi
  # What was built in another place, for another system or with Conda's libraries names files that aren't there.
  builtFor="$(pwd -P), $(. /etc/os-release && echo "$VERSION_CODENAME")"
  [ "$(cat "build/$preset/built-for" 2>/dev/null)" = "$builtFor" ] || rm -rf "build/$preset"
  if [ ! -f "build/$preset/build.ninja" ]; then
    mkdir -p build
    # Files from the future, as archives from other time zones bring them, would count as changed for ever. A new file
    # tells the time, since the folder may be another computer's.
    echo >build/now && find . -path ./build -prune -o -newer build/now -exec touch -h -r build/now {} + || true
    cmake --preset "$preset" >"build/$preset.log" 2>&1 || { cat "build/$preset.log"; return 1; }
    echo "$builtFor" >"build/$preset/built-for"
  fi
  cmake --build "build/$preset" --target "$@"
}
