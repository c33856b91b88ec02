// Friends, mails, emotes and profiles when the server refuses, is gone, or holds more than usual.

#include <gtest/gtest.h>

#include "data/device/config.h"
#include "data/records/api/api_list.h"
#include "data/records/api/http_response.h"
#include "data/records/player/player_data.h"
#include "data/records/values/reward_item.h"
#include "engine/gui/screen_reader.h"
#include "engine/platform/files.h"
#include "engine/platform/input.h"
#include "menu/friends/emotes/popup_emote_configure.h"
#include "menu/friends/mail/mail_item.h"
#include "menu/friends/open.h"
#include "menu/profile/open.h"
#include "menu/shared/emotes/emote_cells.h"
#include "net/store/player.h"
#include "standin/game_server.h"
#include "standin/mailbox.h"
#include "standin/residents.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

class PlayersJourney : public testing::Test {
protected:
    PlayersJourney() {
        Log::SetLevel(LogLevel::Silent);
        BeginWithAccount(Game, {.Level = 12, .Gold = 500, .IsWelcome = true});
        LaunchIntoMenu(Game);
    }
    void TearDown() override { Game.Finish(); }

    void Go(std::initializer_list<std::string_view> targets) {
        for (const auto target : targets) {
            Game.Tap(target);
            Game.RunSeconds(1);
        }
    }
    /// From the call with that number on, counted from 0.
    void Refuse(std::string_view route, int from = 0) {
        Game.Server().Proxy = [this, route = std::string(route), from,
                               calls = 0](const standin::HttpCall& call) mutable {
            if (call.Route != route || calls++ < from) return Game.Server().Answer(call);
            return standin::HttpAnswer{.JsonText = HttpResponse<>(ReturnCode::NotAllowed, nullptr, {}).ToJsonText()};
        };
    }
    Shared<standin::Account> Account(const String& id = DataManagerStatic::AccountID()) {
        return Game.Server().Store().Load(id);
    }

    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}}};
};

TEST_F(PlayersJourney, ARefusedClaimKeepsTheMailAndItsReward) {
    Refuse(ApiList::ClaimMail);
    Go({"Mail", "Claim"});
    EXPECT_FALSE(Driver::Visible("OkBtn"));
    ExpectAgreement(Game);

    Game.Server().Proxy = {};
    Go({"Claim", "OkBtn"});
    EXPECT_EQ(Account()->Player->AccessoryDatas.Count(), 1);
    ExpectAgreement(Game);
}

TEST_F(PlayersJourney, AHalfRefusedSwapOfEmotesShowsWhatTheServerHolds) {
    menu::ShowPopupEmoteConfigure();
    Game.RunSeconds(1);
    Refuse(ApiList::EquipEmote, 1);
    Go({"Slot1"});
    const auto choice = Driver::Visible("Cells")->FindAllInChildren<menu::EmoteSelectorItem>();
    const auto third = std::ranges::find(choice, 3, [](const auto& cell) { return cell->EmoteId(); });
    Game.Hold(ScreenReader::PressPoint((*third)->GetObject()).value(), 0);
    Game.RunSeconds(1);
    const auto onServer = Account()->Player->EquipedEmoteIDs;
    EXPECT_EQ(onServer, (List<int>{1, 2, 1, 4}));
    List<int> shown;
    for (const auto& slot : Driver::Visible("PopupEmoteConfigure")->FindAllInChildren<menu::ProfileEmoteCell>())
        shown.Add(slot->EmoteId());
    EXPECT_EQ(shown, onServer);
}

TEST_F(PlayersJourney, ANameNeverActsAsMarkupAndWithoutAServerNothingIsPromised) {
    auto& store = Game.Server().Store();
    const auto resident = store.Load(standin::Residents::IdOf(0));
    resident->Player->NickName = "<size=300>BIG";
    store.Save(resident);

    Go({"MoreButton", "Friends", "SearchTab", "Search"});
    Game.Type("big");
    Go({"SearchButton"});
    EXPECT_TRUE(Driver::Shows("<size=300>BIG"));

    Refuse(ApiList::UpdateFriendState);
    Game.Tap("AddFriend");
    Game.WaitUntil("the notice", [] { return Driver::Shows("Something went wrong"); });
    EXPECT_FALSE(Driver::Shows("Friend request sent"));
    EXPECT_TRUE(Driver::Visible("AddFriend"));
}

TEST_F(PlayersJourney, AFullMailBoxNeedsOnlyAScreenfulOfEntries) {
    for (int number = 0; number < 500; ++number)
        standin::Mailbox::Send(Game.Server().Store(), DataManagerStatic::AccountID(), {.title = "Mail/NewsTitle"});
    Game.Restart();
    LaunchIntoMenu(Game);
    Go({"Mail"});
    EXPECT_LT(Driver::Visible("MailBoxLayer")->FindAllInChildren<menu::MailItem>().size(), 20u);
}

TEST_F(PlayersJourney, AProfileComesBackToADeviceThatHasLostItsFiles) {
    Go({"ProfileBlock", "Edit", "ChangeName", "NameField"});
    Game.Type("77");
    Go({"FreeButton"});
    Game.RunSeconds(2);
    Go({"Likeness", "Flags", "Region_4", "Equip"});

    for (const auto& file : Files::InFolder(Data.Path())) {
        if (file.extension() == ".dat") Files::Delete(file);
    }
    Game.Restart();
    LaunchIntoMenu(Game);
    Go({"ProfileBlock"});
    EXPECT_TRUE(Driver::Shows("RacerNo177"));
    EXPECT_EQ(DataManagerStatic::PlayerRegionId(), 4);
    ExpectAgreement(Game);
}

TEST_F(PlayersJourney, ANameThatIsTakenOrNeverArrivesCostsNothing) {
    Go({"ProfileBlock", "Edit", "ChangeName", "NameField"});
    for (std::size_t letter = 0; letter < DataManagerStatic::NickName().Str().size(); ++letter)
        Input::PostKeyDown(Key::Backspace);
    Game.Type(std::string(Account(standin::Residents::IdOf(0))->Player->NickName));
    Go({"FreeButton"});
    EXPECT_TRUE(Driver::Visible("DuplicateNameText"));

    Game.Server().Proxy = [](const standin::HttpCall&) { return standin::HttpAnswer{502}; };
    Go({"NameField"});
    Game.Type("77");
    Game.Tap("FreeButton");
    Game.WaitUntil("the notice", [] { return Driver::Shows("Something went wrong"); }, 60);
    Game.Server().Proxy = {};
    Game.RunSeconds(3);
    ExpectAgreement(Game);
    Go({"FreeButton"});
    EXPECT_EQ(DataManagerStatic::NickName(), Account()->Player->NickName);
    EXPECT_EQ(Account()->Player->ChangeNameTimes, 1);
}

}  // namespace
}  // namespace driver
