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
    command -v apt-get >/dev/null ||
        { echo "They are Debian's, and this system has no apt-get. Use Debian 12 or 13."; exit 1; }
    local update="apt-get update -q" as_root=()
    local install="apt-get install -q -y --no-install-recommends ${missing[*]}"
    if [ "$(id -u)" -ne 0 ]; then
        command -v sudo >/dev/null || { tell_root "$update && $install"; exit 1; }
        as_root=(sudo)
        read -r -p "Install them with sudo apt-get? [Y/n] " answer || answer=n
        case "$answer" in ""|[Yy]*) ;; *) echo "Nothing was installed. The game needs them to build."; exit 1 ;; esac
    fi
    { "${as_root[@]}" $update && "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive $install; } ||
        { tell_root "$update && $install"; exit 1; }
}

# What root has to run where this script can't.
tell_root() {
    printf '\nNot everything that the game is built from could be installed. As root this does it:\n\n'
    printf "    su -l -c '%s'\n\nThen start %s again.\n" "$1" "$0"
}

# build PRESET TARGET...: configures once, then builds what has changed. Compilers take up to 1 GB each, so no more
# of them run at once than free memory holds; without a number ninja starts two more than there are processors.
build() {
    local preset=$1
    shift
    [ -f "build/$preset/build.ninja" ] || { say "Setting up build/$preset"; cmake --preset "$preset" >/dev/null; }
    say "Building $*"
    local room jobs=()
    room=$(awk '/^MemAvailable:/ { print int($2 / 1024 / 1024) }' /proc/meminfo) || true
    [ -z "$room" ] || [ "$room" -ge $(($(nproc) + 2)) ] || jobs=(--parallel $((room > 1 ? room : 1)))
    cmake --build "build/$preset" "${jobs[@]}" --target "$@"
}
