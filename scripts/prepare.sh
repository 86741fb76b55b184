# Shared by ./play and ./check: installs what is missing, then builds. Sourced, never run by itself.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

say() { printf '\033[1m== %s\033[0m\n' "$*"; }

# Every package of packages.txt that this machine lacks, in one go. Asks before it uses sudo.
install_packages() {
    local wanted missing=()
    wanted=$(sed 's/#.*//' packages.txt)
    for package in $wanted; do
        dpkg-query -W -f '${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return
    say "Missing packages: ${missing[*]}"
    local as_root=()
    if [ "$(id -u)" -ne 0 ]; then
        as_root=(sudo)
        read -r -p "Install them with sudo apt-get? [Y/n] " answer || answer=n
        case "$answer" in ""|[Yy]*) ;; *) echo "Nothing was installed. The game needs them to build."; exit 1 ;; esac
    fi
    "${as_root[@]}" apt-get update -q
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -q -y --no-install-recommends "${missing[@]}"
}

# build PRESET TARGET...: configures once, then builds what has changed.
build() {
    local preset=$1
    shift
    [ -f "build/$preset/build.ninja" ] || { say "Setting up build/$preset"; cmake --preset "$preset" >/dev/null; }
    say "Building $*"
    cmake --build "build/$preset" --target "$@"
}
