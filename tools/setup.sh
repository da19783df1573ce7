# Shared by ./play and ./test: installs what packages.txt lists and is missing.

say() { printf '%s\n' "$*"; }

packages_of() { sed -n "s/^$1 //p" packages.txt; }

missing_packages() {
  for package in $(packages_of "$1"); do
    dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'install ok installed' || printf '%s ' "$package"
  done
}

as_root() {
  if [ "$(id -u)" = 0 ]; then
    "$@"
  elif command -v sudo >/dev/null; then
    sudo "$@"
  else
    say "That needs root rights, and there is no sudo. As root, run: apt-get update && apt-get install $missing"
    return 1
  fi
}

# install_packages KIND: shows how far it is; fails when something could not be installed.
install_packages() {
  missing=$(missing_packages "$1")
  [ -n "$missing" ] || return 0
  say "Installing: $missing"
  # First ends what an earlier run was broken off in. Fetched by itself, because only then it says how far it is.
  as_root env DEBIAN_FRONTEND=noninteractive dpkg --configure -a &&
    as_root apt-get update -qq &&
    as_root apt-get install --download-only -y --no-install-recommends $missing &&
    as_root env DEBIAN_FRONTEND=noninteractive \
      apt-get install -y -qq -o Dpkg::Progress-Fancy=1 --no-install-recommends $missing
}

# The same folder as the game's own cache.
npm_folder() { printf '%s/npm' "${DRUVAN_CACHE:-${XDG_CACHE_HOME:-${HOME:-.}/.cache}/druvan}"; }

install_npm_packages() {
  missing=
  for package in $(packages_of npm); do
    # npm notes a package when it is whole.
    grep -qs "\"node_modules/$package\"" "$(npm_folder)/node_modules/.package-lock.json" && continue
    rm -rf "$(npm_folder)/node_modules/$package"
    missing="$missing $package"
  done
  [ -n "$missing" ] || return 0
  command -v npm >/dev/null || (missing=npm && as_root apt-get install -y -qq --no-install-recommends npm) || return 1
  say "Fetching icons and a font:$missing"
  mkdir -p "$(npm_folder)" || return 1
  # Without a network the game starts soon, and the next start tries again.
  timeout 90 npm install --silent --no-audit --no-fund --fetch-retries=0 --prefix "$(npm_folder)" $missing
}

# build PRESET TARGET…
build() {
  preset=$1
  shift
  # What was built before the folder was moved or copied names files of the old place.
  builtFor=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "build/$preset/CMakeCache.txt" 2>/dev/null) || true
  [ "$builtFor" -ef . ] || rm -rf "build/$preset"
  if [ ! -f "build/$preset/build.ninja" ]; then
    mkdir -p build
    cmake --preset "$preset" >"build/$preset.log" 2>&1 || { cat "build/$preset.log"; return 1; }
  fi
  cmake --build "build/$preset" --target "$@"
}
