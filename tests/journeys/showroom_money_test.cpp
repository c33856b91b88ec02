// What a player buys and earns in their showroom, while the server is gone, while it refuses, and then in earnest.

#include <sstream>

#include "data/records/api/http_response.h"
#include "standin/game_server.h"
#include "tests/driver/script.h"
#include "tests/journeys/menu_journey.h"

namespace driver {
namespace {

class ShowRoomMoney : public MenuJourney {
protected:
    /// Taps the last target when nobody answers, when the server says no, and at last with the server as it is. Only
    /// that may change anything, and no attempt may leave the screen covered.
    void Do(const std::vector<std::string>& path) {
        const auto& last = path.back();
        const standin::HttpAnswer refusal{.JsonText = HttpResponse<>(ReturnCode::NotAllowed, nullptr, {}).ToJsonText()};
        for (const auto& answer : {standin::HttpAnswer{.Status = 503}, refusal}) {
            const auto money = Player().ShowRoomMoney;
            const auto gold = Player().Gold;
            for (std::size_t step = 0; step + 1 < path.size(); ++step) Take(path[step]);
            const auto target = Game.PlaceOf(last);
            Game.Server().Proxy = [answer](const auto&) { return answer; };
            Game.Hold(target, 0);
            Game.RunSeconds(3);
            Game.Server().Proxy = {};
            EXPECT_FALSE(Driver::Visible("ResponseLoading")) << last;
            EXPECT_EQ(Player().ShowRoomMoney, money) << last;
            EXPECT_EQ(Player().Gold, gold) << last;
            ExpectAgreement(Game);
        }
        for (const auto& step : path) Take(step);
        Game.RunSeconds(2);
    }
    /// A target, or "tap-slot" with its number.
    void Take(const std::string& step) {
        if (!step.starts_with("tap-slot")) return Go({step});
        std::istringstream script(step);
        RunScript(Game, script, step);
        Game.RunSeconds(1);
    }
};

TEST_F(ShowRoomMoney, IsSpentAndEarnedOnlyWithTheServersWord) {
    Begin({.Level = 30, .Gold = 500, .ShowRoomMoney = 9000, .Cars = {202}});
    Go({"MoreButton", "Showroom"});
    Do({"OkButton"});

    Do({"tap-slot 2", "Boulder", "EquipButton"});
    EXPECT_FALSE(CanPress("ShopButton")) << "before any car earns";
    Go({"IncomeButton"});
    Do({"GoldBlock/ActiveButton"});
    Do({"ActiveAll"});
    Game.SkipHours(2);
    Game.RunSeconds(2);
    Do({"ClaimAll"});
    Go({"OkBtn"});
    Do({"GoldBlock/ClaimButton"});
    Go({"OkBtn"});
    EXPECT_EQ(Player().ShowRoomMoney, 9055);
    EXPECT_EQ(Player().Gold, 501);

    Go({"IncomePanel/CloseButton", "ShopButton"});
    Do({"LevelButton"});
    Do({"LevelButton"});
    Do({"FloorButton"});
    EXPECT_EQ(Player().ShowRoomMoney, 9055 - 500 - 1000 - 1500);
    Go({"SlotTab"});
    Do({"UnlockButton"});
    Go({"Car"});
    Do({"UnequipButton"});
    Go({"SelectCarPanel/CloseButton", "PackTab"});
    Do({"Silver/BuyBtn"});
    EXPECT_EQ(Player().ShowRoomMoney, 9055 - 500 - 1000 - 1500 - 400 - 300);
    RestartAndAgree();
}

}  // namespace
}  // namespace driver
