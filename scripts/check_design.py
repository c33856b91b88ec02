#!/usr/bin/env python3
"""Checks that something reads each value of the sample design: its name has to stand in code, beside its record."""
import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
RECORDS = ROOT / "src/data/records"


def words_of_code():
    words = set()
    for folder in ("src", "standin"):
        for path in (ROOT / folder).rglob("*"):
            if path.suffix not in (".h", ".cpp") or path.suffix == ".h" and path.is_relative_to(RECORDS):
                continue
            text = re.sub(r"//.*|\b(?:WIRE|FIELD)\([^()]*\)", "", path.read_text())
            words.update(re.findall(r"\w+", text))
    return words


def main():
    descriptions = "".join(path.read_text() for path in RECORDS.rglob("*.cpp"))
    members = set(re.findall(r"\bWIRE\(\d+, (\w+)\)", descriptions))
    unread = members - words_of_code()
    faults = 0
    for path in sorted((ROOT / "content/design").glob("*.design.yaml")):
        for number, line in enumerate(path.read_text().splitlines(), 1):
            for name in re.findall(r"(\w+):", line.split("# ")[0]):
                if name in unread:
                    print(f"{path.relative_to(ROOT)}:{number}: nothing reads {name}")
                    faults += 1
    if faults:
        sys.exit(1)
    print("design: something reads each value")


if __name__ == "__main__":
    main()
