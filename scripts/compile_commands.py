#!/usr/bin/env python3
"""Lists the compile command of every source file in build/compile_commands.json, where editors look for it. The list
that CMake writes knows only the batches."""
import json
import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent


def sources_of(unit):
    """The sources that a batch includes, or the file itself when it is none, from the repository's root."""
    return re.findall(r'#include "(.+\.cpp)"', unit.read_text()) if "batches" in unit.parts else [str(unit.relative_to(ROOT))]


def main(build):
    commands = []
    for entry in json.loads((build / "compile_commands.json").read_text()):
        for source in sources_of(Path(entry["file"])):
            file = str(ROOT / source)
            commands.append({**entry, "file": file, "command": entry["command"].replace(entry["file"], file)})
    (build.parent / "compile_commands.json").write_text(json.dumps(commands, indent=1))


if __name__ == "__main__":
    main(Path(sys.argv[1]))
