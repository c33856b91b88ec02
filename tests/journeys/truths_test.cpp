// Each truth of the onlooker's speaks when what it reads is falsified. A truth that nothing here falsifies fails the
// last test: give it a row in the game that comes by its scene anyway.

#include <functional>
#include <set>
#include <sstream>

#include <gtest/gtest.h>

#include "common/events/static_event_broker.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/chests/battle_chest.h"
#include "data/records/market/market_messages.h"
#include "data/records/matchmaking/lobby.h"
#include "data/records/player/player_data.h"
#include "engine/content/scene_loading.h"
#include "engine/core/log.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "engine/scene/scene.h"
#include "menu/campaign/campaign_helper.h"
#include "menu/campaign/map/match_item.h"
#include "menu/loading/loading_manager.h"
#include "menu/market/browse/listing_cell.h"
#include "menu/pvp/leaderboard/leader_board_row.h"
#include "menu/shared/friend_notices/friend_notification_helper.h"
#include "menu/shared/prices/price_buttons.h"
#include "menu/showroom/players/rank_panel.h"
#include "net/store/player.h"
#include "race/hud/elements/clock_ui.h"
#include "race/hud/standings/leader_board_tab_ui.h"
#include "race/hud/standings/leader_board_ui.h"
#include "race/results/screen/race_standings.h"
#include "race/session/game_play_manager.h"
#include "race/session/race_scenes.h"
#include "race/vehicle/attachments/attachment.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/events/market_events.h"
#include "services/events/player_events.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/time/server_clock.h"
#include "tests/driver/race_run.h"
#include "tests/driver/script.h"
#include "tests/driver/truths/time_truths.h"
#include "tests/driver/truths/truth.h"
#include "tests/support/temporary_folder.h"
#include "ui/layers/full_screen_block.h"

