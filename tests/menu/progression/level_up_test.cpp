/*
 * Checks that experience for two levels gained at once raises the level twice and is paid only
 * once, even if the button is tapped again before the popup has gone.
 */
#include "data/config/progression_queries.h"
#include "engine/platform/device.h"
#include "menu/progression/open.h"
#include "tests/menu/shell/shell_test.h"

namespace menu {
namespace {

class LevelUpTest : public ShellTest {
protected:
    void SetUp() override {
        ShellTest::SetUp();
        Device::SetNetworkReachability(Reachability::None);  // The call waits for the server, and the player goes on.
        Player = DataManagerStatic::PlayerData();
        Player->Level = 2;
        // Enough to leave levels 2 and 3, with 10 points over that must remain at level 4.
        Player->Exp = ConfigData::GetLevelUpExpOfLevel(2) + ConfigData::GetLevelUpExpOfLevel(3) + 10;
        Settle(ShowPopupLevelUp());
        RunSeconds(5);
    }

    Shared<PlayerData> Player;
};

TEST_F(LevelUpTest, TwoLevelsArePaidOnce) {
    const auto cash = Player->Cash;
    Tap("ButtonNoThanks");
    Tap("ButtonNoThanks");
    RunSeconds(3);
    EXPECT_EQ(std::pair(Player->Level, Player->Exp), std::pair(4, 10));
    // 600 for level 2 and 900 for level 3, so 1500; paying twice would give 3000.
    EXPECT_EQ(Player->Cash - cash, 300 * 2 + 300 * 3);
}

}  // namespace
}  // namespace menu
