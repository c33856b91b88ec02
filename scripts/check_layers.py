#!/usr/bin/env python3
"""Checks that a layer includes only the layers below it, and that libraries stay inside the folders that wrap them."""
import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent

# Lowest first. A layer may include itself and everything before it.
LAYERS = ["engine", "common", "data", "services", "net", "ui", "race", "multiplayer", "social", "menu", "tools", "app"]
ALLOWED = {layer: set(LAYERS[:index + 1]) for index, layer in enumerate(LAYERS)}
ALLOWED["multiplayer"].discard("social")
ALLOWED["social"].discard("multiplayer")
ALLOWED["pipeline"] = ALLOWED["data"] | {"pipeline"}
ALLOWED["standin"] = ALLOWED["data"] | {"standin"}
ALLOWED["app"] |= {"pipeline", "standin"}

# The folders that may include a library's headers.
HOMES = {
    r"SDL": ["src/engine/platform"],
    r"EGL/|GLES3/": ["src/engine/platform", "src/engine/render"],
    r"bt[A-Z]|Bullet|LinearMath/": ["src/engine/physics"],
    r"AL/": ["src/engine/audio"],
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
    r"unistd|fcntl|sys/": ["src/engine/platform", "src/app", "standin"],
}


def faults_in(path):
    name = path.relative_to(ROOT)
    layer = name.parts[1] if name.parts[0] == "src" else name.parts[0]
    for number, line in enumerate(path.read_text().splitlines(), 1):
        match = re.match(r'\s*#\s*include\s*([<"])(.+?)[>"]', line)
        if not match:
            continue
        bracket, header = match.groups()
        if bracket == '"':
            if header.split("/")[0] not in ALLOWED[layer]:
                yield f"{name}:{number}: {layer} may not include {header}"
            continue
        for pattern, homes in HOMES.items():
            if re.match(pattern, header) and not any(name.is_relative_to(home) for home in homes):
                yield f"{name}:{number}: <{header}> belongs in {' or '.join(homes)}"


def main():
    paths = sorted(path for top in ("src", "pipeline", "standin") for path in (ROOT / top).rglob("*")
                   if path.suffix in (".h", ".cpp"))
    faults = [fault for path in paths for fault in faults_in(path)]
    print("\n".join(faults) or f"layers: {len(paths)} files are in order")
    return bool(faults)


sys.exit(main())
