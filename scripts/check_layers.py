#!/usr/bin/env python3
"""Checks what may include what.

A layer includes only the layers below it. The folders of a layer do not include each other in a circle. A menu feature
is entered by its open.h alone. What is in src/spare may include what it could from its layer's own folder, and nothing else
includes it. Libraries stay inside the folders that wrap them. Every header exists.
"""
import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent

# Lowest first. A layer may include itself and everything before it.
LAYERS = ["engine", "common", "data", "services", "net", "ui", "race", "multiplayer", "social", "menu", "tools", "app"]
ALLOWED = {layer: set(LAYERS[:index + 1]) for index, layer in enumerate(LAYERS)}
ALLOWED["multiplayer"].discard("social")
ALLOWED["social"] -= {"race", "multiplayer"}
ALLOWED["pipeline"] = ALLOWED["data"] | {"pipeline"}
ALLOWED["standin"] = ALLOWED["data"] | {"standin"}
ALLOWED["app"] |= {"pipeline", "standin"}

# The folders that may include a library's headers.
HOMES = {
    r"SDL": ["src/engine/platform"],
    r"EGL/|GLES3/": ["src/engine/platform", "src/engine/render"],
    r"bt[A-Z]|Bullet|LinearMath/": ["src/engine/physics"],
    r"AL/": ["src/engine/audio"],
    r"vorbis/": ["src/engine/audio", "pipeline/sounds"],
    r"ft2build|freetype/|raqm": ["src/engine/gui", "pipeline"],
    r"unicode/": ["src/engine/text", "src/engine/gui"],
    r"tiny_gltf|stb/": ["src/engine/render", "pipeline"],
    r"curl/|enet/": ["src/engine/net"],
    r"spdlog/|tsl/": ["src/engine/core"],
    r"nlohmann/": ["src/engine/json", "pipeline"],
    r"protozero/": ["src/data/wire"],
    r"yaml-cpp/|librsvg/|cairo": ["pipeline"],
    r"httplib|SQLiteCpp/": ["standin"],
    r"CLI/": ["src/app"],
    r"unistd|fcntl|sys/": ["src/engine/platform", "src/engine/net", "src/app", "standin"],
}

# The storeys of src/menu, lowest first. Every other folder there is a feature, and stands above both.
MENU_STOREYS = ["shared", "stand"]


def includes_of(path):
    for number, line in enumerate(path.read_text().splitlines(), 1):
        match = re.match(r'\s*#\s*include\s*([<"])(.+?)[>"]', line)
        if match:
            yield number, match[1] == '"', match[2]


def missing_headers():
    """Names a header that has moved, without a build."""
    for top in ("src", "pipeline", "standin", "tests", "bench"):
        for path in sorted(path for path in (ROOT / top).rglob("*") if path.suffix in (".h", ".cpp")):
            for number, is_own, header in includes_of(path):
                if is_own and header.endswith(".h") and not any((ROOT / at / header).is_file() for at in ("src", "")):
                    yield f"{path.relative_to(ROOT)}:{number}: there is no {header}"


def faults_in(path):
    place = name = path.relative_to(ROOT)
    is_spare = name.parts[:2] == ("src", "spare")
    if is_spare:
        name = Path("src", *name.parts[2:])
    layer = name.parts[1] if name.parts[0] == "src" else name.parts[0]
    for number, is_own, header in includes_of(path):
        if is_spare:
            header = header.removeprefix("spare/")
        if is_own:
            if header.split("/")[0] not in ALLOWED[layer]:
                yield f"{place}:{number}: {layer} may not include {header}"
            elif layer == "menu" and (reason := menu_fault(name.parts[2:], Path(header).parts)):
                yield f"{place}:{number}: {reason}"
            continue
        for pattern, homes in HOMES.items():
            if re.match(pattern, header) and not any(name.is_relative_to(home) for home in homes):
                yield f"{place}:{number}: <{header}> belongs in {' or '.join(homes)}"


def menu_fault(file, header):
    """Why this file of src/menu may not include this header, if it may not."""
    if header[0] != "menu" or len(header) < 3:
        return None
    folder, target = file[0], header[1]
    if file[1:] == ("open.h",):
        return f"an open.h includes nothing of menu/ but its layer.h, not {'/'.join(header)}"
    if folder == target or header[2:] == ("open.h",):
        return None
    if target not in MENU_STOREYS:
        return f"{folder} may enter {target} only by menu/{target}/open.h"
    if folder in MENU_STOREYS and MENU_STOREYS.index(folder) < MENU_STOREYS.index(target):
        return f"{folder} lies below {target}"
    return None


def folder_of(parts):
    """The folder that a file of a layer counts to, or None for the layer's own files and a feature's front door."""
    if len(parts) < 3 or parts[0] == "menu" and parts[2:] == ("open.h",):
        return None
    return "/".join(parts[1:3] if parts[:2] == ("menu", "shared") else parts[1:2])


def circles_in(layer):
    """Lists circles of folders, the shortest first, with an include for each step. No two share a step."""
    steps = {}
    for path in sorted((ROOT / "src" / layer).rglob("*")):
        folder = path.suffix in (".h", ".cpp") and folder_of(path.relative_to(ROOT / "src").parts)
        for number, is_own, header in includes_of(path) if folder else ():
            target = folder_of(Path(header).parts)
            if is_own and header.startswith(layer + "/") and target and target != folder:
                steps.setdefault((folder, target), f"{path.relative_to(ROOT)}:{number} includes {header}")

    while circle := shortest_circle(steps):
        reasons = [steps.pop(step) for step in zip(circle, circle[1:])]
        yield f"src/{layer}: {' -> '.join(circle)}\n    " + "\n    ".join(reasons)


def shortest_circle(steps):
    ways = [[start] for start in sorted({start for start, _ in steps})]
    seen = set()
    for way in ways:
        for start, target in steps:
            if start != way[-1] or (way[0], target) in seen:
                continue
            if target == way[0]:
                return way + [target]
            seen.add((way[0], target))
            ways.append(way + [target])
    return None


def main():
    paths = sorted(path for top in ("src", "pipeline", "standin") for path in (ROOT / top).rglob("*")
                   if path.suffix in (".h", ".cpp"))
    faults = [fault for path in paths for fault in faults_in(path)]
    faults += missing_headers()
    faults += [fault for layer in LAYERS for fault in circles_in(layer)]
    print("\n".join(faults) or f"layers: {len(paths)} files are in order")
    return bool(faults)


sys.exit(main())
