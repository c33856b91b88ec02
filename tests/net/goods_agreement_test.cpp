// Whatever moves a player's goods moves them once, and alike on the device and on the stand-in server.

#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/config_store.h"
#include "data/config/profile_queries.h"
#include "data/config/progression_queries.h"
#include "data/config/shop_queries.h"
#include "data/records/quest/daily_gift.h"
#include "data/records/quest/quest_config.h"
#include "data/records/roots/car_config.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/economy/rewards.h"
#include "net/store/economy/currency.h"
#include "net/store/economy/won_chests.h"
#include "net/store/garage/customisation.h"
#include "net/store/social/emotes.h"
#include "net/store/social/mail.h"
#include "standin/mailbox.h"
#include "tests/net/support/agreement_test.h"

namespace net::DataManagerStatic {
namespace {

/// Each deal does what its screen would.
class Deals : public ServerAgreementTest {
public:
    // The reply to the purchase states how much cash it brought, and the deal hands exactly that
    // amount to Collect as a reward. Together they make up the 40 gold paid and 1600 cash gained
    // that the table expects.
    void CashPack() {
        Collect({RewardItem::Granted(RewardType::Currency, Cash, Accepted(UpdateCash(21))->cashReward)});
    }

    // Only the two purchases cost cash, 400 + 1000 = 1400 in the table. Equipping surface 10100
    // afterwards has to leave the balance alone.
    void RimsAndGlass() {
        Accepted(OnBuyRimSurface(New<BuyCarRimSurfaceRequest>({10101, PriceType::Cash, Car()})));
        Accepted(OnBuyGlassSurface(New<BuyCarGlassSurfaceRequest>({10102, PriceType::Cash, Car()})));
        Accepted(EquipRimSurface(New<ChangeCarRimSurfaceRequest>({Car(), 10100})));
        Accepted(OnEquipGlassSurface(New<ChangeCarGlassSurfaceRequest>({Car(), 10100})));
    }

    void Decorations() {
        using enum ProfileDecorateType;
        const auto buy = [&](ProfileDecorateType type, PriceType paidWith, int id) {
            Accepted(BuyNewDecorateItem(New<BuyDecorateItemRequest>({type, paidWith, id})));
        };
        buy(Avatar, PriceType::Gold, 3);
        buy(Border, PriceType::Gold, 1);
        // One ad is not enough for avatar 6. After the first round it is still not owned and the
        // avatar bought for gold, 3, stays on. The second ad makes it owned and puts it on.
        for (const bool isOwned : {false, true}) {
            buy(Avatar, PriceType::Ads, 6);
            EXPECT_EQ(PlayerData()->OwnedAvatar.Contains(6), isOwned);
            EXPECT_EQ(PlayerData()->AvatarId, isOwned ? 6 : 3);
        }
        // Buying an owned avatar again is accepted instead of refused, so the unchanged balance is
        // what shows that nothing was charged.
        const auto before = PlayerData()->Gold;
        buy(Avatar, PriceType::Gold, 3);  // It is owned.
        EXPECT_EQ(PlayerData()->Gold, before);
        for (const int region : {2, 3, 4}) buy(Region, PriceType::Gold, region);
        EXPECT_EQ(Await(ChangeProfileDescriptionAsync("Fast")), ReturnCode::OK);
    }

