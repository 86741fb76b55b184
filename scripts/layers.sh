#!/usr/bin/env bash
# Refuses a header that includes from the folders above its own: all that reads it would depend on them. And
# whatever depends on the older screens, but for what shows and tries them.
set -euo pipefail
cd "$(dirname "$0")/.."
above='app|display|battle|zombies|skills|ui|flow|net|meta|tutorial|services|tools'
if grep -rnE --include='*.h' --include='*.inc' "#include \"($above)/" core config data ||
    grep -rnE "#include \"($above|core|config|data)/" engine; then
    echo "These include from a folder above their own. Declare the name ahead, or move what is shared down."
    exit 1
fi
if grep -rnE --include='*.h' --include='*.cpp' '#include "(meta|flow)/older/' \
    core config data battle zombies skills ui flow net meta tutorial services tools |
    grep -vE '^(meta|flow)/older/|^tools/console/DisplayCommands.cpp:'; then
    echo "These depend on screens that nothing opens any more. Move what is still in use to a folder of its own."
    exit 1
fi
