#!/usr/bin/env python3
"""Runs clang-tidy over the unity batches of a build, which is several times quicker than file by file."""
import argparse
import json
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

from compile_commands import sources_of

ROOT = Path(__file__).resolve().parent.parent


def lint(build, unit):
    command = ["clang-tidy-19", "--quiet", f"--config-file={ROOT / '.clang-tidy'}", "-p", build, unit]
    result = subprocess.run(command, capture_output=True, text=True)
    print(result.stdout, end="", flush=True)
    return result.returncode == 0


def main():
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("--jobs", type=int, default=1)
    parser.add_argument("build", type=Path)
    parser.add_argument("folders", nargs="*", default=["src", "pipeline", "standin"])
    options = parser.parse_args()

    folders = tuple(options.folders)
    units = {Path(entry["file"]) for entry in json.loads((options.build / "compile_commands.json").read_text())}
    chosen = sorted(unit for unit in units if any(source.startswith(folders) for source in sources_of(unit)))
    with ThreadPoolExecutor(options.jobs) as pool:
        clean = all(list(pool.map(lambda unit: lint(options.build, unit), chosen)))
    print(f"lint: {len(chosen)} batches, {'clean' if clean else 'not clean'}")
    return not clean


sys.exit(main())
