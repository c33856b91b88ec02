#!/usr/bin/env python3
"""Plays the game at random, each seed from one of many starts, and prints which screens came up.

See docs/testing.md.
"""
import argparse
import random
import re
import signal
import subprocess
import sys
import time
from collections import Counter
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent

RICH = "account 30 cash 250000 gold 5000 cars 201,303 parts 60 maps 3 races 60 welcome"
HOME = ["launch-menu"]
PLAY = ["random-input {seconds}", "reconcile"]
SHOWROOM = ["tap MoreButton", "seconds 1", "tap Showroom", 'wait-text "SELECT SEX" 60', "tap OkButton",
            "wait-gone OkButton", "tap-slot 2", 'wait-text "CHOOSE A CAR"', "seconds 1", "tap Vesper",
            "tap EquipButton", "wait-gone EquipButton", "seconds 2", "tap-slot 2"]
FRIENDS = ["tap MoreButton", "seconds 1", "tap Friends", "seconds 1", "tap RequestsTab", "tap AcceptAll", "seconds 4",
           "tap FriendsTab"]
LOBBY = ["tap PvpButton", "tap LobbyTab", "seconds 1"]
NEW_ROOM = [*LOBBY, "tap CreateRoomButton", "wait LobbyRoomLayer", "seconds 1"]

# A quarter of the seeds are a new player's. The developed accounts have half, in turn.
NEW = {
    "first launch": ["server", "start", "random-input {longer}", "reconcile"],
    "first visit to the menu": ["account 1 novice", *HOME, *PLAY],
}
DEVELOPED = {
    "rich": [RICH, *HOME, *PLAY],
    "poor": ["account 30 cash 0 gold 0 cars 102,201 parts 12 maps 2 races 60 gift", *HOME, *PLAY],
    "laden car": ["account 12 cash 90000 gold 900 maps 4 laden", *HOME, "tap Campaign", "tap StartMapButton", *PLAY],
    "weak car": ["account 30 cash 90000 gold 9000 maps 1", *HOME, "tap Campaign", "tap StartMapButton",
                 "tap PlayButton", "seconds 1", *3 * ["tap PopupSatisfyPowerLayer/UpgradeButton", "seconds 2"], *PLAY],
    "waiting levels": ["account 9 exp 4000 unrated", *HOME, *PLAY],
    "rating": ["account 10 unrated gift missions 3", "start", *PLAY],
    "two accounts": ["account 12", "account 30 gold 300", "start", *PLAY],
    "workshop": [RICH, *HOME, "open WorkShopLayer", *PLAY],
    "settings": [RICH, *HOME, "open SettingLayer", *PLAY],
    "profile": [RICH, *HOME, "open ProfileLayer", *PLAY],
    "market": [RICH, *HOME, "open MarketLayer", "tap SellTab", "seconds 1", 'tap "SELL SOMETHING"', "seconds 1",
               "tap InventoryCell", "seconds 1", "tap PriceField", "type 321", "tap ListButton",
               "wait PopupListingOptions", *PLAY],
    "chests": [RICH, *HOME, "open ShopCashLayer", *PLAY],
    "battle chests": [RICH, *HOME, "win-battle-race 0", "win-battle-race 1", "restart", *HOME, "tap Campaign",
                      "seconds 3", "tap Slot1", *PLAY],
    "blueprints": ["account 30 cash 9000 gold 5000 blueprint 302", *HOME, "tap Garage", "seconds 1", "tap BluePrintTab",
                   *PLAY],
    "collection": [RICH, *HOME, "tap MoreButton", "seconds 1", "tap Collection", "seconds 1", *PLAY],
    "friends": [RICH, *HOME, *FRIENDS, *PLAY],
    "showroom": ["account 30 gold 5000 showroom 90000 cars 102,201,202,302 parts 10 welcome", *HOME, *SHOWROOM, *PLAY],
    "room": ["account 12 gold 900 races 5 welcome", *HOME, *NEW_ROOM, "tap AddBotButton", "tap BotInRoom", *PLAY],
}
# The last quarter begins where something is about to happen, and plays while answers come late, the device sleeps and
# the server refuses things. Some start shortly before midnight.
WAITING = "account 30 cash 90000 gold 900 cars 201 parts 30 points 300 energy 0 chests 3 sold 50 welcome"
TROUBLE = ["random-input {seconds} troubled", "reconcile"]
TROUBLED = {
    "a season's end": [WAITING, *HOME, "tap PvpButton", "seconds 1", "back", "seconds 1", *TROUBLE],
    "a day's end": [WAITING + " gift missions 2", *HOME, "back", "seconds 1", "tap Missions", *TROUBLE],
    # While the game's report that one is ready waits for its answer, the player has another before them.
    "chest that opens": [WAITING, *HOME, "tap Campaign", "seconds 1", "tap Slot2",
                         "hold-answers UpdateBattleChestStatus 5", "seconds 38", *TROUBLE],
    "sale to collect": [WAITING, *HOME, "tap MoreButton", "seconds 1", "tap Market", "seconds 1", "tap SellTab", *TROUBLE],
    "wrong clock": [WAITING + " gift missions 2", "clock 25", *HOME, "seconds 1", *TROUBLE],
    "room at midnight": ["account 12 gold 900 races 5 energy 0 chests 2 welcome", *HOME, *NEW_ROOM, *TROUBLE],
}
BEFORE_MIDNIGHT = {
    "a season's end": "2027-01-03T23:59:30",
    "a day's end": "2026-03-11T23:59:00",
    "room at midnight": "2026-03-11T23:59:00",
}
# Several games at once, of which Ann's is played. Her next start sends what still waits for the server.
TELL_SERVER = ["as Ann online", "seconds 40", "as Ann restart", "as Ann launch-menu"]
TOGETHER = {
    "shared room": ["server", "player Ann", "player Ben", "account Ann 12 races 5", "account Ben 12 races 5",
                    *(f"as Ann {step}" for step in (*HOME, *NEW_ROOM)),
                    *(f"as Ben {step}" for step in (*HOME, *LOBBY, "tap JoinButton", "wait LobbyRoomLayer")),
                    'as Ben room say "Ready when you are"', "as Ann seconds 1", "as Ann random-input {seconds}",
                    *TELL_SERVER, "agree Ann Ben"],
    "ranked race": ["server", "player Ann", "account Ann 12 races 5", *(f"as Ann {step}" for step in HOME),
                    "as Ann tap PvpButton", "as Ann tap PlayRankButton", "as Ann wait FindMatchButton",
                    "as Ann seconds 1", "as Ann tap FindMatchButton", "as Ann wait-scene GamePlay 60",
                    "as Ann wait-race", "as Ann random-input {seconds}", *TELL_SERVER, "agree Ann"],
    "crowd": ["crowd {seconds}"],
}

