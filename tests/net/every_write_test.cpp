// Every change that a player can cause, over connections that fail. Whatever is lost on the way, the device and the
// server end up with the same, the change is made once or not at all, and the player is told when it was not made.
//
// A new write needs one row: its name, and what its screen does at the tap. The player behind it is rich, and `Prepare`
// has given them something of everything.

#include "data/config/campaign_queries.h"
#include "data/config/game_flags.h"
#include "data/config/profile_queries.h"
#include "data/config/progression_queries.h"
#include "data/config/rank_queries.h"
#include "data/records/campaign/campaign_config.h"
#include "data/records/chests/battle_chest.h"
#include "data/records/rank/player_rank.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/economy/rewards.h"
#include "data/rules/player/quests.h"
#include "data/rules/race/race_rewards.h"
#include "data/rules/race/ranked_results.h"
#include "data/rules/showroom/income.h"
#include "data/rules/showroom/points.h"
#include "net/api/account_term.h"
#include "net/api/tapped_calls.h"
#include "net/http/web_request.h"
#include "net/offline/local_database.h"
#include "net/store/economy/battle_chests.h"
#include "net/store/economy/currency.h"
#include "net/store/economy/market.h"
#include "net/store/economy/won_chests.h"
#include "net/store/garage/customisation.h"
#include "net/store/garage/workshop.h"
#include "net/store/progress/campaign.h"
#include "net/store/progress/rank.h"
#include "net/store/social/emotes.h"
#include "net/store/social/friends.h"
#include "net/store/social/mail.h"
#include "net/store/social/showroom.h"
#include "standin/ladder.h"
#include "standin/mailbox.h"
#include "standin/market/trading.h"
#include "standin/relations.h"
#include "standin/showroom/showrooms.h"
#include "tests/net/support/agreement_test.h"

