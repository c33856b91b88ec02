#include "engine/platform/preferences.h"
#include "net/api/account_changes.h"
#include "net/api/account_term.h"
#include "net/offline/pending_calls.h"
#include "net/store/account/player_analytics.h"
#include "net/store/economy/chests.h"
#include "net/store/economy/currency.h"
#include "net/store/economy/rewards.h"
#include "net/store/garage/garage.h"
#include "net/store/progress/rank.h"
#include "net/store/social/friends.h"
#include "net/store/social/mail.h"
#include "net/store/social/profile.h"
#include "net/store/social/showroom.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "services/events/player_events.h"
#include "services/events/store_events.h"
#include "tests/net/support/store_test.h"
#include "tests/support/game/analytics_lines.h"

namespace test {
namespace {

using namespace net;
using StoreAccountTest = StoreTest;

TEST_F(StoreAccountTest, LoadsOnceAndCountsOneLoginARun) {
    EXPECT_FALSE(Await(Store::GetAccount()));
    EXPECT_EQ(Store::PlayerData(), Player);
    EXPECT_EQ(AnalyticsLines("login").size(), 1U);
    EXPECT_EQ(Store::UpdateAndGetLoginSessionsCounter(), 1);

    EXPECT_EQ(PlayerAfterOfflineRestart()->AccountId, "alice");
    EXPECT_EQ(Store::UpdateAndGetLoginSessionsCounter(), 2);
}

TEST_F(StoreAccountTest, AfterAnOfflineStartTheTwinsAndTheStoreChangeOneRecord) {
    PlayerAfterOfflineRestart();
    Await(Store::OnLockCar(OwnCar->InstanceID, true));
    Await(Store::UpgradeCar(New<UpgradeCarRequest>({OwnCar->InstanceID, 2, PriceType::Cash})));
    Await(Store::OnChangeCarSubName(New<ChangeCarSubNameRequest>({OwnCar->InstanceID, "Bolt"})));

    const auto car = PlayerAfterOfflineRestart()->CarDatas.First();
    EXPECT_TRUE(car->IsLock);
    EXPECT_EQ(car->Level, 2);
    EXPECT_EQ(car->SubName, "Bolt");
}

TEST_F(StoreAccountTest, ReplacingTheStateForgetsTheOldEquippedCar) {
    const auto fresh = Await(Store::GetPlayerDataAndOverride());
    EXPECT_EQ(Store::CarDataEquip(), fresh->CarDatas.First());

    Server.Script(ApiList::GetPlayerData, {Answer::Code(ReturnCode::OK, New<Bytes>(Bytes{0x0A, 0x7F}))});
    EXPECT_FALSE(Await(Store::GetPlayerDataAndOverride()));
    Errors.Expect("GetAccount.Deserialize error ");
    EXPECT_EQ(Store::PlayerData(), fresh);

    Server.Script(ApiList::GetPlayerData, {Answer::Wire(New<PlayerData>())});
    Await(Store::GetPlayerDataAndOverride());
    EXPECT_EQ(Store::PlayerData(), fresh) << "An empty player replaces nobody";
}

TEST_F(StoreAccountTest, TellsTheScreensThatShowWhatHasChanged) {
    std::vector<std::string> told;
    const auto note = [&](const char* what) { return [&told, what] { told.push_back(what); }; };
    EventManager::UpdateLocalDataDone += note("player");
    EventManager::OnGetEventDataDone += note("events");
    EventManager::OnExpChange += note("experience");
    EventManager::ReloadChestData.Set(note("free chest"));
    Server.Script(ApiList::GetOtherPlayerData, {Answer::Wire(New<GetOtherUserDataResponseData>())});

    Await(Store::GetPlayerDataAndOverride());
    Await(Store::GetOtherPlayerData());
    Store::AddItemProcess({RewardItem::Granted(RewardType::Exp, 0, 5)}, false, "test", "");
    Store::SetChestClaimInfo(New<ChestClaimInfo>({.RemainingClaimCount = 1, .ChestId = "1001"}));
    EXPECT_THAT(told, testing::ElementsAre("player", "experience", "free chest"));
    RunSeconds(1.1f);
    EXPECT_EQ(told.back(), "events");
}

TEST_F(StoreAccountTest, DeletingWipesNothingUntilTheServerAgrees) {
    Preferences::SetInt("kept", 1);
    Server.Script(ApiList::DeleteAccount, {Answer::Code(ReturnCode::NotAllowed), Answer::Code(ReturnCode::OK)});
    Await(Store::DeleteAccount());
    EXPECT_TRUE(Preferences::HasKey("kept"));
    EXPECT_EQ(Store::PlayerData(), Player);

    Await(Store::DeleteAccount());
    EXPECT_FALSE(Preferences::HasKey("kept"));
    EXPECT_EQ(Store::AccountID(), "Default Account");
    EXPECT_NE(PlayerAfterOfflineRestart()->AccountId, "alice");
}

TEST_F(StoreAccountTest, AnotherAccountIsOnTheDeviceBeforeItsOwnIsLeft) {
    const auto isReady = [this] { return !!Await(Store::SelectAccount(New<SelectAccountRequestData>({"bob"}))); };
    EXPECT_FALSE(isReady()) << "The server has sent another player";
    const auto bob = Rules::MakeNewAccount("device", DateTime::UtcNow());
    bob->AccountId = "bob";
    bob->Level = 14;
    Server.Script(ApiList::GetPlayerData, {Answer::Wire(bob)});
    EXPECT_TRUE(isReady());
    EXPECT_EQ(PlayerAfterOfflineRestart()->AccountId, "alice");

    Store::ResetPlayerData();
    ApiManager::PlayAccount("bob");
    EXPECT_EQ(PlayerAfterOfflineRestart()->Level, 14);
}

TEST_F(StoreAccountTest, AnOldShowroomIsTakenOnlyForWantOfAnother) {
    ApiManager::AccountChanges::Note("5-5", 0, true);
    const auto fetch = [this](int level) {
        auto answer = Answer::Wire(New<GetShowRoomDataReponse>({New<ShowRoomData>({.Level = level})}));
        answer.Headers = {{"Account-Changes", "4-4"}};
        Server.Script(ApiList::GetShowRoomData, {answer});
        Await(Store::GetShowRoomData(New<GetShowRoomDataRequest>({"alice"})));
        Await(Store::ReloadShowRoomData());
        return Store::ShowRoomData()->Level;
    };
    EXPECT_EQ(fetch(2), 2);
    EXPECT_EQ(fetch(3), 2);
}

TEST_F(StoreAccountTest, StartUpDataFillsTheCachesUntilTheReset) {
    const auto parts = New<GetOtherUserDataResponseData>();
    parts->GetProfileResponseData = New<GetProfileResponseData>();
    parts->GetProfileResponseData->Description = "Fast";
    const auto gift = New<MailData>({.reward = {RewardItem::Granted(RewardType::Currency, 1, 5)}});
    parts->GetMailPurchaseResponseData = New<GetMailResponseData>({{gift, New<MailData>()}});
    Server.Script(ApiList::GetOtherPlayerData, {Answer::Wire(parts)});
    Server.Script(ApiList::GetPVPSeasonInfo, {Answer::Wire(New<PVPSeasonInfo>({7}))});
    Await(Store::GetOtherPlayerData());
    Await(Store::GetPVPSeasonInfo(true));
    Await(Store::ClaimAllMail(New<UpdateMailRequestData>()));

    EXPECT_EQ(Store::ProfileDescription(), "Fast");
    EXPECT_EQ(Await(Store::GetMailBoxData()).Select(&MailData::wasClaimed), (List<bool>{true, false}));

    Store::ResetPlayerData();
    EXPECT_TRUE(Store::ProfileDescription().IsNull());
    EXPECT_TRUE(Store::MailDatas().IsNull());
    EXPECT_EQ(Store::GetPVPSeasonId(), 7);
}

TEST_F(StoreAccountTest, DecorationsAreChargedAndOwnedButNotQueuedOnline) {
    const auto buy = [&](ProfileDecorateType type, PriceType paidWith, int id) {
        Await(Store::BuyNewDecorateItem(New<BuyDecorateItemRequest>({type, paidWith, id})));
    };
    for (const int region : {2, 3, 4}) buy(ProfileDecorateType::Region, PriceType::Gold, region);
    EXPECT_EQ(Player->Gold, 900);

    buy(ProfileDecorateType::Avatar, PriceType::Ads, 6);  // It costs two.
    EXPECT_NE(Player->AvatarId, 6);
    buy(ProfileDecorateType::Avatar, PriceType::Ads, 6);
    EXPECT_EQ(Player->AvatarId, 6);
    EXPECT_TRUE(Player->OwnedAvatar.Contains(6));
    EXPECT_FALSE(LocalDatabaseManager::IsNeedUpdate());
}

TEST_F(StoreAccountTest, DecliningAllRequestsRemovesAndTellsEachPlayer) {
    const auto entry = [](String id, FriendStatus state) {
        return New<PlayerInfoLeaderboard>({.AccountID = id, .State = state});
    };
    Store::SetFriendResponseDataOverride(New<GetFriendResponseData>(
        {{entry("a", FriendStatus::Request), entry("b", FriendStatus::Accept), entry("c", FriendStatus::Request)}}));
    List<String> told;
    EventManager::SendNotificaton.Set(
        [&](NotificatonType type, String id) { told.Add(EnumName(type) + " " + id.Str()); });
    EventManager::UpdateAllFriendStatus += [&](List<FriendStatus>) { told.Add("all"); };
    Server.Script(ApiList::UpdateFriendState,
                  {Answer::Code(ReturnCode::OK, New<UpdateFriendStateResponseData>({.friendIds = {"a", "c"}}))});

    EXPECT_EQ(Await(Store::UpdateFriendState(New<UpdateFriendStateRequestData>({"DeclineAll"}))), ReturnCode::OK);
    EXPECT_EQ(told, (List<String>{"RemoveFriend a", "RemoveFriend c", "all"}));
    EXPECT_TRUE(Await(Store::GetFriends(FriendStatus::Request)).IsEmpty());
    EXPECT_EQ(Await(Store::GetFriendStatus("b")), FriendStatus::Accept);
}

}  // namespace
}  // namespace test
