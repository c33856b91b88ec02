#include <gmock/gmock.h>

#include "common/files/json_preferences.h"
#include "data/rules/showroom/income.h"
#include "menu/showroom/data/local_data.h"
#include "menu/showroom/income/income_timer.h"
#include "net/store/player.h"
#include "services/time/server_clock.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"

namespace menu {
namespace {

class ShowRoomEarnings : public test::WithRoot<test::GuiTest> {
protected:
    static std::int64_t MinutesAgo(double minutes) {
        return Rules::ToUnixMilliseconds(RequestResponeHandler::UtcNow() - TimeSpan::FromMinutes(minutes));
    }
};

TEST_F(ShowRoomEarnings, ACarsIncomeGrowsInRealTimeAndThenWaits) {
    ShowScreen(
        "{ShowRoom_IncomeJobManager: {}, ShowRoomCoinIncome: {IncomeButtonDatas: [{State: Actived, ActiveObjects: "
        "Running},"
        " {State: Claimable, ActiveObjects: Waiting}]}, children: [{name: CurrentIncomeText, text: ''},"
        " {name: IncomePerHourText, text: ''}, {name: ProgressTimerText, text: ''}, {name: ProgressFillTrans},"
        " {name: Running, box: white}, {name: Waiting, box: white}]}");
    const auto showRoom = New<ShowRoomData>({.Level = 1});
    const auto car = New<CarData>({.Id = 101, .Level = 1, .Quality = Quality::Common});
    const auto income = Scenes::Find<ShowRoomCoinIncome>();
    // 5 for the level, 10 for the quality and 15 for the tier. In two hours, the bonus makes it 63.
    income->Init(showRoom, New<ShowRoomSlot>({.State = ShowRoomSlotState::Actived, .StartActiveTime = MinutesAgo(60)}),
                 car);
    ShowRoom_IncomeJobManager::Instance()->Add(income);
    EXPECT_EQ(income->PeriodReward(), 63);
    EXPECT_EQ(income->CurrentIncome(), 31);
    EXPECT_TRUE(ScreenReader::Find("Running"));
    RunSeconds(61);
    EXPECT_EQ(Named<Text>("ProgressTimerText")->GetText().substr(0, 5), "00:58");

    int claims = 0;
    Tracked listener;
    income->OnClaimable += Bind(&listener, [&] { ++claims; });
    RunFrames(1);
    FrameSeconds = 59 * 60;
    RunFrames(1);
    FrameSeconds = 1.0 / 60;
    RunSeconds(3);
    EXPECT_EQ(income->CurrentState(), ShowRoomSlotState::Claimable);
    EXPECT_EQ(claims, 1);
    EXPECT_TRUE(ScreenReader::Find("Waiting"));
    EXPECT_EQ(Named<Text>("IncomePerHourText")->GetText(), "63");

    income->ResetTimer();
    EXPECT_EQ(income->CurrentState(), ShowRoomSlotState::Actived);
    EXPECT_EQ(income->CurrentIncome(), 0);

    // What was earned before the level rose is paid as of then.
    income->Init(showRoom, New<ShowRoomSlot>({.State = ShowRoomSlotState::Claimable, .LevelsSinceEarned = 1}), car);
    EXPECT_EQ(income->PeriodReward(), 30);
    income->ResetTimer();
    EXPECT_EQ(income->PeriodReward(), 63);
}

TEST_F(ShowRoomEarnings, TheDeviceRemembersTodaysVisits) {
    DataManagerStatic::SetPlayerData(New<PlayerData>({.AccountId = "me"}));
    Preferences::SetString("SHOW_ROOM_LOCAL_DATA_me", "{damaged");
    LoadObjects("{ShowRoomLocalDataManager: {}}");
    const auto record = ShowRoomLocalDataManager::Instance()->GetShowRoomLocalData();
    EXPECT_TRUE(record->GetReceiveTimes().IsEmpty());

    record->AddReceiveTimes("today");
    record->ReceiveTimes.Set("yesterday", RequestResponeHandler::UtcNow().AddDays(-1));
    EXPECT_EQ(record->GetReceiveTimes().Count(), 1);
    Destroy(ShowRoomLocalDataManager::Instance()->GetObject());
    RunFrames(1);
    EXPECT_TRUE(Helper::LoadPref<ShowRoomLocalData>("SHOW_ROOM_LOCAL_DATA_me").ReceiveTimes.ContainsKey("today"));
}

}  // namespace
}  // namespace menu
