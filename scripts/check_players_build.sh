#!/usr/bin/env bash
# Fails if a build has the testers' tools: one of their types in the game, or their content beside it.
# Usage: scripts/check_players_build.sh build/release
set -euo pipefail

# Every described type has its name in the program, and so do the functions of a program with symbols.
if grep -qaE 'tools::[A-Z]|N5tools[0-9]' "$1/bin/tessaloon"; then
    echo "$1/bin/tessaloon has the testers' tools" >&2
    exit 1
fi
if [[ -e $1/tool_content ]]; then
    echo "$1/tool_content is not for players" >&2
    exit 1
fi
if grep -rqaE 'DeviceAccountTool|ToolSection' "$1/content"; then
    echo "$1/content has some of the testers' content" >&2
    exit 1
fi
echo "No trace of the testers' tools"
