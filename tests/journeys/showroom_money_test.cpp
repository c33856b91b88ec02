// What a player buys and earns in their showroom, while the server is gone, while it refuses, and then in earnest.

#include "data/records/api/api_list.h"
#include "engine/text/strings.h"
#include "net/store/player.h"
#include "standin/game_server.h"
#include "tests/journeys/menu_journey.h"

namespace driver {
namespace {

class ShowRoomMoney : public MenuJourney {
protected:
    /// Taps the last target when nobody answers, when the server says no, and at last with the server as it is. Only
    /// that may change anything, and no attempt may leave the screen covered.
    void Do(std::initializer_list<std::string_view> path) {
        const standin::HttpAnswer refusal{.JsonText = HttpResponse<>(ReturnCode::NotAllowed, nullptr, {}).ToJsonText()};
        for (const auto& answer : {standin::HttpAnswer{.Status = 503}, refusal}) {
            const auto money = Player().ShowRoomMoney;
            const auto gold = Player().Gold;
            Go(path.begin(), path.end() - 1);
            const auto target = Game.PlaceOf(*(path.end() - 1));
            Game.Server().Proxy = [answer](const auto&) { return answer; };
            Game.Hold(target, 0);
            Game.RunSeconds(3);
            Game.Server().Proxy = {};
            EXPECT_FALSE(Driver::Visible("ResponseLoading")) << *(path.end() - 1);
            EXPECT_EQ(Player().ShowRoomMoney, money) << *(path.end() - 1);
            EXPECT_EQ(Player().Gold, gold) << *(path.end() - 1);
            ExpectAgreement(Game);
        }
        Go(path.begin(), path.end());
        Game.RunSeconds(2);
    }
    void Go(const std::string_view* from, const std::string_view* to) {
        for (; from != to; ++from) MenuJourney::Go({*from});
    }
    using MenuJourney::Go;
};

TEST_F(ShowRoomMoney, IsSpentAndEarnedOnlyWithTheServersWord) {
    Begin({.Level = 30, .Gold = 500, .ShowRoomMoney = 9000, .Cars = {202}});
    Go({"MoreButton", "Showroom"});
    Do({"OkButton"});

    Go({"ShopButton", "SlotTab"});
    Do({"Free", "Boulder", "EquipButton"});
    Go({"ShopPanel/CloseButton", "IncomeButton"});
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
