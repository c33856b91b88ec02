#!/usr/bin/env bash
# Fails if the players' build has what no scene uses, or the testers' tools: their code or content among what it is made of,
# or, once it has been built, one of their types in the game or their content beside it.
# Usage: scripts/check_players_build.sh build/release
set -euo pipefail

fail() {
    echo "$1" >&2
    exit 1
}

inputs=$(ninja -C "$1" -t inputs tessaloon tessaloon-server content)
grep -q 'src/menu/' <<<"$inputs" || fail "$1 does not say what the game is made of"
! grep -E 'src/tools/|tool_content' <<<"$inputs" || fail "$1 would build the testers' tools"
! grep 'src/spare/' <<<"$inputs" || fail "$1 would build what no scene uses"
! grep -q 'tool_content' "$1/build.ninja" || fail "$1 would compile the testers' content"

# Every described type has its name in the program, and so do the functions of a program with symbols.
if [[ -e $1/bin/tessaloon ]]; then
    ! grep -qaE 'tools::[A-Z]|N5tools[0-9]' "$1/bin/tessaloon" || fail "$1/bin/tessaloon has the testers' tools"
    [[ ! -e $1/tool_content ]] || fail "$1/tool_content is not for players"
    ! grep -rqaE 'DeviceAccountTool|ToolSection' "$1/content" || fail "$1/content has some of the testers' content"
fi
echo "No trace of the testers' tools"