    void MergedCarSoldWithoutItsAccessory() {
        // The garage tutorial comes first because its reward supplies the accessory that First()
        // reads below.
        Accepted(OnCompleteGarageTutorialSection(1));
        RewardGarageTut(1);
        const auto part = AccessoryDataOwnerList().First();
        const auto merged = Accepted(MergeCarFragment(101))->CarData;
        Accepted(OnEquipCarAccessory(part->instanceId, merged->InstanceID));
        Accepted(ConfirmAccessoryDatas(New<ConfirmAccessoriesRequest>({{part->instanceId}})));
        Accepted(OnChangeCarSubName(New<ChangeCarSubNameRequest>({merged->InstanceID, "Spare"})));
        // Setting the price for the quality that the merge produced makes the proceeds a known 700
        // cash, which is the figure in the table.
        ConfigData::GetCarById(101)->CarPrices.Set(merged->Quality, New<Price>({.Cash = 700}));
        Accepted(SellCars(New<SellCarsRequest>({{merged->InstanceID}})));
        Accepted(OnLockCar(Car(), true));

        // SetUp gave 25 fragments of car 101, and 5 are left once the merge has taken its share.
        EXPECT_EQ(CarBlueprintOwned().First()->FragmentAmount, 5);
        EXPECT_EQ(AccessoryDataOwnerList(), List{part});
        // Selling the car must not take the accessory along. It stays in the list of owned parts,
        // and its link to the sold car is cleared so that another car can use it.
        EXPECT_EQ(part->carDataEquipId, "");
    }

    void GiftOfACarAndAnAccessory() {
        const auto part = New<AccessoryData>({.speed = 1, .Type = AccessoryType::Spoiler, .Quality = Quality::Rare});
        SetFirstGift(
            {RewardItem::Granted(RewardType::Car, 102, 1, {}, ConfigData::GetCarPackById(102)->CarData->Clone()),
             RewardItem::Granted(RewardType::Accessory, 0, 1, {}, {}, part)});
        // Car() reads whichever car is equipped at the moment, so the starter's id is kept before
        // EquipCar switches to the new car. The accessory then goes on the starter, not on the
        // gift.
        const auto starter = Car();
        Collect(Accepted(ClaimDailyGift())->Rewards);
        ASSERT_EQ(CarDataOwnerList().Count(), 2);
        ASSERT_EQ(AccessoryDataOwnerList().Count(), 1);

        // The server must know them by the ids that the device has.
        Accepted(EquipCar(CarDataOwnerList().Last()->InstanceID));
        Accepted(OnEquipCarAccessory(AccessoryDataOwnerList().First()->instanceId, starter));
        Accepted(UnEquipCarAccessoriesOnCar(starter));
    }

    void CollectionEntries() {
        // A price of 1 gold keeps the cost apart from the reward: the table expects -1 for the car
        // pack and +10 from its collection entry.
        ConfigData::GetCarPackById(102)->Price = New<Price>({.Gold = 1});
        Accepted(OnBuyCarPack(New<BuyCarPackRequest>({102, PriceType::Gold})));
        EXPECT_TRUE(Await(ClaimNotifyCarCollectionAsync({101})));
        const auto rewards = Await(ClaimCollectionCarRewardAllRaritiesAsync(102)).second;
        EXPECT_FALSE(rewards.IsEmpty());
        Collect(rewards);
        // The rewards of car 102 were claimed just above, so claiming everything that is left must
        // give an empty list, not the same rewards again.
        EXPECT_TRUE(Await(ClaimAllCollectionCarRewardsAsync()).second.IsEmpty());
    }

    void LevelUp() {
        // The rewards have to be worked out before the level-up is claimed, because LevelsDue
        // looks at the player as it stands and would no longer find this level due.
        const auto gain = Rules::LevelsDue(*PlayerData());
        Accepted(UpLevelAndClaimReward(false));
        Collect(gain.Rewards);
        EXPECT_EQ(CurrentLevel(), 2);

        // The level's energy came on top of a full bar, and a race takes only its own cost from that.
        Accepted(ConsumeEnergy(New<ConsumeEnergyRequest>()));
        EXPECT_EQ(EnergyData()->Amount, 30 + 5 - ConfigData::GetRaceLevel(0, 0)->EnergyConsumed);
    }

