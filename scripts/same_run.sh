#!/usr/bin/env bash
# same_run.sh PROGRAM OPTIONS...: a headless run must print the same when it is repeated.
set -euo pipefail
first=$("$@" --headless 2>&1)
second=$("$@" --headless 2>&1)
if [ "$first" != "$second" ]; then
    diff <(echo "$first") <(echo "$second") | head -20
    exit 1
fi