namespace net::DataManagerStatic {
namespace {

// Declared ahead because Write::Before takes a reference to the fixture, which is defined only
// after the types and helpers it uses.
class EveryWriteTest;

// One row of the table. Tap is a plain function pointer, so it can carry no captured state: what
// one tap leaves for a later one goes through the store or through the variables `offered` and
// `lastRace`.
struct Write {
    const char* Name;
    Task<bool> (*Tap)();      ///< Whether the change was made.
    bool IsByItself = false;  ///< Nobody has tapped, so nobody is told either.
    // Arranges what the tap needs, such as a day passing or a deal by another player. It runs
    // before the fault begins and may be null.
    void (*Before)(EveryWriteTest& test) = nullptr;
};

// Writes of one area, played in order on one account. A later row may build on an earlier one, so
// changing the order can break rows further down.
struct Domain {
    const char* Name;
    std::vector<Write> Writes;
};

// GoogleTest finds this overload by argument lookup and prints the name when a test fails, instead
// of the raw bytes of the struct.
void PrintTo(const Domain& domain, std::ostream* out) {
    *out << domain.Name;
}

// Brings calls with different reply types down to the one answer that Write::Tap gives. The call
// is taken by value so that it lives in the coroutine while it is suspended.
template <class T>
Task<bool> Done(ApiCall<T> call) {
    co_return IsResponseSuccess(co_await call);
}

String Car() {
    return CarDataEquip()->InstanceID;
}

/// One that nobody wears, of the equipped car.
Shared<AccessoryData> LoosePart(int index = 0) {
    // The filter runs anew at each call, so a part that was fitted or locked by an earlier row is
    // passed over. Index 1 gives a second part of the same kind, which fusing needs. There must be
    // enough matching parts, and the 40 chests opened in SetUp supply them.
    return AccessoryDataOwnerList().Where([](const auto& part) {
        return part->carDataEquipId.IsNullOrEmpty() && !part->isLocked && part->carDefaultId == CarDataEquip()->Id &&
               part->Quality == Quality::Common;
    })[index];
}

/// What the reward popup does.
void Collect(const List<Shared<RewardItem>>& rewards) {
    AddItemProcess(rewards, false, "test", "");
}

// Both currencies go through Collect, so income is added to the player the same way as any other
// reward.
void CollectIncome(const IncomeSlotData& income) {
    Collect(
        {RewardItem::Granted(RewardType::Currency, static_cast<int>(CurrencyId::ShowroomMoney),
                             static_cast<int>(income.ShowRoomMoney)),
         RewardItem::Granted(RewardType::Currency, static_cast<int>(CurrencyId::Gold), static_cast<int>(income.Gold))});
}

/// With the chests that are among them.
Task<bool> CollectIf(bool isClaimed, List<Shared<RewardItem>> rewards) {
    // A failed claim adds nothing. Otherwise the device would hold rewards that the server has not
    // granted, and the comparison after the write would fail.
    if (!isClaimed) co_return false;
    Collect(rewards);
    // Chests among the rewards take a second call to open, made only after the claim has
    // succeeded. One tap can therefore cause two writes.
    const auto chests = ChestsAmong(rewards);
    if (!chests.IsEmpty()) co_await OpenWonChests(chests);
    co_return true;
}

Task<bool> OpenOneChest(String id) {
    const auto price = New<Price>({.Gold = ConfigData::GetChestItemById(id)->Price});
    return Done(OpenChest(New<OpenChestRequestData>({.ChestAmount = 1, .ChestId = id}), price));
}

Task<bool> ClaimFreeGold() {
    const auto reply = co_await GetFreeGold();
    if (!IsResponseSuccess(reply, true)) co_return false;
    Collect(reply->data->rewardItems);
    co_return true;
}

// The due milestones are worked out before the claim, because afterwards they no longer count as
// due. The request names none in particular, and the rewards of all of them are added together.
Task<bool> ClaimQuestMilestones() {
    const auto due = Rules::DueMilestones(*co_await GetQuestData(), QuestType::DailyQuest);
    auto rewards = List<Shared<RewardItem>>::New();
    for (const auto& milestone : due) rewards.AddRange(milestone->Rewards);
    co_return co_await CollectIf(co_await OnClaimQuestMilestoneReward(New<ClaimQuestMilestoneRequest>()), rewards);
}

Task<bool> ClaimMailWithChest(int index) {
    const auto mail = (co_await GetMailBoxData())[index];
    const auto reply = co_await ClaimMail(New<ReadMailRequestData>({mail->mailObjectID, mail->mailType}));
    co_return co_await CollectIf(IsResponseSuccess(reply), mail->reward);
}

// Mails that were already claimed or carry no reward are skipped, so after ClaimMail has taken the
// first of the three from SetUp, the other two remain. Their rewards are gathered before the call
// and added only if it succeeds.
Task<bool> ClaimTheOtherMails() {
    const auto request = New<UpdateMailRequestData>({List<String>::New(), List<String>::New(), List<String>::New()});
    auto rewards = List<Shared<RewardItem>>::New();
    for (const auto& mail : MailDatas()) {
        if (mail->wasClaimed || mail->reward.IsEmpty()) continue;
        request->mailRewardIds.Add(mail->mailObjectID);
        rewards.AddRange(mail->reward);
    }
    co_return co_await CollectIf(IsResponseSuccess(co_await ClaimAllMail(request)), rewards);
}

// The list is made before the claim, which would empty it. It must hold at least one milestone,
// since the request takes its score from the first, and the 400 rank points from Prepare see to
// that.
Task<bool> ClaimRankMilestones() {
    const int season = GetPVPSeasonId();
    const auto due = Rules::DueRankMilestones(*PlayerData(), season);
    const auto reply =
        co_await ClaimPVPRankMilestoneMany(New<ClaimPVPRankMilestoneRequest>({season, due.First()->RankScore}));
    auto rewards = List<Shared<RewardItem>>::New();
    for (const auto& milestone : due) rewards.AddRange(milestone->Rewards);
    co_return co_await CollectIf(IsResponseSuccess(reply), rewards);
}

// The choices are template parameters because each instance must be a function without arguments
// to fit Write::Tap.
template <ProfileDecorateType type, PriceType paidWith, int id>
Task<bool> BuyDecoration() {
    return Done(BuyNewDecorateItem(New<BuyDecorateItemRequest>({type, paidWith, id})));
}

// The store's call does not change the selection on its own account here: the list from the reply
// is set only after a success, so a failed tap leaves the old emotes in place.
Task<bool> PutEmote(int id, int slot) {
    const auto reply = co_await EquipEmote(id, slot);
    if (IsResponseSuccess(reply)) SetEquippedEmotes(reply->data);
    co_return IsResponseSuccess(reply);
}

Task<bool> Befriend(String id, FriendStatus state) {
    co_return co_await UpdateFriendState(New<UpdateFriendStateRequestData>({id, state})) == ReturnCode::OK;
}

/// What was put up last.
Shared<AccessoryData> offered;

// The same request is built for offering, changing, taking back and claiming. The part's instance
// id is what ties those steps together.
Shared<MarketSellRequestData> OfferOf(const Shared<AccessoryData>& part) {
    return New<MarketSellRequestData>(
        {MarketItemType::Accessory, part->instanceId, New<Price>({.Gold = 100}), 0, New<Price>({.Gold = 90}), 12});
}

// The part is remembered before the call, so that the later rows of the market can name it. Those
// rows only make sense after a PutUp.
Task<bool> PutUp() {
    offered = LoosePart();
    return Done(SellItemToMarket(OfferOf(offered)));
}

Task<bool> TakeBack() {
    const auto listing = New<MarketSellData>({.AccessoryData = offered});
    return Done(OnUnListItemFromMarket(OfferOf(offered), listing));
}

template <class T>
Task<bool> HasCome(Task<Shared<T>> record) {
    co_return static_cast<bool>(co_await record);
}

// Without a reply there is no income to add. The amounts come from the reply and are not worked
// out on the device.
Task<bool> ClaimIncome(Task<Shared<ClaimShowRoomIncomeResponse>> call) {
    const auto claim = co_await call;
    if (claim) CollectIncome(*claim->IncomeClaimed);
    co_return static_cast<bool>(claim);
}

Task<bool> CollectAtBobs() {
    const auto [reply, code] = co_await ReceiveIncomeOtherShowRoom("Bob");
    if (reply) CollectIncome(*reply->ReveiceIncome);
    co_return static_cast<bool>(reply);
}

// What the results screen does.
Shared<UpdateRaceResultRequest> lastRace;

// The request is kept in lastRace because the ad after the race refers to that same report.
// ClaimRaceAd must therefore come after this.
Task<bool> ReportWin() {
    const auto race = New<RaceInfo>(
        {.RaceResultValue = 1, .RaceTime = 71.3f, .RaceDistance = 3.1f, .HasWonLevel = true, .NumberOfLaps = 2});
    lastRace = New<UpdateRaceResultRequest>({.RaceInfo = race, .Qualified = true});
    return Done(UpdateRaceResult(lastRace));
}

Task<bool> ReportRankedWin() {
    const auto race = New<RaceInfo>({.RaceResultValue = 1, .RaceTime = 80});
    const auto report = New<UpdateRaceResultRequestPvP>({.Qualified = true, .RaceInfo = race, .FinishPosition = 1});
    return Done(UpdateRaceResultPvP(report));
}

// The bonus is worked out from the rewards of the last race on the device, and only once the
// server has accepted the ad.
Task<bool> ClaimRaceAd() {
    const bool isDone = co_await Done(FinishedWatchAdsEndGame(lastRace));
    if (isDone) Collect(Rules::RaceAdBonus(LastRaceRewards()));
    co_return isDone;
}

// Collects the ids of claimed mails only, so it relies on the claiming rows before it. Unclaimed
// mails are never put into the request.
Task<bool> RemoveClaimedMails() {
    const auto request = New<UpdateMailRequestData>({List<String>::New(), List<String>::New(), List<String>::New()});
    for (const auto& mail : MailDatas()) {
        if (mail->wasClaimed) request->mailRewardIds.Add(mail->mailObjectID);
    }
    co_return co_await DeleteAllReadMail(request) == UniTaskWebRequest::StatusOk;
}

// With the first three the server may receive and carry out the write while the device does not
// hear of it. With NoServer the request arrives nowhere. NameOfPlay uses the values as indices, so
// the order here and there must match.
enum class Fault { OneReplyLost, SixSecondsSilent, AMinuteSilent, NoServer };

class FaultyLinkTest : public ServerAgreementTest {
protected:
    /// Whether the change was made. The link is whole again after six seconds.
    bool TapDuring(Fault fault, Task<bool> (*tap)()) {
        // The fault is in place before the tap starts, so the very first attempt meets it. A
        // stopped server differs from a lost reply in that nothing can have been done there.
        if (fault == Fault::OneReplyLost) Server.Fault = test::LocalServer::Loss::FirstReply;
        if (fault == Fault::SixSecondsSilent || fault == Fault::AMinuteSilent)
            Server.Fault = test::LocalServer::Loss::EveryReply;
        if (fault == Fault::NoServer) Server.Stop();
        const auto tapped = tap();
        // Time runs while the tap is pending, so its repeats fall into the fault as well. The
        // silent faults differ only here: 6 seconds or 60.
        RunSeconds(fault == Fault::AMinuteSilent ? 60 : 6);
        Server.Fault = test::LocalServer::Loss::None;
        if (fault == Fault::NoServer) Server.Start();
        // The link is restored before this wait. The tap may still need the server to answer one
        // of its repeats.
        const bool isDone = Await(tapped);
        RunSeconds(20);  // The game asks every twelve seconds at least whether the server is back.
        return isDone;
    }
};

// Runs one domain under one fault, on a fresh account for each pair. PassADay is made public
// because the Before functions of the table stand outside the class.
class EveryWriteTest : public FaultyLinkTest, public testing::WithParamInterface<std::tuple<Domain, Fault>> {
public:
    using ServerAgreementTest::PassADay;