    void GiftOfChests() {
        SetFirstGift(
            {RewardItem::Granted(RewardType::Chest, 2001, 2), RewardItem::Granted(RewardType::Chest, 1001, 1)});
        Collect(Accepted(ClaimDailyGift())->Rewards);
        EXPECT_EQ(Accepted(OpenWonChests({{"2001", 2}, {"1001", 1}}))->ChestReward.Count(), 3);
        // The same request fails the second time, because the first one used up all three won
        // chests (2 + 1). A repeat must not draw new contents.
        EXPECT_FALSE(Await(OpenWonChests({{"2001", 2}, {"1001", 1}}))->IsSuccess());
        EXPECT_TRUE(OwedChestId().IsNullOrEmpty());
        EXPECT_EQ(CarDataOwnerList().Count(), 2);
    }

    void EmoteForGold() {
        const auto request = New<BuyEmoteRequestData>({5, PriceType::Gold});
        Accepted(UnlockEmote(request));
        // Unlike a decoration, an emote that is already owned is refused. The table therefore
        // expects the 40 gold to be charged once.
        EXPECT_FALSE(Await(UnlockEmote(request))->IsSuccess());
        EXPECT_TRUE(GetOwnedEmotes().Contains(5));
        EXPECT_EQ(Accepted(GetUserEmoteData(AccountID()))->ownedEmoteIDs, GetOwnedEmotes());
    }

    void CashForAnAd() {
        // The request names 400, yet the deal counts 1000 cash on both sides, so the amount in the
        // request does not decide what the player gets.
        Accepted(UpdateMoreCurrencyByAds(New<GetMoreCurrencyRequestData>({CurrencyId::Cash, 400})));
        Collect({RewardItem::Granted(RewardType::Currency, Cash, 1000)});
        EXPECT_EQ(MoreCurrencyCashTrigger()->Amount, 1);
        EXPECT_EQ(MoreCurrencyGoldTrigger()->Amount, 0);
    }

    void WeeklyMilestones() {
        constexpr int weekly = static_cast<int>(QuestType::WeeklyQuest);
        const auto milestones = ConfigData::GetMilestoneConfig(QuestType::WeeklyQuest);
        // With both milestones at a score of 20, the one finished quest makes both due together. A
        // single claim for index 0 then covers the two, worth 20 + 40 gold, and a second claim
        // finds nothing and returns false.
        milestones[0]->Score = milestones[1]->Score = 20;
        EXPECT_TRUE(Await(OnFinishQuest(New<FinishQuestRequest>({4, weekly, true}))));
        for (const bool isDue : {true, false})
            EXPECT_EQ(Await(OnClaimQuestMilestoneReward(New<ClaimQuestMilestoneRequest>({0, weekly}))), isDue);
        for (const int reached : {0, 1}) Collect(milestones[reached]->Rewards);
    }

protected:
    /// With fragments for a car, and a level-up that is due.
    void SetUp() override {
        ServerAgreementTest::SetUp();
        // Asking for a token first gives the server an account for OnlyAccountId to find. The
        // fragments and experience are added before the login, so the device receives them with
        // the rest of the player's data.
        Await(ApiManager::GetAccessToken());
        Server.Change(OnlyAccountId(), [](auto& account) {
            Rules::AddBlueprint(*account.Player, {101, 25});
            Rules::AddExp(*account.Player, ConfigData::GetLevelUpExpOfLevel(1));
        });
        LogInRich();
    }

private:
    static constexpr int Cash = static_cast<int>(CurrencyId::Cash);

    static String Car() { return CarDataEquip()->InstanceID; }

