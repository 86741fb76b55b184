#!/usr/bin/env bash
# Refuses a header that includes from the folders above its own: all that reads it would depend on them.
set -euo pipefail
cd "$(dirname "$0")/.."
above='app|display|battle|zombies|skills|ui|flow|net|meta|tutorial|services|tools'
if grep -rnE --include='*.h' --include='*.inc' "#include \"($above)/" core config data ||
    grep -rnE "#include \"($above|core|config|data)/" engine; then
    echo "These include from a folder above their own. Declare the name ahead, or move what is shared down."
    exit 1
fi