    // A ranked result can only be reported for a match that the server knows, so the row that
    // reports one calls this first.
    void JoinRankedMatch() { Server.AddRankedMatch(OnlyAccountId(), 6); }

    /// Another player, called Bob, trades with the first. He may find nothing to buy.
    template <class Deal>
    void LetBob(Deal deal) {
        // A refusal is let through because the offer may not exist: under a long fault the earlier
        // row that puts it up can have failed. The tap that follows must then still leave both
        // sides equal.
        try {
            Server.Change("Bob", [&](auto& bob) { deal(Server->Store(), bob, OnlyAccountId()); });
        } catch (const standin::Refusal&) {
        }
    }

protected:
    // The order counts. The token creates the account on the server, which is then filled there,
    // and only after that does the login load it. The chests and the showroom need a logged-in
    // player and come last.
    void SetUp() override {
        ServerAgreementTest::SetUp();
        Await(ApiManager::GetAccessToken());
        const auto bob = standin::Account::Create("Bob", {});
        bob->Player->Gold = 10'000;
        bob->Player->Level = 7;
        Server->Store().Save(bob);
        Server->Store().Save(standin::Account::Create("Cleo", {}));
        // This request waits for an answer, so the rows of the Friends domain have something to
        // accept.
        standin::Relations::Ask(Server->Store(), "Bob", OnlyAccountId());
        // Three mails, each with a chest and some currency: one for ClaimMail and two left over
        // for ClaimMails.
        for (int mail = 0; mail < 3; ++mail) {
            standin::Mailbox::Send(Server->Store(), OnlyAccountId(),
                                   {.reward = {RewardItem::Granted(RewardType::Chest, 2001, 1),
                                               RewardItem::Granted(RewardType::Currency, 1, 5)}});
        }
        Server.Change(OnlyAccountId(), [&](auto& account) { standin::Ladder::Renew(Server->Store(), account); });
        Server.Change(OnlyAccountId(), [](auto& account) { Prepare(account); });
        LogInRich();
        OpenChests("2001", 40);
        ConfigData::Flags().IsInShowRoom = true;
        Await(GetShowRoomData(New<GetShowRoomDataRequest>({PlayerData()->AccountId})));
        RunSeconds(1);
        // Counts how often the player is told that a tap went unanswered. Play sets the count back
        // to 0 before each tap.
        ApiManager::OnTapUnanswered += [this](bool) { ++_notices; };
    }

    // Works on the server's account before the login and meets conditions of later rows: fragments
    // of car 101 to merge, experience for a level to claim, completed races for the campaign
    // reward, and rank points for the milestones.
    static void Prepare(standin::Account& account) {
        auto& player = *account.Player;
        player.ShowRoomMoney = 10'000;
        Rules::AddBlueprint(player, {101, 25});
        player.Level = 7;
        // The experience is looked up by the level just set, so the two lines must stay in this
        // order. It is the amount for one level up, which leaves a reward due.
        Rules::AddExp(player, ConfigData::GetLevelUpExpOfLevel(player.Level));
        const auto allStars = [](const auto&) { return New<MatchProcessData>({.TotalMissionComplete = 3}); };
        const auto races = ConfigData::GetMapConfig(0)->RaceConfig->RaceLevels;
        player.CampaignProcess = {New<MapProcessData>({.MatchProcessData = races.Select(allStars)})};
        player.PvPRankData = New<PVPRankData>({.RankScore = 400});
    }