namespace driver {
namespace {

/// Puts right what a lie has falsified.
using Amends = std::function<void()>;
using Lie = std::function<Amends()>;

// One row of the tables below: `Tell` falsifies what the truth reads and returns how to put it
// right again. `Truth` has to match the name of a truth exactly, since it is looked up by it. The
// views do not copy their text, so they have to point to text that lasts, such as literals.
struct Proof {
    std::string_view Truth;
    Lie Tell;
    std::string_view Way;  ///< The commands that lead to its scene from that of the row before, if any.
};

/// One game, which serves as many truths as come by.
struct ProvingGame {
    std::string_view Name;
    // Run once, before the first proof. The proofs then follow in order in the same game, each
    // from where the last one ended.
    std::string_view Start;
    std::vector<Proof> Proofs;
};

// The lies.

Amends Write(Weak<SceneObject> object, std::string text) {
    const auto shown = object->Find<Text>();
    // Read before the new text is set, so the old one comes back whatever it was.
    const auto before = shown->GetText();
    shown->SetText(std::move(text));
    return [=] { shown->SetText(before); };
}

Amends Switch(Weak<SceneObject> object, bool isActive) {
    const bool before = object->IsActiveSelf();
    object->SetActive(isActive);
    return [=] { object->SetActive(before); };
}

/// The text in view there reads otherwise.
Lie Reads(std::string_view place, std::string_view text) {
    // The place is looked up when the lie is told, not when the table is built, as no game runs
    // then.
    return [=] { return Write(Driver::Visible(place), std::string(text)); };
}

Amends HideTheCar() {
    return Switch(Scenes::FindByName("Cars"), false);
}

/// The object of that name shows, which is hidden.
Lie Shows(std::string_view name) {
    // The search has to include inactive objects, or it would not find what is hidden.
    return [=] { return Switch(Scenes::FindByName(name, Inactive::Include), true); };
}

/// In the results, the row of the car of that place reads otherwise.
Lie ResultReads(int place, std::string_view name, std::string_view text) {
    return [=] {
        // Rows are chosen by the place in their data, not by their order on the screen. If none
        // has it, the thrown `Failure` is reported for that row of the table alone.
        for (const auto& row : Scenes::FindAll<RaceStandingItem>()) {
            if (row->Data().RankNumber() == place) return Write(row->FindDescendant(name), std::string(text));
        }
        throw Failure(fmt::format("No car has place {}", place));
    };
}

Amends LightAnotherTab() {
    const auto tab = Scenes::FindByName("Shop")->Find<Toggle>();
    const auto home = Scenes::FindByName("Home")->Find<Toggle>();
    // Without notifying, so the tab lights up while the screen stays where it was. Putting it
    // right lights Home, hence the lie is for the home screen.
    tab->SetIsOnWithoutNotify(true);
    return [=] { home->SetIsOnWithoutNotify(true); };
}

Amends StayInARoom() {
    // An empty lobby is enough to count as being in a room. Putting it right sets none, so the
    // player must not have been in one.
    services::MultiplayData::SetCurrentLobbyRoomData(New<Lobby>());
    return [] { services::MultiplayData::SetCurrentLobbyRoomData(nullptr); };
}

Amends ForgetWhatAButtonDoes() {
    const auto button = Driver::Visible("PvpButton")->Find<Button>();
    // Takes the handler out and leaves an empty one; the button itself still takes taps.
    const auto before = std::exchange(button->OnClick, {});
    return [=] { button->OnClick = before; };
}

Amends HitACarThatIsOut() {
    const auto car = Player::CurrentCar();
    const auto hit = SceneObject::Create("Rocket")->Add<SkillAttachment>();
    // The rocket gets a rival as its master, and the player's car has to be out before the hit is
    // raised, since a hit on a car still in the race would be no lie.
    hit->Master = GamePlayManager::Instance()->Cars.Find([](const auto& other) { return !other->IsPlayerCar; });
    const auto before = car->CurrentState;
    car->ManuallyChangeState(RacerState::DestroyedByRocket);
    car->OnAddAttachment().Raise(hit);
    return [=] {
        car->ManuallyChangeState(before);
        Destroy(hit->GetObject());
    };
}

Amends CountAWreckOften() {
    const auto car = Player::CurrentCar();
    const auto before = car->CurrentState;
    car->ManuallyChangeState(RacerState::DestroyedByRocket);
    car->OnStateChange.Raise();
    // Put back here already, so that what is returned has only the text to restore.
    car->ManuallyChangeState(before);
    return Write(Driver::Visible("RocketHitTxt"), "9/9");
}

Amends SwapPlacesOnTheBoard() {
    const auto board = Scenes::Find<LeaderBoardFade>()->Find<CanvasGroup>();
    const float before = board->Alpha();
    // The board can be faded, so it is first made fully visible. The text is put right before the
    // old alpha returns.
    board->SetAlpha(1);
    const auto putRight = Write(Scenes::Find<LeaderBoardTabUI>()->FindDescendant("IndexText"), "9");
    return [=] {
        putRight();
        board->SetAlpha(before);
    };
}

/// The car of the first place stands in the last row.
Amends SwapCars() {
    // `ResultReads` keeps only a view of `winner`; the lie is told at once, while that string
    // still exists. The name then stands in the rows of places 1 and 6.
    std::string winner;
    for (const auto& row : Scenes::FindAll<RaceStandingItem>()) {
        if (row->Data().RankNumber() == 1) winner = row->Data().Name.Str();
    }
    return ResultReads(6, "NameText", winner)();
}

Amends LeaveNoRoomForNames() {
    const auto name = RectTransform::Of(Scenes::Find<RaceStandingItem>()->FindDescendant("NameText"));
    const float before = name->Width();
    name->SetWidth(20);
    return [=] { name->SetWidth(before); };
}

/// Of the first stage.
Weak<SceneObject> OnTheMap(std::string_view part) {
    for (const auto& stage : Scenes::FindAll<menu::MatchItem>()) {
        if (stage->Data() && stage->Data()->MatchIndex == 0) return stage->FindDescendant(part);
    }
    throw Failure("The map does not show the first stage");
}

Amends ForgetAWin() {
    const auto progress = menu::CampaignHelper::FindProgress({0, 0});
    // Only the stored result changes. The map keeps the best time and the look of a won stage,
    // which now contradict it.
    const auto before = std::exchange(progress->RaceResultValue, 6);
    return [=] { progress->RaceResultValue = before; };
}

Amends UseASkillTwice() {
    const auto rival = GamePlayManager::Instance()->Cars.Find([](const auto& car) { return !car->IsPlayerCar; });
    // Two uses with no frame between them, so no rest at all.
    rival->OnUseSkill.Raise();
    rival->OnUseSkill.Raise();
    return [] {};
}

Amends SetTheClockAhead() {
    using namespace services::RequestResponeHandler;
    // The game's time follows what is set here, so an hour is taken off the present time to go
    // back: 12:00 becomes 13:00, and a minute later 13:01 becomes 12:01. Restoring a saved time
    // would lose that minute.
    SetServerTime(UtcNow().AddHours(1));
    return [] { SetServerTime(UtcNow().AddHours(-1)); };
}

Amends AskWithoutEnd() {
    // The same question a hundred times with no frame between. `ForgetRequests` itself is returned
    // as what puts it right.
    for (int request = 0; request < 100; ++request) NoteRequest("api/PVPRank/GetPVPSeasonInfo", "");
    return ForgetRequests;
}

Amends BringAnOpenedChestBack() {
    const auto slot = DataManagerStatic::PlayerData()->BattleChestInfo->ChestItems.First();
    const auto before = *slot;
    const BattleChestItem chest{.State = BattleChestState::Locked, .ChestUniqueId = "opened"};
    // The truth has to remember what it saw when last asked, so it is asked after each state: the
    // chest is there, gone, and there again. The chest then stays in the slot for the check that
    // follows.
    for (const auto& state : {chest, before, chest}) {
        *slot = state;
        for (const auto& truth : AllTruths()) truth.Untruth();
    }
    return [=] { *slot = before; };
}

Amends ShowAnotherTime() {
    return Write(Scenes::Find<ClockUI>()->GetObject(), "59:59");
}

/// The button that was tapped last says nothing of it.
Amends PayForNothing() {
    // Reports 98,765 spent though the balance stays as it is, so there is nothing to put right.
    services::EventManager::OnCashChange.Raise(-98'765, DataManagerStatic::CurrentCash(), false);
    return [] {};
}

Amends BuyWhatStaysOnOffer() {
    // Takes the pack that is on show and adds it to the owned ones, while the screen goes on
    // offering it.
    const int pack = Scenes::Find<menu::PriceButtons>()->Shown().Id;
    DataManagerStatic::PlayerData()->CarPackOwned.Add(pack);
    return [=] { DataManagerStatic::PlayerData()->CarPackOwned.Remove(pack); };
}

/// Right after the same place was tapped on another screen.
Amends PayInHaste() {
    PayForNothing();
    return [] {
        for (const auto& truth : AllTruths()) truth.Untruth();  // It is also wrong in other ways.
    };
}

Amends KeepWhatWasBoughtOnTheMarket() {
    const auto& offer = *Scenes::Find<menu::MarketLayer_PurchaseAll_Item>()->Data();
    // Reports a purchase that never took place, so the offer is still in the list and there is
    // nothing to put right.
    services::EventManager::OnBuyItemFromMarketSuccessLocal.Raise(
        New<MarketBuyRequestData>({offer.GetMarketItemType(), offer.SellerId, offer.SlotIndex}));
    return [] {};
}

Amends CountAnOwnLineAsNews() {
    // A reference to the helper's own set, so the amends that capture it still reach that set
    // after this function has returned.
    auto& news = menu::FriendNotificationHelper::Current().PrivateChatIds;
    news.insert(DataManagerStatic::AccountID().Str());
    return [&] { news.erase(DataManagerStatic::AccountID().Str()); };
}

Amends LeaveTheLoadingScreenUp() {
    return Switch(menu::LoadingManager::Instance()->GetObject(), true);
}

Amends KeepTouchesOffTheMenu() {
    // Lock and unlock belong together; without the second the menu would stay blocked for the rows
    // after this one.
    ui::FullScreenBlock::Instance()->Lock();
    return [] { ui::FullScreenBlock::Instance()->Unlock(); };
}

/// A row of the list has another place.
template <class Row>
Lie Misplace(std::string_view number) {
    return [=] {
        for (const auto& row : Scenes::FindAll<Row>()) {
            // Rows outside a scroll view are passed over, since they are not part of the list.
            // `template` is needed because the type of `row` depends on `Row`.
            if (row->template FindInParents<ScrollView>()) return Write(row->FindDescendant(number), "77");
        }
        throw Failure("The board is empty");
    };
}

Amends GiveThePlayerAnotherPlace() {
    for (const auto& row : Scenes::FindAll<menu::PvPLeaderBoard_ClientItem>()) {
        if (row->FindDescendant("PlayerNameTxt")->Find<Text>()->PlainText() == DataManagerStatic::NickName())
            return Write(row->FindDescendant("RankNumberTxt"), "999");
    }
    throw Failure("The player has no row");
}

// The games.

/// Offline, against one rival, up to the player's finish.
void WinRankedRace(Driver& game, Words&) {
    PrepareRace(game);
    const auto room = New<Lobby>();
    room->SettingData()->MaxVehicle = 2;
    for (const auto* name : {"Me", "Rival"}) {
        const auto client = New<Client>(String(name));
        // Counted before the client joins, so the ids are 1 and 2.
        client->Id = room->Members().Count() + 1;
        client->ChangeProfile(New<NetProfileData>({.Name = name, .AvatarId = 1, .RegionId = 3, .RankId = 1}));
        client->ChangeCar(New<NetVehicleInfo>({.MaxSpeed = 50, .MaxAcceleration = 10, .BaseModel = "Sport_Kestrel"}));
        room->Add(client);
    }
    room->IsRanked = true;
    // The race is prepared before its scene loads; `WinAlone` then plays it to the finish.
    PrepareOnlineRace(room, 0);
    Scenes::LoadAsync(std::string(RaceScenes::Preparation));
    WinAlone(game);
}

// Makes `win-ranked-race` known to scripts; the RankedResults game starts with it.
const CommandSet provingCommands{
    {"win-ranked-race", "", "offline, against one rival", WinRankedRace},
};

// The way from the finish to the results. Rows that follow need no way of their own while the
// results stay up.
constexpr std::string_view ToTheStandings =
    "wait-text \"TAP TO CONTINUE\"\n"
    "tap CutSceneLayer\n"
    "tap ContinueBtn\n"
    "seconds 1\n"
    "wait ContinueBtn\n"
    "seconds 1";

// The order of the rows matters. A row without a way is told in the scene that the one before it
// left: `PayForNothing` happens on the car screen that the row above opened with `go Garage
// DetailButton`, and the `back` of the next row leaves it. Moving or removing a row can break
// those below it. What needs another start, such as another kind of race, has a game of its own.
const ProvingGame ProvingGames[]{
    {"Menu",
     "account 12 cash 1000 gold 500 cars 202 maps 1\n"
     "launch-menu\n"
     "seconds 1",
     {
         {"The header shows what the account has.", Reads("CashChip/Amount", "7")},
         {"The lit tab is that of the screen.", LightAnotherTab},
         {"Whoever is in a room can get back to it or leave it.", StayInARoom},
         {"The player's car stands at home.", HideTheCar},
         {"A button that takes taps does something.", ForgetWhatAButtonDoes},
         {"The loading screen goes by itself.", LeaveTheLoadingScreenUp},
         {"In the menu there is always something to tap.", KeepTouchesOffTheMenu},
         {"The player's own lines are no news.", CountAnOwnLineAsNews},
         {"What the player has opened is not locked.", Shows("Padlock")},
         {"The game's clock is the server's.", SetTheClockAhead},
         {"What counts down to midnight goes by the server's clock.", Reads("SeasonTimeText", "1d:02h:03m")},
         {"No game floods the server with one question.", AskWithoutEnd},
         {"What the player has opened stays open.", BringAnOpenedChestBack},
         {"The car screen leads on to what the player has come for.", Shows("PlayButton"), "go Garage DetailButton"},
         {"What is paid or given is what was tapped.", PayForNothing},
         {"A car's row says its level and power.", Reads("CarLevelTxt", "Lv.99"), "back\nwait PackCarTab\nseconds 1"},
         {"What the player has bought is not on offer.", BuyWhatStaysOnOffer, "tap PackCarTab\nseconds 1"},
         {"The profile shows the account's figures.", Reads("OnlineWon/Number", "1"),
          "open ProfileLayer\nseconds 1\nscroll-to OnlineWon"},
         {"Nobody has won more races than they have raced.", Reads("OnlineWon/Number", "99")},
         {"A mission says how far it has come, and what it brings.", Reads("PointsText", "+999"),
          "back\nopen DailyQuestLayer\nseconds 1"},
         {"The market pays what it promises.", Reads("Receive/Value", "7"),
          "back\nopen PopupListingOptions\nseconds 1"},
         {"A second tap in haste pays nothing that the player has not seen.", PayInHaste,
          "back\ngo Home\ntap Garage\ntap Garage"},
     }},
    {"Race",
     "race 0 0\n"
     "wait-start\n"
     "seconds 2",
     {
         {"The HUD shows the player's place.", Reads("RankIndexText", "9/6")},
         {"The HUD shows how many cars race.", Reads("RankIndexText", "6/9")},
         {"The HUD lists the cars by their places.", SwapPlacesOnTheBoard},
         {"The HUD shows the lap.", Reads("CurrentLapText", "9")},
         {"The HUD's clock shows the time of the race.", ShowAnotherTime},
         {"Only a car that can be hit is hit.", HitACarThatIsOut},
         {"A rival's skill rests for as long as a player's.", UseASkillTwice},
     }},
    {"Results",
     "account 12 cash 1000 gold 500\n"
     "launch-menu\n"
     "stage 0 0\n"
     "wait-start\n"
     "seconds 1\n"
     "finish-in 2",
     {
         {"The results list the cars by place.", ResultReads(1, "RankNumberText", "04"), ToTheStandings},
         {"The times of the results go with the places.", ResultReads(1, "TimeText", "59:59")},
         {"The results give each car the place that it had in the race.", SwapCars},
         {"Only winners have a score in the results.", ResultReads(1, "ScoreText", "")},
         {"A race is reported as its results say.", ResultReads(2, "ScoreText", "")},
         {"The names in the results can be read.", LeaveNoRoomForNames},
         {"The account gains what the results show.", Reads("QuantityText", "7")},
         {"The map shows the best time of the stage that was raced.", [] { return Write(OnTheMap("Time"), "59:59"); },
          "read-results\n"
          "wait StartMapButton\n"
          "seconds 6"},
         {"The map shows the stars of the stage that was raced.", [] { return Switch(OnTheMap("Stars"), false); }},
         {"A stage that was never won has no best time and does not look won.", ForgetAWin},
     }},
    {"RankedResults",
     "win-ranked-race",
     {{"The rank gains what the results show.", ResultReads(1, "TimeText", "9999"), ToTheStandings}}},
    {"Boards",
     "account 30 showroom 9000 cars 202 points 500 chests 1 welcome\n"
     "launch-menu",
     {
         {"A mail whose reward waits has a dot.", [] { return Switch(Driver::Visible("MailDot"), false); },
          "seconds 1"},
         {"Opening a chest now costs what its time is worth.", Reads("InProgressLook/Foot/Price", "99"), "go Campaign"},
         {"What the player has bought leaves the market's list.", KeepWhatWasBoughtOnTheMarket,
          "go Home MoreButton Market CarsButton"},
         {"A line of the chat has its writer's name.", Reads("Full/TextName", "Somebody"),
          "go BackButton BackButton\n"
          "tap Chat\n"
          "wait-text \"I'm in\"\n"
          "seconds 1"},
         {"The list of friends says how long it is.", Reads("FriendBar/Total", "Friends: 49 of 50"),
          "back\n"
          "tap MoreButton\n"
          "tap Friends\n"
          "seconds 1"},
         {"The places of the leaders rise by one.", Misplace<menu::PvPLeaderBoard_ClientItem>("RankNumberTxt"),
          "back\n"
          "tap PvpButton\n"
          "tap LeaderBoardTab\n"
          "seconds 2"},
         {"The player's own row has the player's place.", GiveThePlayerAnotherPlace},
         {"The places of the showrooms rise by one.", Misplace<menu::ShowRoom_RankCell>("RankIndex"),
          "back\n"
          "tap MoreButton\n"
          "seconds 1\n"
          "tap Showroom\n"
          "wait OkButton 60\n"
          "seconds 1\n"
          "tap OkButton\n"
          "tap RankingButton\n"
          "seconds 2"},
     }},
    {"Elimination",
     "race 0 2\n"
     "wait-start\n"
     "seconds 2",
     {{"The HUD counts the cars that are left.", Reads("CarAliveField", "9")}}},
    {"Rockets",
     "race 0 3\n"
     "wait-start\n"
     "seconds 2",
     {
         {"Whoever reaches what the HUD asks for wins.", Reads("RocketHitTxt", "9/9")},
         {"A rocket stage counts each wreck once.", CountAWreckOften},
     }},
    {"CheckPoints",
     "race 0 4\n"
     "wait-start\n"
     "seconds 2",
     {{"The HUD counts the gates that were passed.", Reads("CheckpointLeftField", "9/9")}}},
    {"TimeTrial",
     "race 0 5\n"
     "wait-start\n"
     "seconds 1\n"
     "finish-in 1",
     {
         {"Whoever keeps within the target time wins.", ResultReads(1, "TimeText", "59:59"), ToTheStandings},
         {"The results say whether the race is won.", ResultReads(1, "ScoreText", "")},
     }},
};

// Runs once for each game of the table, with a data folder of its own.
class TruthsOf : public testing::TestWithParam<ProvingGame> {};

TEST_P(TruthsOf, SpeakWhenWhatTheyReadIsFalse) {
    Log::SetLevel(LogLevel::Silent);
    // Declared before the game, so the folder outlives it.
    const test::TemporaryFolder data;
    Driver game({.Game = {.DataFolder = data.Path()}, .FramesPerSecond = 30});
    // An empty way makes an empty script, which does nothing.
    const auto run = [&](std::string_view commands) {
        std::istringstream script{std::string(commands)};
        RunScript(game, script, GetParam().Name);
    };

    const auto prove = [&](const Proof& proof) {
        run(proof.Way);
        const auto truth = std::ranges::find(AllTruths(), proof.Truth, &Truth::Name);
        if (truth == AllTruths().end()) throw Failure("There is no such truth");
        // The truth has to hold first, otherwise its complaint after the lie would prove nothing.
        // An earlier lie may still echo, so the truth gets its own time to heal and a second more.
        game.WaitUntil("it to hold", [&] { return truth->Untruth().empty(); }, truth->SecondsToHeal + 1);

        const auto putRight = proof.Tell();
        // Asked straight after the lie, without a frame between, so the game has no chance to
        // redraw what was falsified. The check is not fatal, so the lie is put right even when the
        // truth stays silent.
        EXPECT_NE(truth->Untruth(), "") << "It is silent";
        putRight();
    };

    run(GetParam().Start);
    for (const auto& proof : GetParam().Proofs) {
        SCOPED_TRACE(proof.Truth);
        // A failure ends this proof but not the game's other ones, and the trace says which it
        // was.
        EXPECT_NO_THROW(prove(proof));
    }
    game.Finish();
}
// The game's name becomes part of the test's name, so it has to be unique and made of letters,
// digits or underscores.
INSTANTIATE_TEST_SUITE_P(, TruthsOf, testing::ValuesIn(ProvingGames),
                         [](const auto& info) { return std::string(info.param.Name); });

TEST(Truths, HaveAllBeenSeenToSpeak) {
    // Reads only the table, so it needs no game and does not depend on the tests above having run.
    // Each truth has to be named by a row; a row that names no truth fails in `prove` instead.
    std::set<std::string_view> proven;
    for (const auto& game : ProvingGames) {
        for (const auto& proof : game.Proofs) proven.insert(proof.Truth);
    }
    for (const auto& truth : AllTruths()) EXPECT_TRUE(proven.contains(truth.Name)) << truth.Name;
}

}  // namespace
}  // namespace driver
