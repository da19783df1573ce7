# Shared by ./play and ./test: installs what packages.txt lists and is missing.

say() { printf '%s\n' "$*"; }

packages_of() { sed -n "s/^$1 //p" packages.txt; }

missing_packages() {
  for package in $(packages_of "$1"); do
    dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'install ok installed' || printf '%s ' "$package"
  done
}

as_root() {
  if [ "$(id -u)" = 0 ]; then "$@"; else sudo "$@"; fi
}

# install_packages KIND: fails when something could not be installed.
install_packages() {
  missing=$(missing_packages "$1")
  [ -n "$missing" ] || return 0
  say "Installing: $missing"
  as_root apt-get update -qq
  # shellcheck disable=SC2086
  as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends $missing
}

# build PRESET TARGET…
build() {
  preset=$1
  shift
  [ -f "build/$preset/build.ninja" ] || cmake --preset "$preset" >"build-$preset.log" 2>&1 ||
    { cat "build-$preset.log"; rm -f "build-$preset.log"; return 1; }
  rm -f "build-$preset.log"
  cmake --build "build/$preset" --target "$@"
}