    // Before runs while the link is whole. The notices and the server's list of writes are cleared
    // after it, so what is checked later belongs to the tap alone.
    bool Play(const Write& write, Fault fault) {
        if (write.Before) write.Before(*this);
        _notices = 0;
        Server.Writes.clear();
        return TapDuring(fault, write.Tap);
    }

    int _notices = 0;
};

// The rows of a domain lean on each other: an accessory is fitted before all are taken off, energy
// is used before it is bought, an emote is unlocked before it is equipped, and a car is displayed
// before its income is claimed. No domain can rely on another, as each runs on its own account.
const std::vector<Domain> Domains{
    {"Garage",
     {
         {"UpgradeCar", [] { return Done(UpgradeCar(New<UpgradeCarRequest>({Car(), 7, PriceType::Cash}))); }},
         {"EquipAccessory", [] { return Done(OnEquipCarAccessory(LoosePart()->instanceId, Car())); }},
         {"UnEquipAllAccessoryOnCar", [] { return Done(UnEquipCarAccessoriesOnCar(Car())); }},
         {"SellAccessories", [] { return Done(SellAccessories({LoosePart()->instanceId})); }},
         {"LockAccessory", [] { return Done(OnLockAccessory(LoosePart()->instanceId, true)); }},
         {"ConfirmAccessories",
          [] { return Done(ConfirmAccessoryDatas(New<ConfirmAccessoriesRequest>({{LoosePart()->instanceId}}))); }},
         {"BuyAccessoryGuide",
          [] { return Done(BuyAccessoryGuide(New<BuyAccessoryGuideRequest>({PriceType::Gold, 1015, Car()}))); }},
         {"FuseAccessory",
          [] {
              // Index 0 and index 1 of the same filter can never be the same part, so the part to
              // improve is not also its own material.
              return Done(
                  OnFuseAccessory(New<FuseAccessoryRequest>({LoosePart()->instanceId, {LoosePart(1)->instanceId}})));
          }},
         {"UpgradeWorkShop", [] { return Done(OnUpgradeWorkShop(New<UpgradeWorkShopRequest>({PriceType::Gold}))); }},
         {"BuyCarPack", [] { return Done(OnBuyCarPack(New<BuyCarPackRequest>({302, PriceType::Gold}))); }},
         {"ChangeCarSubName", [] { return Done(OnChangeCarSubName(New<ChangeCarSubNameRequest>({Car(), "Spare"}))); }},
         {"BuyCar", [] { return Done(OnBuyCar(New<BuyCarPackRequest>({102, PriceType::Cash}))); }},
         {"MergeCarFragment", [] { return Done(MergeCarFragment(101)); }},
         {"EquipCar", [] { return Done(EquipCar(CarDataOwnerList().First()->InstanceID)); }},
         {"LockCar", [] { return Done(OnLockCar(Car(), true)); }},
         {"SellCar", [] { return Done(SellCars(New<SellCarsRequest>({{CarDataOwnerList().Last()->InstanceID}}))); }},
     }},
    {"Paint",
     {
         {"BuyCarBodySurface",
          [] { return Done(OnBuyCarBodySurface(New<BuyCarBodySurfaceRequest>({10101, PriceType::Cash, Car()}))); }},
         {"BuyCarRimSurface",
          [] { return Done(OnBuyRimSurface(New<BuyCarRimSurfaceRequest>({10101, PriceType::Cash, Car()}))); }},
         {"BuyCarGlassSurface",
          [] { return Done(OnBuyGlassSurface(New<BuyCarGlassSurfaceRequest>({10102, PriceType::Cash, Car()}))); }},
         {"BuyDecal", [] { return Done(OnBuyDecal(New<BuyDecalRequest>({10101, PriceType::Cash, Car()}))); }},
         {"ChangeCarBodySurface", [] { return Done(OnEquipCarBodySurface(10100, Car())); }},
         {"ChangeCarRimSurface", [] { return Done(EquipRimSurface(New<ChangeCarRimSurfaceRequest>({Car(), 10100}))); }},
         {"ChangeCarGlassSurface",
          [] { return Done(OnEquipGlassSurface(New<ChangeCarGlassSurfaceRequest>({Car(), 10100}))); }},
         {"EquipDecal", [] { return Done(EquipDecal(New<EquipDecalRequest>({Car(), -1}))); }},
     }},
    {"Shop",
     {
         {"OpenChestForGold", [] { return OpenOneChest("2001"); }},
         {"OpenFreeChest",
          []() -> Task<bool> {
              // The mission for the free shop chest is advanced by the device in a call of its
              // own, and only after the chest has been opened.
              const bool isDone = co_await OpenOneChest("6");
              if (isDone) UpdateQuestResponseData({QuestKeyType::OpenChestFreeShop});
              co_return isDone;
          }},
         {"UpdateCash",
          []() -> Task<bool> {
              const auto reply = co_await UpdateCash(21);
              if (!IsResponseSuccess(reply, true)) co_return false;
              Collect({RewardItem::Granted(RewardType::Currency, static_cast<int>(CurrencyId::Cash),
                                           reply->data->cashReward)});
              co_return true;
          }},
         {"ConsumeEnergy", [] { return Done(ConsumeEnergy(New<ConsumeEnergyRequest>())); }, true},
         {"BuyEnergy", [] { return Done(BuyEnergy(New<BuyEnergyRequest>({PriceType::Ads}))); }},
         {"GetFreeGold", ClaimFreeGold},
         {"GetFreeGoldForAnAd", ClaimFreeGold},
         {"GetMoreCurrencyByAds",
          []() -> Task<bool> {
              // The 1000 granted below is written out and not read from the reply, so it must
              // match what the server adds. The 400 is just what the request carries.
              const auto request = New<GetMoreCurrencyRequestData>({CurrencyId::Cash, 400});
              if (!IsResponseSuccess(co_await UpdateMoreCurrencyByAds(request))) co_return false;
              Collect({RewardItem::Granted(RewardType::Currency, static_cast<int>(CurrencyId::Cash), 1000)});
              co_return true;
          }},
     }},
    {"BattleChests",
     {
         {"UpdateBattleChestProgress", [] { return Done(UpdateBattleChestProgress(0, 0)); }, true},
         {"UpdateBattleChestStatus",
          [] { return Done(UpdateBattleChestStatus(0, BattleChestState::InProgress, false)); }},
         {"ReportDrop", [] { return Done(UpdateBattleChestStatus(0, BattleChestState::InProgress, true)); }, true},
         {"OpenNowBattleChest", [] { return Done(OpenBattleChestAsync(0)); }},
     }},
    {"Progress",
     {
         {"ClaimDailyGift",
          []() -> Task<bool> {
              // The reply can be null after a fault. CollectIf then gets a null list, which it
              // does not touch because the claim counts as failed.
              const auto reply = co_await ClaimDailyGift();
              co_return co_await CollectIf(IsResponseSuccess(reply), reply ? reply->data->Rewards : nullptr);
          }},
         {"UpLevelAndClaimReward",
          []() -> Task<bool> {
              // What is due is worked out before the call, since the call raises the level and
              // leaves nothing due. The tabs are updated before the rewards are collected.
              const auto gain = Rules::LevelsDue(*PlayerData());
              const auto reply = co_await UpLevelAndClaimReward(false);
              co_await UpdateUnlockTabs();
              co_return co_await CollectIf(IsResponseSuccess(reply), gain.Rewards);
          }},
         {"UnlockTabAnim", [] { return Done(UnlockTabAnim(UnlockStatus().Keys().First())); }, true},
         {"UpdateUnlockTabs", [] { return Done(UpdateUnlockTabs()); }, true},
         {"FinishQuest", [] { return OnFinishQuest(New<FinishQuestRequest>({.QuestID = 1})); }},
         {"FinishQuestByAd",
          [] { return OnFinishQuest(New<FinishQuestRequest>({.QuestID = 4, .IsFinishBySkip = true})); }},
         {"ClaimQuestMilestone", ClaimQuestMilestones},
         {"ClaimCampaignReward",
          []() -> Task<bool> {
              const auto reply = co_await OnClaimCampaignReward(New<ClaimCampaignRewardRequestData>());
              co_return co_await CollectIf(IsResponseSuccess(reply), ConfigData::GetMapConfig(0)->RaceConfig->Rewards);
          }},
         {"ClaimPVPRankMilestoneRewardMany", ClaimRankMilestones},
     }},
    {"Races",
     {
         {"UpdateRaceResult", ReportWin, true},
         {"AdsRewardEndGame", ClaimRaceAd},
         {"UpdateRaceHistory", [] { return Done(UpdateRaceHistory("1_1", "win", "false")); }, true},
         {"UpdateRaceResultPvP", ReportRankedWin, true, [](EveryWriteTest& test) { test.JoinRankedMatch(); }},
     }},
    {"Tutorials",
     {
         {"SetDoneTutorialFirst", [] { return Done(SetDoneFirstTutorial(false, true)); }},
         {"SetCompleteMainMenuTutorial", [] { return Done(SetCompleteMenuTutorial(MenuTutorialType::Gara, 3, true)); }},
         {"CompleteGarageTutSection",
          []() -> Task<bool> {
              const bool isDone = co_await Done(OnCompleteGarageTutorialSection(2));
              if (isDone) RewardGarageTut(2);
              co_return isDone;
          }},
         {"SkipGarageTutorial", [] { return Done(OnSkipGarageTutorial()); }},
         {"SetAllSectionsCompleteMainMenuTutorial",
          [] { return Done(SetCompleteAllSectionMenuTutorial(MenuTutorialType::Gara, true)); }},
     }},
    {"Profile",
     {
         {"ChangeNickName", [] { return Done(ChangeNickName("Vera")); }},
         {"ChangeProfileDescription",
          []() -> Task<bool> { co_return co_await ChangeProfileDescriptionAsync("Fast") == ReturnCode::OK; }},
         {"BuyAvatar", BuyDecoration<ProfileDecorateType::Avatar, PriceType::Gold, 3>},
         {"BuyFrame", BuyDecoration<ProfileDecorateType::Border, PriceType::Gold, 1>},
         {"BuyAvatarForAnAd", BuyDecoration<ProfileDecorateType::Avatar, PriceType::Ads, 6>},
         {"BuyFlag", BuyDecoration<ProfileDecorateType::Region, PriceType::Gold, 2>},
         {"UnlockAvatarBasedOnCar", [] { return Done(UnlockAvatarsBasedOnNewCars()); }, true},
         {"UpdateTotalInGameSeconds", [] { return Done(UpdateProfileTotalInGameTime(300)); }, true},
         {"LinkDeviceToSocial",
          [] { return Done(LinkDeviceToSocial(New<LinkDeviceToSocialRequestData>({"player-1", 2}))); }},
         {"UnlockEmote", [] { return Done(UnlockEmote(New<BuyEmoteRequestData>({5, PriceType::Gold}))); }},
         {"EquipEmote", [] { return PutEmote(5, 1); }},
     }},
    {"Mail",
     {
         {"ClaimMail", [] { return ClaimMailWithChest(0); }},
         {"ClaimMails", ClaimTheOtherMails},
         {"ReadMail",
          []() -> Task<bool> {
              // The outcome is not looked at: reading a mail counts as done either way, and as
              // nobody tapped for it, no notice may appear.
              const auto mail = MailDatas().First();
              co_await ReadMail(New<ReadMailRequestData>({mail->mailObjectID, mail->mailType}));
              co_return true;
          },
          true},
         {"RemoveMails", RemoveClaimedMails},
     }},
    {"Friends",
     {
         {"AskForFriendship", [] { return Befriend("Cleo", FriendStatus::Pending); }},
         {"AcceptFriend", [] { return Befriend("Bob", FriendStatus::Accept); }},
         {"AcceptAll", [] { return Befriend("AcceptAll", FriendStatus::Accept); }},
         {"SendMessageChat", [] { return Done(SendMessageChatLayer()); }, true},
     }},
    {"Market",
     {
         {"SellItemToMarket", PutUp},
         {"ModifyListingItem", [] { return Done(ModifyListedItem(OfferOf(offered))); }, false,
          [](EveryWriteTest& test) { test.PassADay(); }},
         {"UnlistItemFromMarket", TakeBack},
         {"SellAgain", PutUp},
         {"ClaimCurrencyFromSoldItem", [] { return Done(OnClaimCurrencyFromSoldItem(OfferOf(offered))); }, false,
          [](EveryWriteTest& test) {
              // Bob's look at the market is noted before he buys, so that his purchase refers to
              // an offer he has seen.
              test.LetBob([](auto& store, auto& bob, const auto& player) {
                  standin::MarketBooks(store).NoteLook("Bob", MarketItemType::Accessory);
                  standin::Trading::Buy(store, bob, {MarketItemType::Accessory, player, 0});
              });
          }},
         {"BuyItemFromMarket",
          [] { return Done(BuyItemFromMarket(New<MarketBuyRequestData>({MarketItemType::Accessory, "Bob", 0}))); },
          false,
          [](EveryWriteTest& test) {
              // The roles are turned round: Bob offers a new part, and the player's look is noted
              // after the offer is up, so that it takes this offer in.
              test.LetBob([](auto& store, auto& bob, const auto& player) {
                  const auto part = bob.AddAccessory({.itemId = 10141});
                  standin::Trading::PutUp(store, bob, *OfferOf(part));
                  standin::MarketBooks(store).NoteLook(player, MarketItemType::Accessory);
              });
          }},
         {"BuyMoreSellSlot", [] { return Done(BuyMoreSellSlot()); }},
     }},
    {"ShowRoom",
     {
         {"SelectShowRoomSex",
          [] { return Done(SelectShowRoomSex(New<SelectShowRoomSexRequest>({SexType::Female}))); }},
         {"SaveShowRoomItemData",
          [] {
              // Slot 1 gets the equipped car. The rows that claim its income and clear the slot
              // again refer to this same slot.
              const auto item = New<ShowRoomItemData>({.Type = ShowRoomItemType::Car, .InstanceId = Car()});
              return Done(SaveShowRoomItemData(New<ShowRoomSlot>({.Id = 1, .Data = item})));
          }},
         {"ActiveShowRoomSlot", [] { return HasCome(ActiveShowRoomSlot(New<ActiveShowRoomSlotRequest>({{1, -1}}))); }},
         {"ClaimShowRoomIncome",
          [] { return ClaimIncome(ClaimShowRoomCoinIncome(New<ClaimShowRoomIncomeRequest>({{1}}))); }, false,
          [](EveryWriteTest& test) { test.PassADay(); }},
         {"ClaimShowRoomGoldIncome", [] { return ClaimIncome(ClaimShowRoomGoldIncome(-1)); }},
         {"UpgradeShowRoomLevel", [] { return Done(UpgradeShowRoomLevel()); }},
         {"UpgradeToTheLevelOfAFloor", [] { return Done(UpgradeShowRoomLevel()); }},
         {"UpgradeShowRoomFloor", [] { return Done(UpgradeShowRoomFloor()); }},
         {"ReceiveIncomeOtherShowRoom", CollectAtBobs, false,
          [](EveryWriteTest& test) {
              // Bob needs a car on display before income can be collected from him, so his first
              // slot is filled and its period begun directly on the server.
              test.LetBob([](auto&, auto& bob, const auto&) {
                  const auto slot = standin::ShowRooms::Of(bob)->ShowRoomCarSlots.First();
                  slot->Data = New<ShowRoomItemData>(
                      {.Type = ShowRoomItemType::Car, .InstanceId = bob.Player->CarDatas.First()->InstanceID});
                  Rules::BeginShowRoomPeriod(*slot, DateTime::UtcNow());
              });
          }},
         {"UnlockShowRoomSlot", [] { return Done(UnlockShowRoomSlot(New<UnlockSlotRequest>({4}))); }},
         {"OpenShowroomChest",
          [] {
              const auto request = New<OpenChestRequestData>({.ChestAmount = 1, .ChestId = "5003"});
              return Done(OpenShowroomChest(request));
          }},
         {"CancelShowRoomSlot", [] { return HasCome(CancelShowRoomSlot(New<CancelShowRoomSlotRequest>({{1}}))); }},
     }},
};

/// What the missions say of each write. The others do nothing for any mission.
const std::map<std::string_view, std::set<QuestKeyType>> MissionsThatCount{
    {"UpgradeCar", {QuestKeyType::UpgradeCar}},
    {"FuseAccessory", {QuestKeyType::UpgradeAccessory}},
    {"BuyCarBodySurface", {QuestKeyType::CarDecoration}},
    {"BuyCarRimSurface", {QuestKeyType::CarDecoration}},
    {"BuyCarGlassSurface", {QuestKeyType::CarDecoration}},
    {"BuyDecal", {QuestKeyType::CarDecoration}},
    {"ChangeCarBodySurface", {QuestKeyType::CarDecoration}},
    {"ChangeCarRimSurface", {QuestKeyType::CarDecoration}},
    {"ChangeCarGlassSurface", {QuestKeyType::CarDecoration}},
    {"EquipDecal", {QuestKeyType::CarDecoration}},
    {"OpenChestForGold", {QuestKeyType::OpenChest}},
    {"OpenFreeChest", {QuestKeyType::OpenChest, QuestKeyType::OpenChestFreeShop}},
    {"BuyEnergy", {QuestKeyType::BuyEnergy, QuestKeyType::WatchAdsReward}},
    {"GetFreeGoldForAnAd", {QuestKeyType::WatchAdsReward}},
    {"GetMoreCurrencyByAds", {QuestKeyType::WatchAdsReward}},
    {"OpenNowBattleChest", {QuestKeyType::OpenChest, QuestKeyType::OpenChestNonLinear}},
    {"FinishQuestByAd", {QuestKeyType::WatchAdsReward}},
    {"UpdateRaceResult", {QuestKeyType::FinishRace, QuestKeyType::WinNormalMode}},
    {"AdsRewardEndGame", {QuestKeyType::WatchAdsReward}},
    {"UpdateRaceResultPvP", {QuestKeyType::FinishRace, QuestKeyType::WinNormalMode}},
    {"BuyAvatarForAnAd", {QuestKeyType::WatchAdsReward}},
    // These bring chests.
    {"UpLevelAndClaimReward", {QuestKeyType::OpenChest}},
    {"ClaimCampaignReward", {QuestKeyType::OpenChest}},
    {"ClaimPVPRankMilestoneRewardMany", {QuestKeyType::OpenChest}},
    {"ClaimMail", {QuestKeyType::OpenChest}},
    {"ClaimMails", {QuestKeyType::OpenChest}},
    {"SendMessageChat", {QuestKeyType::SendMessageChat}},
    {"SellItemToMarket", {QuestKeyType::MarketTransaction}},
    {"SellAgain", {QuestKeyType::MarketTransaction}},
    {"BuyItemFromMarket", {QuestKeyType::MarketTransaction}},
    {"SaveShowRoomItemData", {QuestKeyType::CarDisplayShowroom}},
    {"OpenShowroomChest", {QuestKeyType::OpenChest}},
};

/// Of all missions of a kind together.
std::map<QuestKeyType, float> MissionProgress(const GetQuestsResponseData& quests) {
    // Adds up the progress of daily and weekly missions of the same kind: 1 in a daily and 2 in a
    // weekly one make 3. Claimed missions are left out, so a claim can lower a sum but not raise
    // it.
    std::map<QuestKeyType, float> progress;
    for (const auto type : {QuestType::DailyQuest, QuestType::WeeklyQuest}) {
        const auto& held = type == QuestType::DailyQuest ? quests.DailyQuestDatas : quests.WeeklyQuestDatas;
        for (const auto& quest : held)
            if (!quest->IsClaimed) progress[ConfigData::GetQuestKeyType(quest->ID, type)] += quest->CurrentProgress;
    }
    return progress;
}

std::set<QuestKeyType> Advanced(const std::map<QuestKeyType, float>& before,
                                const std::map<QuestKeyType, float>& after) {
    // Keeps the kinds whose sum has grown. A kind that was absent before counts from 0, and one
    // that fell or stayed level is not reported.
    std::set<QuestKeyType> advanced;
    for (const auto& [kind, progress] : after) {
        if (kind == QuestKeyType::Login) continue;  // Some writes are for the next day.
        if (progress > (before.contains(kind) ? before.at(kind) : 0)) advanced.insert(kind);
    }
    return advanced;
}

// After each write, device, server and saved file are compared, so a difference is pinned to the
// row that caused it and does not surface only at the end.
TEST_P(EveryWriteTest, EndsTheSameOnBothSides) {
    const auto& [domain, fault] = GetParam();
    for (const auto& write : domain.Writes) {
        SCOPED_TRACE(write.Name);
        // Taken before Play, so that the progress made by this one write can be told apart from
        // that of the rows before it.
        const auto missions = MissionProgress(*Await(GetQuestData()));
        const bool isDone = Play(write, fault);
        // A short fault has to be bridged by repeating the request, so the write must succeed.
        // After a minute or without a server it may succeed or fail, and the checks below hold for
        // both.
        if (fault == Fault::OneReplyLost || fault == Fault::SixSecondsSilent) EXPECT_TRUE(isDone);
        // A tap that failed must be announced exactly once. One that succeeded, or that nobody
        // made, must not be announced at all.
        EXPECT_EQ(_notices, isDone || write.IsByItself ? 0 : 1) << "The player has not been told what is true";

        // Sorting brings equal entries next to each other, so a, b, a becomes a, a, b and
        // adjacent_find meets the pair. An end result means that each write was carried out once
        // at most.
        std::ranges::sort(Server.Writes);
        EXPECT_EQ(std::ranges::adjacent_find(Server.Writes), Server.Writes.end()) << "Something was done twice";
        if (const auto own = ShowRoomData()) {  // The showroom's screens count these.
            // The points are worked out again on the device as those screens would do. Left at
            // their old values, they would differ from the server's without any write having gone
            // wrong.
            own->ShowRoomPoint->LevelPoint = Rules::ShowRoomLevelPoint(own->Level);
            own->ShowRoomPoint->CarPoint = Rules::ShowRoomCarPoint(own->ShowRoomCarSlots, CarDataOwnerList());
        }
        ExpectAgreement();
        // Missions are checked under this fault alone, where the write is sure to have been made.
        // The sets must be equal, so a mission that advances without being listed fails the test
        // as well.
        if (fault == Fault::OneReplyLost) {
            const auto named = MissionsThatCount.find(write.Name);
            EXPECT_EQ(Advanced(missions, MissionProgress(*Await(GetQuestData()))),
                      named == MissionsThatCount.end() ? std::set<QuestKeyType>() : named->second);
        }
        // What a start without the server would show.
        const auto saved = LocalDatabaseManager::Database().Disk->LoadTData<Shared<data::PlayerData>>(
            LocalDatabaseManager::DataFile::User);
        // Reads the player back from disk, so a change that exists only in memory is noticed
        // before the next row runs.
        EXPECT_EQ(Comparable(saved), Comparable(PlayerData()));
    }
    // Under the longer faults a race report is queued and logs this message, which has to be
    // expected or it would count against the test. One lost reply is made good without it.
    const bool isReportQueued = std::string_view(domain.Name) == "Races" && fault != Fault::OneReplyLost;
    if (isReportQueued) Errors.Expect("Lỗi cập nhật end game");
}

// Joins the domain and the fault, for example GarageNoServer. The array follows the order of
// Fault, so a new fault needs its name at the same place here.
std::string NameOfPlay(const testing::TestParamInfo<EveryWriteTest::ParamType>& info) {
    constexpr const char* Faults[]{"OneReplyLost", "SixSecondsSilent", "AMinuteSilent", "NoServer"};
    return std::string(std::get<0>(info.param).Name) + Faults[static_cast<int>(std::get<1>(info.param))];
}

// Combines 12 domains with 4 faults into 48 tests, each with its own account.
INSTANTIATE_TEST_SUITE_P(, EveryWriteTest,
                         testing::Combine(testing::ValuesIn(Domains),
                                          testing::Values(Fault::OneReplyLost, Fault::SixSecondsSilent,
                                                          Fault::AMinuteSilent, Fault::NoServer)),
                         NameOfPlay);

/// What a player does with a whole account. It ends the session, so each is by itself.
class AccountChangeTest : public FaultyLinkTest, public testing::WithParamInterface<Fault> {
protected:
    void SetUp() override {
        FaultyLinkTest::SetUp();
        LogIn();
    }

