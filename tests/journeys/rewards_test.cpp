// What the server has given and the reward popup shows, against the stand-in server.

#include <gtest/gtest.h>

#include "data/rules/cars/new_car.h"
#include "engine/gui/text/text.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "menu/shared/rewards/open.h"
#include "menu/shared/rewards/popup/won_chests.h"
#include "net/store/player.h"
#include "standin/game_server.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/support/temporary_folder.h"
#include "ui/layers/open_layer.h"

namespace driver {
namespace {

class RewardJourney : public testing::Test {
protected:
    RewardJourney() {
        Log::SetLevel(LogLevel::Silent);
        BeginWithAccount(Game, {.Level = 12, .Cash = 1'000, .Gold = 300});
        EnterMenu();
    }
    void TearDown() override { Game.Finish(); }

    void EnterMenu() {
        LaunchIntoMenu(Game);
        QuickShowStack({LayerType::TopBarLayer, LayerType::BottomBarLayer}, ShowLayerType::Root);
        Game.RunSeconds(1);
    }

    // Changes only the server's side and opens nothing, so a test that wants a popup has to show
    // it itself, as Win does.
    void Grant(const List<Shared<RewardItem>>& rewards) {
        const auto account = Game.Server().Store().Load(DataManagerStatic::AccountID());
        account->Grant(rewards);
        Game.Server().Store().Save(account);
    }

    /// As a reply of the server does.
    void Win(const List<Shared<RewardItem>>& rewards) {
        // The credit comes before the popup, so the server already holds what the popup is about
        // to show.
        Grant(rewards);
        PopupReward::Show({.rewardItems = rewards});
        Game.RunSeconds(2);
    }

    static Shared<RewardItem> Car(int design, const String& instanceId) {
        const auto car = CarHelper::GenerateCarDataByCarID(design);
        // The car's data and the reward carry the same instance id, so both speak of one car.
        car->InstanceID = instanceId;
        return RewardItem::Granted(RewardType::Car, design, 1, instanceId, car);
    }
    static List<Shared<RewardItem>> Spoils() {
        return {RewardItem::Granted(RewardType::Currency, static_cast<int>(CurrencyId::Gold), 500),
                Car(201, "first"),
                Car(301, "second"),
                RewardItem::Granted(RewardType::Chest, 7, 1),
                RewardItem::Granted(RewardType::Chest, 8, 1),
                RewardItem::Granted(RewardType::Chest, 8, 2)};
    }

    test::TemporaryFolder Data;
    // Declared after Data because it takes its path, and destroyed before it, so the folder
    // outlives the game.
    Driver Game{{.Game = {.DataFolder = Data.Path()}}};
};

TEST_F(RewardJourney, GoldCarsAndChestsAreCreditedOnceAndShownOneAfterTheOther) {
    Win(Spoils());
    // The account already has 800, but the chip keeps the old 300 until the popup has been gone
    // through.
    EXPECT_EQ(Driver::Visible("GoldChip/Amount")->Find<Text>()->GetText(), "300");
    Game.Tap("OkBtn");
    for (const auto* const car : {"BISON", "COMET"}) {
        Game.PlaceOf("OkButton");
        EXPECT_TRUE(Driver::Shows(car));
        Game.Tap("OkButton");
    }
    Game.Tap("FlipCardsButton");
    Game.PlaceOf("TabToContinuteButton");
    Game.Tap("AccessoryCard");
    Game.RunSeconds(1);
    Game.Tap("PopupPackDetailAccessory/Outside");
    Game.Tap("TabToContinuteButton");
    Game.RunSeconds(3);
    // 300 + 500 = 800; gold counted twice would read 1300.
    EXPECT_EQ(Driver::Visible("GoldChip/Amount")->Find<Text>()->GetText(), "800");
    ExpectAgreement(Game);
}

TEST_F(RewardJourney, ChestsAreShownAlsoToThoseWhoDownloadNothing) {
    // Both steps are needed: bundles left on disk would make a download needless, and a willing
    // server would replace the deleted ones.
    Game.Calls().Refuse("bundles", 503);
    for (const auto& file : Files::InFolder(Data.Path())) {
        if (file.extension() == ".bundle") Files::Delete(file);
    }
    Game.Restart();
    EnterMenu();
    struct Case {
        const char* Answer;
        bool IsOnline;
    };
    for (const auto& [answer, isOnline] :
         {Case{"PopupDownloadResourcesLayer/CloseButton", true}, {"DownloadBtn", true}, {"DownloadBtn", false}}) {
        Win({RewardItem::Granted(RewardType::Chest, 7, 1)});
        Game.Tap("OkBtn");
        Game.PlaceOf(answer);
        // Cut only once the question is up, so the download itself meets the dead network. Nothing
        // restores it in the loop, which is why this case is last.
        if (!isOnline) Device::SetNetworkReachability(Reachability::None);
        Game.Tap(answer);
        // Compared as text, since == on two const char* would compare addresses.
        if (answer == std::string_view("DownloadBtn")) Game.Tap("RetryBtn");
        Game.Tap("FlipCardsButton");
        Game.Tap("TabToContinuteButton");
        Game.RunSeconds(2);
    }
    ExpectAgreement(Game);
}

TEST_F(RewardJourney, ChestsThatOpenOnceARaceIsLoadingAreLeftForTheWayBack) {
    Grant({RewardItem::Granted(RewardType::Chest, 7, 1)});
    menu::WonChests({RewardItem::Granted(RewardType::Chest, 7, 1)}).Show();
    // Cleared before the game runs on, so the chests find their layers gone and chest 7 stays
    // owed.
    LayerManager::Instance()->ClearData();
    Game.RunSeconds(2);
    EXPECT_EQ(DataManagerStatic::OwedChestId(), "7");
}

TEST_F(RewardJourney, AGameThatEndsWhileTheyShowKeepsThemAll) {
    Win(Spoils());
    // Arrives while the first popup is still up, as nothing has been tapped.
    Win({RewardItem::Granted(RewardType::Chest, 7, 1), RewardItem::Granted(RewardType::Chest, 7, 2)});
    Game.Restart();
    EnterMenu();
    EXPECT_EQ(DataManagerStatic::PlayerData()->Gold, 800);
    const auto account = Game.Server().Store().Load(DataManagerStatic::AccountID());
    // Nobody tapped FlipCardsButton, yet no chest may be left unopened.
    for (const auto& [chestId, unopened] : account->WonChests) EXPECT_EQ(unopened, 0) << chestId.Str();
    ExpectAgreement(Game);
}

}  // namespace
}  // namespace driver
