#!/usr/bin/env bash
# Runs every generator of the content (content/**/make_*.py), each in its own folder.
#   generate.sh           writes their output
#   generate.sh --check   writes into a copy, and fails when that differs from the content
set -euo pipefail
cd "$(dirname "$0")/.."
root=.
if [ "${1:-}" = --check ]; then
    root=$(mktemp -d)
    trap 'rm -rf "$root"' EXIT
    cp -r content "$root"
fi
find "$root/content" -name 'make_*.py' | sort |
    xargs -P "$(nproc)" -I{} sh -c 'cd "$(dirname "$1")" && python3 -B "$(basename "$1")" >/dev/null' _ {}
if [ "$root" != . ] && ! diff -rq -x __pycache__ content "$root/content"; then
    echo "These differ from what their generator writes. Change the generator, then run scripts/generate.sh."
    exit 1
fi
