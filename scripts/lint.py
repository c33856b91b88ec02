#!/usr/bin/env python3
"""Runs clang-tidy over the unity batches of a build, which is several times quicker than file by file."""
import argparse
import json
import re
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

from compile_commands import sources_of

ROOT = Path(__file__).resolve().parent.parent
COROUTINE_CHECKS = "-*,cppcoreguidelines-*coroutine*"


def has_coroutines(source):
    files = [ROOT / source, (ROOT / source).with_suffix(".h")]
    return any(re.search(r"\bco_(await|return|yield)\b", file.read_text()) for file in files if file.is_file())


def lint(build, unit, checks):
    command = ["clang-tidy-19", "--quiet", f"--config-file={ROOT / '.clang-tidy'}", *checks, "-p", build, unit]
    result = subprocess.run(command, capture_output=True, text=True)
    print(result.stdout, end="", flush=True)
    return result.returncode == 0


def main():
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("--jobs", type=int, default=1)
    parser.add_argument("--coroutines", action="store_true", help="only the checks that guard the rules for coroutines")
    parser.add_argument("build", type=Path)
    parser.add_argument("folders", nargs="*", default=["src", "pipeline", "standin"])
    options = parser.parse_intermixed_args()

    folders = tuple(options.folders)

    def is_wanted(source):
        return source.startswith(folders) and (not options.coroutines or has_coroutines(source))

    units = {Path(entry["file"]) for entry in json.loads((options.build / "compile_commands.json").read_text())}
    chosen = sorted(unit for unit in units if any(is_wanted(source) for source in sources_of(unit)))
    if not chosen:
        sys.exit(f"lint: no source begins with {' or '.join(folders)}")
    checks = [f"--checks={COROUTINE_CHECKS}"] if options.coroutines else []
    with ThreadPoolExecutor(options.jobs) as pool:
        clean = all(list(pool.map(lambda unit: lint(options.build, unit, checks), chosen)))
    print(f"lint: {len(chosen)} batches, {'clean' if clean else 'not clean'}")
    return not clean


sys.exit(main())
