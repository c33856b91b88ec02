#!/usr/bin/env python3
"""Checks that each slot has two ends in src/, one that hears it and one that raises or calls it, and that it stands where
they meet.

It reads the slots of services/events/slots.h, wherever they are declared, the events of a car, and those of the race's
broker. Tests are no end.
"""
import re
import sys
from collections import defaultdict
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
# The structs of plain events, and what stands before the name of one where it is used.
STRUCTS = {
    "src/race/vehicle/car_events.h": r"(CarEvents::|(?<!::)(?<!> ))$",
    "src/common/events/static_event_broker.h": r"(Broker\(\)|\bbroker)\.$|Broker::$",
}

# Why a slot may lack an end.
ONE_ENDED = {
    "Only components that no scene uses hear it":
        "OnTriggerCashEffector OnTriggerGoldEffector OnTriggerChestEffector OnTriggerInventoryEffector "
        "OnActiveShield OnDestroyShield",
    "The social server's protocol has it, and no screen needs it":
        "SendFriendRequest OnReceivedFriendRequest RequestMarketLiveHistory",
    "The showroom's counters offer it, and follow the store by themselves":
        "UpdateCurrency",
    "A moment of the race that nothing waits for yet":
        "OnInitDataEndGameComplete",
    "A tutorial step may hold the item button back, and none does":
        "SetInteractableUseAbility",
    "PlayerInfo.dat keeps it, and the game goes by its preferences":
        "SaveRate GetRate",
}

# What follows a slot's name and tells which end stands there. To take a handler away is neither.
USES = {
    "heard": r"\s*\+=|\.(Set|Add|AddListener)\(",
    "raised": r"\(|\.(Raise|Invoke|CallIfSet)\(",
    "": r"\s*-=|\.(Clear|Remove|RemoveListener)\(",
}
# The functions that are one end of the slot that they are given. Whatever else takes a slot counts as both.
TAKERS = {
    "heard": r"\w*[Ff]ollow\w*|change|listen|On|SetOnly",
    "raised": r"Tell|Raising|announce|settle|tellIfNew|WhenShown|\w+View",
    "": r"if",
}


def declared_slots(sources):
    """For each name its place, and the namespace that it is found in."""
    slots = {}
    for path, text in sources.items():
        is_struct = path in STRUCTS
        kinds = r"(?:Event|Hook)<.*>" if is_struct else r"inline constexpr (?:Multicast|Provider|Chain)<[^;]*>"
        for match in re.finditer(kinds + r" (\w+);", text):
            line = text.count("\n", 0, match.start(1)) + 1
            slots[match[1]] = (f"{path}:{line}", path if is_struct else namespace_at(text, match.start()))
    return slots


def namespace_at(text, place):
    """The innermost namespace around a place."""
    blocks = []
    for match in re.finditer(r"(?:namespace (?:\w+::)*(\w+) )?{|}", text[:place]):
        blocks.pop() if match[0] == "}" else blocks.append(match[1])
    return next(block for block in reversed(blocks) if block)


def is_mention(text, start, space):
    before = text[max(start - 40, 0):start]
    if space in STRUCTS:
        return re.search(STRUCTS[space], before)
    if before.endswith("::"):
        return before.endswith(space + "::")
    # A name stands alone in the namespace that declares it, or one that uses it, as all do with those of the layers.
    is_alone = not re.search(r"(\.|->|(?<!return)(?<!await)[\w>] )$", before)
    return is_alone and (space.islower() or re.search(rf"\bnamespace (\w+::)*{space}\b", text))


def taker_of(text, place):
    """The function that is given what stands at a place, or nothing."""
    depth = 0
    for index in range(place - 1, -1, -1):
        depth += {")": 1, "}": 1, "(": -1, "{": -1}.get(text[index], 0)
        if depth < 0 or text[index] == ";":
            return re.search(r"\w*$", text[:index])[0] if text[index] == "(" else ""


def ends_at(text, match):
    for end, pattern in USES.items():
        if re.match(pattern, text[match.end():]):
            return [end]
    taker = taker_of(text, match.start())
    return next(([end] for end, pattern in TAKERS.items() if re.fullmatch(pattern, taker)), ["heard", "raised"])


def faults_of(name, place, ends, users):
    reason = next((reason for reason, names in ONE_ENDED.items() if name in names.split()), None)
    if not reason and users and all(path.startswith("src/spare/") for path in users):
        return  # Only components that no scene uses yet know it.
    lacks = [end for end in ("heard", "raised") if end not in ends]
    if lacks and not reason:
        yield f"{place}: {name} is never {' or '.join(lacks)}"
    if reason and not lacks:
        yield f"{place}: {name} has two ends, and needs no reason any more"
    layers = {path.split("/")[1] for path in users}
    if place.startswith("src/services/") and len(layers) == 1 and layers != {"services"} and not reason:
        yield f"{place}: {name} belongs in src/{layers.pop()}, which alone uses it"


def main():
    paths = sorted(path for path in (ROOT / "src").rglob("*") if path.suffix in (".h", ".cpp"))
    sources = {str(path.relative_to(ROOT)): re.sub("//.*", "", path.read_text()) for path in paths}
    slots = declared_slots(sources)
    ends, users = defaultdict(set), defaultdict(set)
    for path, text in sources.items():
        for match in re.finditer(r"\w+", text):
            slot = slots.get(match[0])
            if slot and is_mention(text, match.start(), slot[1]):
                ends[match[0]].update(ends_at(text, match))
                users[match[0]].add(path)

    faults = [fault for name, (place, _) in slots.items() for fault in faults_of(name, place, ends[name], users[name])]
    faults += [f"{name} is no slot, but has a reason" for names in ONE_ENDED.values() for name in names.split()
               if name not in slots]
    print("\n".join(faults) or f"slots: {len(slots)} have two ends")
    return bool(faults)


sys.exit(main())