LANGUAGES = ["English", "Portuguese"]
SCREENS = [("540x960", 0), ("1080x2400", 110), ("768x1024", 0)]  # With the pixels that a notch takes.


def on_a_device(script, seed):
    """Has the random part of the script played in a language and on a screen that the seed chooses."""
    dice = random.Random(seed)
    language, (size, notch) = dice.choice(LANGUAGES), dice.choice(SCREENS)
    for line in script:
        player, command, _ = line.partition("random-input")
        if command:
            yield from (f"{player}{step}" for step in (f"language {language}", f"resize {size}", f"notch {notch}"))
        yield line


def start_of(seed, only):
    """The name of a seed's start, and its script."""
    if only:
        starts, turn = next(({only: each[only]}, 0) for each in (NEW, DEVELOPED, TROUBLED, TOGETHER) if only in each)
    elif seed % 20 == 0:
        starts, turn = TOGETHER, seed // 20
    elif seed % 2 == 0:
        starts, turn = DEVELOPED, seed // 2
    else:
        starts, turn = NEW if seed % 4 == 1 else TROUBLED, seed // 4
    name = list(starts)[turn % len(starts)]
    return name, starts[name]


class Runs:
    def __init__(self, options):
        self.options = options
        self.reached = Counter()
        self.failures = 0

    def play(self, seed):
        name, script = start_of(seed, self.options.only)
        seconds = self.options.seconds
        lines = "\n".join(on_a_device(script, seed)).format(seconds=seconds, longer=3 * seconds)
        start = self.options.start or BEFORE_MIDNIGHT.get(name)
        command = ["nice", self.options.driver, "conduct" if name in TOGETHER else "run", "-", "--seed", str(seed),
                   "--fps", "30", *(["--start", start] if start else [])]
        began = time.monotonic()
        try:
            run = subprocess.run(command, input=lines, capture_output=True, text=True, timeout=self.options.timeout)
            output, is_clean = run.stdout + run.stderr, run.returncode == 0
            if run.returncode < 0:
                output += f"The game has crashed: {signal.Signals(-run.returncode).name}"
        except subprocess.TimeoutExpired:
            output, is_clean = f"No end after {self.options.timeout} s", False

        layers = re.findall(r"\d+ layers: (.*)", output)
        screens = [name for name in layers[-1].split(", ") if name] if layers else []
        new = sorted(set(screens) - set(self.reached))
        self.reached.update(screens)
        print(f"{seed} {name}: {'ok' if is_clean else 'FAILED'}, {len(screens)} screens, "
              f"{time.monotonic() - began:.0f} s", f"new: {', '.join(new)}" if new else "", flush=True)
        if not is_clean:
            self.failures += 1
            print(f"{output[-3000:]}\nAgain: {' '.join(command)} <<'EOF'\n{lines}\nEOF", flush=True)


def known_screens():
    """The screens that have a template."""
    files = (ROOT / "content").rglob("*.templates.yaml")
    return {name for file in files for name in re.findall(r"^Prefabs/Layers/(\w+):", file.read_text(), re.MULTILINE)}


def main():
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("--seeds", type=int, default=200, help="how many")
    parser.add_argument("--first", type=int, default=1, help="the first seed")
    parser.add_argument("--only", choices=[*NEW, *DEVELOPED, *TROUBLED, *TOGETHER], help="the start of every seed")
    parser.add_argument("--start", metavar="TIME", help="when every seed begins, such as 2026-03-14T12:00")
    parser.add_argument("--seconds", type=int, default=120, help="of the game's time for each")
    parser.add_argument("--jobs", type=int, default=3, help="how many at the same time")
    parser.add_argument("--timeout", type=int, default=900, help="seconds after which a run counts as hung")
    parser.add_argument("--driver", default=str(ROOT / "build/dev/bin/tessaloon-drive"))
    options = parser.parse_args()

    runs = Runs(options)
    with ThreadPoolExecutor(options.jobs) as pool:
        list(pool.map(runs.play, range(options.first, options.first + options.seeds)))
    print(f"{len(runs.reached)} screens: {', '.join(f'{name} {count}' for name, count in runs.reached.most_common())}")
    print(f"Not reached: {', '.join(sorted(known_screens() - set(runs.reached)))}")
    print(f"{runs.failures} of {options.seeds} seeds failed")
    return 1 if runs.failures else 0


if __name__ == "__main__":
    sys.exit(main())
