#!/usr/bin/env bash
# fuzz.sh SECONDS: runs every program of fuzz/ for that long, as many side by side as there are cores. A finding is
# kept in build/fuzz/findings and fails the run.
set -euo pipefail
cd "$(dirname "$0")/.."
seconds=$1
mkdir -p build/fuzz/findings
run_one() {
    local program=$1 name
    name=$(basename "$program")
    local seeds="fuzz/seeds/$name" corpus="build/fuzz/corpus/$name"
    mkdir -p "$corpus"
    [ -d "$seeds" ] || seeds=
    # shellcheck disable=SC2086
    if "$program" -max_total_time="$2" -timeout=10 -rss_limit_mb=2048 \
        -artifact_prefix="build/fuzz/findings/$name-" "$corpus" $seeds >"build/fuzz/$name.log" 2>&1; then
        echo "  $name: nothing found"
    else
        echo "  $name: a finding"; tail -n 40 "build/fuzz/$name.log"; return 1
    fi
}
export -f run_one
find build/fuzz -maxdepth 1 -name '*Fuzz' -type f | sort |
    xargs -P 0 -I{} bash -c 'run_one "$1" "$2"' _ {} "$seconds"
