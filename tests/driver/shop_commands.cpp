#include "net/store/economy/battle_chests.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

/// Reports a win, as the results of a race do.
void WinBattleRace(Driver& driver, Words& words) {
    const auto reported = DataManagerStatic::UpdateBattleChestProgress(0, static_cast<int>(words.Number()));
    driver.WaitUntil("the server's answer", [&] { return reported.IsDone(); });
}

const CommandSet shopCommands{
    {"win-battle-race", "DIFFICULTY", "report a win that counts towards a battle chest; the first earns one",
     WinBattleRace},
};

}  // namespace
}  // namespace driver