    /// After a long silence the account is still played, and the same tap again makes the change.
    bool ChangeDuring(Fault fault, Task<bool> (*tap)()) {
        // The first tap meets the fault. Only after a minute of silence is a second one made, this
        // time over a whole link, and its answer is the one returned.
        const bool isDone = TapDuring(fault, tap);
        if (fault != Fault::AMinuteSilent) return isDone;
        EXPECT_FALSE(isDone);
        // Giving up must not have cost the player the session: the old account is still loaded
        // when the second tap is made.
        EXPECT_TRUE(PlayerData());
        return Await(tap());
    }
};

// The choice counts only once the server has confirmed it. Without a server the first account must
// be the one that the next login loads.
TEST_P(AccountChangeTest, TheAccountThatTheServerHasAgreedToIsPlayed) {
    const auto first = PlayerData()->AccountId;
    Config::SetAccountID(first);
    // The second account is known to the server under the same device id, which the request sends
    // along with the choice.
    Server.AddAccount(Config::Current().DeviceId, "other");
    const bool isDone = ChangeDuring(GetParam(), [] {
        return Done(SelectAccount(New<SelectAccountRequestData>({"other", Config::Current().DeviceId})));
    });
    EXPECT_EQ(isDone, GetParam() != Fault::NoServer);
    // The new account is set before the old player's data is dropped and the login runs, so that
    // the login loads the account just agreed on.
    if (isDone) ApiManager::PlayAccount("other");
    ResetPlayerData();
    ResetValue();
    LogIn();
    EXPECT_EQ(PlayerData()->AccountId, isDone ? "other" : first);
}

TEST_P(AccountChangeTest, ADeletedAccountIsGoneOnBothSides) {
    // The id is taken before the call, because after a deletion there is no player left to ask.
    const auto id = OnlyAccountId();
    const bool isDone = ChangeDuring(GetParam(), [] { return Done(DeleteAccount()); });
    EXPECT_EQ(isDone, GetParam() != Fault::NoServer);
    // Both sides are tied to the same answer: either the player and the server's account are both
    // gone, or both are still there.
    EXPECT_EQ(!PlayerData(), isDone);
    EXPECT_EQ(!Server.Account(id), isDone);
}

INSTANTIATE_TEST_SUITE_P(, AccountChangeTest,
                         testing::Values(Fault::OneReplyLost, Fault::SixSecondsSilent, Fault::AMinuteSilent,
                                         Fault::NoServer));

/// Both names may have been taken, and only the first was free.
TEST_F(ServerAgreementTest, AChoiceInPlaceOfALostOneCostsTheSameOnBothSides) {
    LogInRich();
    // Every reply is lost, so the server may take the name Vera while the device hears nothing and
    // reports a failure.
    Server.Fault = test::LocalServer::Loss::EveryReply;
    EXPECT_FALSE(Await(ChangeNickName("Vera")));
    Server.Fault = test::LocalServer::Loss::None;
    RunSeconds(4);
    EXPECT_TRUE(Await(ChangeNickName("Nina")));
    ExpectAgreement();
    // Two changes are counted although the first looked like a failure to the player. Counting one
    // would treat the second name as free on the device, while the server had charged for it.
    EXPECT_EQ(PlayerData()->ChangeNameTimes, 2);
}

}  // namespace
}  // namespace net::DataManagerStatic