    // Puts the same rewards in the first entry of both the online and the offline calendar, so a
    // deal gives the same goods whichever connection it runs with.
    static void SetFirstGift(const List<Shared<RewardItem>>& rewards) {
        const auto gifts = ConfigData::GetConfigData()->DailyGiftConfig;
        for (const auto& calendar : {gifts->Rewards, gifts->OfflineRewards}) calendar.First()->Rewards = rewards;
    }
};

struct Deal {
    const char* Name;
    void (Deals::*Run)();
    int Gold;  ///< The change of each balance.
    int Cash;
};

// GoogleTest finds this by argument lookup and prints the deal's name in its messages, where it
// would otherwise dump the bytes of the struct.
void PrintTo(const Deal& deal, std::ostream* out) {
    *out << deal.Name;
}

// Builds the label and the member pointer from one word, so a row cannot run one deal under the
// name of another.
#define DEAL(name, gold, cash)          \
    Deal {                              \
        #name, &Deals::name, gold, cash \
    }

// These deals also run offline, where the device has to reach the same balances without an answer
// from the server. Sums are left written out to show their parts, such as -1 + 10 for a car pack
// and its collection reward.
constexpr Deal DealsWithATwin[]{
    DEAL(CashPack, -40, 1600),
    DEAL(RimsAndGlass, 0, -400 - 1000),
    DEAL(Decorations, -50 - 80 - 100, 0),
    DEAL(MergedCarSoldWithoutItsAccessory, 0, 700),
    DEAL(GiftOfACarAndAnAccessory, 0, 0),
    DEAL(CollectionEntries, -1 + 10, 0),
    DEAL(LevelUp, 12, 300),
};

// These are left out of the offline runs, since their steps expect successful answers from the
// server.
constexpr Deal DealsThatNeedTheServer[]{
    DEAL(GiftOfChests, 0, 0),
    DEAL(EmoteForGold, -40, 0),
    DEAL(CashForAnAd, 0, 1000),
    DEAL(WeeklyMilestones, 20 + 40, 0),
};

#undef DEAL

// The order matters: NameOfDeal uses the value as an index into its array of names, so a new entry
// needs a name at the same position.
enum class Connection { Online, LosingRequests, LosingReplies, Offline };

class DealTest : public Deals, public testing::WithParamInterface<std::tuple<Deal, Connection>> {};

// Test names must be unique within a suite and free of punctuation, so the two parts are simply
// joined, as in LevelUpLosingReplies.
std::string NameOfDeal(const testing::TestParamInfo<DealTest::ParamType>& info) {
    const auto& [deal, connection] = info.param;
    constexpr const char* Names[]{"Online", "LosingRequests", "LosingReplies", "Offline"};
    return fmt::format("{}{}", deal.Name, Names[static_cast<int>(connection)]);
}

using enum Connection;
// Seven deals with four connections make 28 tests.
INSTANTIATE_TEST_SUITE_P(WithATwin, DealTest,
                         testing::Combine(testing::ValuesIn(DealsWithATwin),
                                          testing::Values(Online, LosingRequests, LosingReplies, Offline)),
                         NameOfDeal);
INSTANTIATE_TEST_SUITE_P(NeedsTheServer, DealTest,
                         testing::Combine(testing::ValuesIn(DealsThatNeedTheServer),
                                          testing::Values(Online, LosingRequests, LosingReplies)),
                         NameOfDeal);

// Runs one deal under one connection. SetUp has already logged in by then, so the fault hits the
// deal's own traffic. A lost request must still take effect, and a lost reply must not make a
// retry count twice, since the server may already have acted.
TEST_P(DealTest, CountsOnceOnBothSides) {
    const auto& [deal, connection] = GetParam();
    SetOnline(connection != Offline);
    if (connection == LosingRequests) Server.Fault = test::LocalServer::Loss::FirstRequest;
    if (connection == LosingReplies) Server.Fault = test::LocalServer::Loss::FirstReply;
    (this->*deal.Run)();
    // LogInRich starts the player with 100,000 of each currency, so subtracting that leaves the
    // change made by the deal.
    EXPECT_EQ(CurrentGold() - 100'000, deal.Gold);
    EXPECT_EQ(CurrentCash() - 100'000, deal.Cash);

    ExpectAgreementOnceOnline();
}

TEST_F(ServerAgreementTest, ChestsWonOfflineStayOwedUntilAServerOpensThem) {
    LogIn();
    SetOnline(false);
    for (const auto& gift : ConfigData::GetConfigData()->DailyGiftConfig->OfflineRewards)
        gift->Rewards = {RewardItem::Granted(RewardType::Chest, 2001, 1)};
    Collect(Accepted(ClaimDailyGift())->Rewards);
    // Opening needs the server and fails offline, but the failure must not use up the chest. It
    // has to survive the restart below as well.
    EXPECT_FALSE(IsResponseSuccess(Await(OpenWonChests({{"2001", 1}}))));

    RestartGame();
    SetOnline(true);
    // The online calendar gets the same chest, so the server can grant for that day what the
    // device has already claimed offline.
    for (const auto& gift : ConfigData::GetConfigData()->DailyGiftConfig->Rewards)
        gift->Rewards = {RewardItem::Granted(RewardType::Chest, 2001, 1)};
    LogIn();
    EXPECT_EQ(OwedChestId(), "2001");
    // The bought chest has the same id as the owed one. It must cost its 30 gold, leaving 70 of
    // 100, and must not use up the owed chest, which is opened next.
    OpenChests("2001", 1);  // Another one, from the shop, has its price all the same.
    EXPECT_EQ(CurrentGold(), 100 - 30);
    EXPECT_EQ(Accepted(OpenOwedChests())->ChestReward.Count(), 1);
    EXPECT_TRUE(OwedChestId().IsNullOrEmpty());
    EXPECT_FALSE(Await(OpenOwedChests()));
    ExpectAgreement();
}

/// The player has left for the home screen, which looks for owed chests, while the results still ask for theirs.
TEST_F(ServerAgreementTest, AWonChestGivesItsContentsOnceToTwoScreensThatAsk) {
    LogIn();
    Server.Change(OnlyAccountId(), [](auto& account) { account.WonChests.GetOrAdd("2001") += 1; });
    // Both calls start before either is awaited, so they overlap. Only the first must succeed; the
    // second is awaited merely to let it finish, as its outcome may differ.
    const auto results = OpenWonChests({{"2001", 1}});
    const auto home = OpenOwedChests();
    EXPECT_TRUE(IsResponseSuccess(Await(results)));
    Await(home);
    EXPECT_TRUE(OwedChestId().IsNullOrEmpty());
    ExpectAgreement();
}

TEST_F(ServerAgreementTest, AStagesChestHoldsWhatTheServerHasDrawnAlthoughNoReplyCame) {
    const auto chest = ConfigData::GetMapConfig(0)->RaceConfig->RaceLevels[2]->ChestReward;
    const String id = std::to_string(chest->ItemId);
    for (const bool isKilled : {false, true}) {
        LogIn();
        Server.Change(OnlyAccountId(), [&](auto& account) { account.WonChests.GetOrAdd(id) += 1; });
        // Only replies to opening a chest are lost. The server has drawn the contents by then,
        // while the device knows no more than that the call failed.
        Server.LoseRepliesOf = ApiList::OpenChest;
        EXPECT_FALSE(Await(OpenWonChests({{id, 1}})));
        Server.LoseRepliesOf.clear();

        SetOnline(false);
        if (isKilled) {
            RestartGame();
            LogIn();
        }
        EXPECT_EQ(OwedChestId(), id);
        EXPECT_FALSE(Await(OpenOwedChests())) << "The device has drawn for itself";
        SetOnline(true);
        // The two rounds fetch the player's data by different routes: one after a restart, the
        // other in a game that kept running. Either way the chest must end up opened and no longer
        // owed.
        Await(isKilled ? GetPlayerDataAndOverride() : GetPlayerDataAsync());
        Await(OpenOwedChests());
        EXPECT_TRUE(OwedChestId().IsNullOrEmpty());
        ExpectAgreement();
    }
}

TEST_F(ServerAgreementTest, ChestsOfAClaimOpenAfterTheGameWasKilledBeforeItsAnswer) {
    Await(ApiManager::GetAccessToken());
    for (int mail = 0; mail < 2; ++mail) {
        standin::Mailbox::Send(Server->Store(), OnlyAccountId(),
                               {.reward = {RewardItem::Granted(RewardType::Chest, 2101, 1)}});
    }
    LogIn();
    const auto mails = Await(GetMailBoxData());
    const auto claim = [&](int index) {
        return ClaimMail(New<ReadMailRequestData>({mails[index]->mailObjectID, mails[index]->mailType}));
    };
    Server.Fault = test::LocalServer::Loss::EveryReply;
    // This claim is not awaited, since no reply will come. The second that follows gives the
    // request time to reach the server, whereas claim(1) is made offline and never gets there.
    claim(0);
    RunSeconds(1);
    SetOnline(false);
    EXPECT_FALSE(Await(claim(1)));
    Server.Fault = test::LocalServer::Loss::None;
    const auto partsBefore = AccessoryDataOwnerList().Count();

    RestartGame();
    LogIn();
    EXPECT_EQ(OwedChestId(), "2101");
    EXPECT_EQ(Accepted(OpenOwedChests())->ChestReward.Count(), 1) << "Only one of the claims has arrived";
    EXPECT_GT(AccessoryDataOwnerList().Count(), partsBefore);
    EXPECT_TRUE(OwedChestId().IsNullOrEmpty());
    ExpectAgreement();
}

TEST_F(ServerAgreementTest, AGiftThatTheServerRefusesLaterIsTakenBack) {
    // Each row changes the account behind the device's back, so that the gift claimed offline is
    // one the server will not grant: either the day is already marked as claimed, or registration
    // lies nine days ahead.
    const std::pair<const char*, void (*)(standin::Account&)> rows[]{
        {"another device has had it",
         [](auto& account) { account.Player->DailyGiftRewardDay.Add(ConfigData::GetTotalDay()); }},
        {"the server lacks the day",
         [](auto& account) { account.Profile->RegisteredDate = DateTime::UtcNow().AddDays(9); }},
    };
    // Cash and gold are added up because the gift of the day may be in either currency.
    const auto money = [] { return CurrentCash() + CurrentGold(); };
    LogIn();
    for (const auto& [name, change] : rows) {
        SCOPED_TRACE(name);
        SetOnline(false);
        Server.Change(OnlyAccountId(), change);
        const int before = money();
        Collect(Accepted(ClaimDailyGift())->Rewards);
        EXPECT_GT(money(), before);
        SetOnline(true);
        // The claim made offline is sent and refused during these 30 seconds, after which the
        // balance must be back where it was.
        RunSeconds(30);
        EXPECT_EQ(money(), before);
        ExpectAgreement();
        // The next row needs a day whose gift the device has not claimed yet.
        PassADay();
    }
}

TEST_F(ServerAgreementTest, GiftsOfSeveralDaysOfflineAllArrive) {
    // Stretches a frame to 86,400 seconds while RunFrames runs, then restores the old length so
    // that later waits keep their normal pace.
    const auto passADay = [&] {
        const double frame = std::exchange(FrameSeconds, 24 * 60 * 60);
        RunFrames();
        FrameSeconds = frame;
    };
    LogIn();
    SetOnline(false);
    for (int day = 0; day < 2; ++day) {
        Collect(Accepted(ClaimDailyGift())->Rewards);
        EXPECT_FALSE(Await(ClaimDailyGift())->IsSuccess());
        passADay();
    }

    SetOnline(true);
    Collect(Accepted(ClaimDailyGift())->Rewards);
    // Two days claimed offline and one online make three. The balances must hold all three gifts,
    // 500 cash and 15 gold on top of the starting 2000 and 100.
    EXPECT_EQ(PlayerData()->DailyGiftRewardDay.Count(), 3);
    EXPECT_EQ(CurrentCash(), 2000 + 500);
    EXPECT_EQ(CurrentGold(), 100 + 15);
    EXPECT_EQ(Progress(*OnServer()->Player), Progress(*PlayerData()));
}

}  // namespace
}  // namespace net::DataManagerStatic
