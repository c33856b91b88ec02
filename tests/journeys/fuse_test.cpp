// What a fusion costs, with every outcome, against the stand-in server.

#include <algorithm>
#include <sstream>

#include <gmock/gmock.h>

#include "data/records/accessories/accessory_data.h"
#include "data/records/api/http_response.h"
#include "engine/scene/scene.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "menu/workshop/workshop_layer.h"
#include "standin/game_server.h"
#include "tests/driver/script.h"
#include "tests/journeys/menu_journey.h"

namespace driver {
namespace {

class FuseJourney : public MenuJourney {
protected:
    void Begin() {
        MenuJourney::Begin({.Level = 30, .Cash = 250'000, .Parts = 24});
        Go({"Workshop", "DownloadBtn", "DownloadSuccessBtn", "List/Content/Part"});
    }
    void SetOdds(int percent) {
        std::istringstream script("fuse-odds " + std::to_string(percent));
        RunScript(Game, script, "odds");
    }
    static const menu::FuseSelection& Bench() { return Scenes::Find<menu::WorkShopLayer>()->Selection(); }
    static std::vector<std::string> Owned() {
        std::vector<std::string> ids;
        for (const auto& part : Player().AccessoryDatas) ids.push_back(part->instanceId.Str());
        return ids;
    }
    static int ShownPrice() {
        return ParseNumber<int>(Strings::Replace(TextOf("FusePriceCashTxt"), ",", "")).value_or(-1);
    }
};

TEST_F(FuseJourney, SpendsExactlyWhatIsShownWhateverItsOutcome) {
    Begin();
    for (const int odds : {0, 100}) {
        SCOPED_TRACE(odds);
        SetOdds(odds);
        Go({"CommonSlot/Plus"});
        const auto cash = Player().Cash;
        const int price = ShownPrice();
        const int design = Bench().Main()->itemId;
        const auto main = Bench().Main()->instanceId.Str();
        auto left = Owned();
        ASSERT_FALSE(Bench().Ingredients().IsEmpty());
        for (const auto& spent : Bench().Ingredients()) std::erase(left, spent->instanceId.Str());

        TapTwice("FuseButton");
        Game.RunSeconds(10);
        if (Driver::Visible("Continue")) Go({"Continue"});
        // A better one takes the place of the main one.
        if (odds > 0) std::ranges::replace(left, main, Bench().Main()->instanceId.Str());
        EXPECT_THAT(Owned(), testing::UnorderedElementsAreArray(left));
        EXPECT_EQ(Player().Cash, cash - price);
        EXPECT_EQ(Bench().Main()->itemId, design + (odds > 0));
        ExpectAgreement(Game);
    }
}

TEST_F(FuseJourney, CostsNothingWhenTheServerRefusesOrIsGone) {
    Begin();
    Go({"CommonSlot/Plus"});
    const auto owned = Owned();
    const auto cash = Player().Cash;
    const auto refusal = HttpResponse<>(ReturnCode::NotAllowed, nullptr, {}).ToJsonText();
    for (const auto& answer : {standin::HttpAnswer{.JsonText = refusal}, standin::HttpAnswer{.Status = 503}}) {
        Game.Server().Proxy = [=](const auto&) { return answer; };
        Go({"FuseButton"});
        Game.RunSeconds(40);
        while (!CanPress("FuseButton") || Driver::Visible("Dimmer")) {
            Game.PressBack();
            Game.RunSeconds(1);
        }
        EXPECT_EQ(Owned(), owned);
        EXPECT_EQ(Player().Cash, cash);
    }
    Game.Server().Proxy = {};
    Game.RunSeconds(15);  // The game finds the server back.
    ExpectAgreement(Game);
    SetOdds(100);
    Go({"FuseButton"});
    Game.RunSeconds(10);
    EXPECT_LT(Owned().size(), owned.size());
    ExpectAgreement(Game);
}

}  // namespace
}  // namespace driver
