#include <functional>

#include "net/api/accessory_calls.h"
#include "net/api/account_calls.h"
#include "net/api/car_calls.h"
#include "net/api/chest_calls.h"
#include "net/api/collection_calls.h"
#include "net/api/currency_calls.h"
#include "net/api/customisation_calls.h"
#include "net/api/developer_calls.h"
#include "net/api/emote_calls.h"
#include "net/api/event_calls.h"
#include "net/api/mail_calls.h"
#include "net/api/market_calls.h"
#include "net/api/profile_calls.h"
#include "net/api/quest_calls.h"
#include "net/api/race_calls.h"
#include "net/api/rank_calls.h"
#include "net/api/session.h"
#include "net/api/showroom_calls.h"
#include "net/api/social_calls.h"
#include "net/api/startup_calls.h"
#include "net/api/telemetry_calls.h"
#include "net/api/tutorial_calls.h"
#include "net/offline/local_account.h"
#include "net/offline/local_database.h"
#include "tests/net/support/api_test.h"

namespace net::ApiManager {
namespace {

struct ExpectedSend {
    std::string Verb;
    std::string ContentType;
    testing::Matcher<std::string> Body;
};

ExpectedSend AsJson(testing::Matcher<std::string> body) {
    return {"POST", "application/json; charset=utf-8", body};
}
const ExpectedSend ByGet{"GET", "", ""};
const ExpectedSend AsNull = AsJson("null");
const ExpectedSend AsRecord = AsJson(testing::StartsWith("{\""));
const ExpectedSend AsWire{"POST", "application/octet-stream", testing::Not("")};

/// The requests that a server sees which always answers with that status: "s" for the first send or the same again,
/// "t" for a token request, "g" for a GET and "p" for an empty POST.
struct ExpectedRetry {
    std::string_view After401;
    std::string_view After500;
};
constexpr ExpectedRetry UsualRetry{"sts", "ss"};
constexpr ExpectedRetry NoRetry{"s", "s"};
constexpr ExpectedRetry PlainRetry{"ss", "ss"};
/// Unless refused, it may have been carried out.
constexpr ExpectedRetry UntilAnswered{"sts", "ssssss"};
constexpr ExpectedRetry PlainThenGet{"ssg", "ssg"};
constexpr ExpectedRetry RetryThenGet{"stsg", "ssg"};
constexpr ExpectedRetry RetryAsPost{"stp", "sp"};
constexpr ExpectedRetry RetryAsGet{"stg", "sg"};

constexpr bool SentOffline = true;

struct EndpointRow {
    std::function<Task<>()> Start;
    std::string Target;
    ExpectedSend Send;
    ExpectedRetry Retry = UsualRetry;
    bool IsSentOffline = false;
};

/// Calls the endpoint with a new request record.
template <class Result, class Request>
std::function<Task<>()> Blank(Result (*endpoint)(Shared<Request>)) {
    return [=] { return endpoint(New<Request>()); };
}

std::vector<EndpointRow> EveryEndpoint() {
    return {
        {Blank(GetVersion), "api/data/GetVersion", AsRecord, NoRetry},
        {[] { return GetMetaFileCollection(MakeVersionRequest(), {}); }, "api/data/GetMetaFileCollection", AsRecord,
         PlainRetry, SentOffline},
        {[] { return GetBattleDataByte(MakeVersionRequest(), {}); }, "api/data/GetBattleData", AsRecord, PlainRetry,
         SentOffline},
        {[] { return GetShareDataByte(MakeVersionRequest(), {}); }, "api/data/GetSharedData", AsRecord, PlainRetry,
         SentOffline},
        {[] { return GetConfigInfo(New<GetConfigInfoRequestData>(), ServerUrl()); }, "api/Config/GetConfigInfo", AsWire,
         PlainThenGet, SentOffline},
        {Blank(GetPlayerData), "api/Account/GetPlayerData", AsRecord, RetryThenGet},
        {GetOtherPlayerData, "api/account/GetOtherPlayerData", ByGet},

        {[] { return SelectAccount(New<SelectAccountRequestData>(), "another's"); }, "api/account/SelectAccount",
         AsWire, UntilAnswered},
        {DeleteAccount, "api/Account/DeleteAccount", AsNull, UntilAnswered},
        {GetAccounts, "api/account/GetAccounts", AsWire},
        {Blank(LinkDeviceToSocial), "api/account/LinkDeviceToSocial", AsRecord, UntilAnswered},
        {UpdateLastTimeLogin, "api/account/UpdateLastTimeLogin", AsWire},
        {Blank(GetDeviceId), "api/Account/GetDeviceId", AsWire},

        {Blank(LogLoadingStep), "api/log/LogLoadingStep", AsRecord, PlainRetry},
        {Blank(LogMatchProcess), "api/log/LogMatchProgress", AsRecord},
        {Blank(LogTutStep), "api/log/LogTutStep", AsRecord, PlainRetry},
        {Blank(UpdateAdsCounter), "api/log/LogAdC", AsRecord},

        {GetProfileResponse, "api/account/GetProfile", ByGet},
        {[] { return ChangeProfileDescription("Hi"); }, "api/account/ChangeProfileDescription",
         AsJson(R"({"newDescription":"Hi"})")},
        {Blank(ChangeNickName), "api/Account/ChangeNickName", AsRecord, UntilAnswered, SentOffline},
        {Blank(BuyDecorateItem), "api/account/BuyNewDecorateItem", AsRecord},
        {UnlockAvatarBasedOnNewCars, "api/account/UnlockAvatarBasedOnCars", AsNull, UntilAnswered},
        {[] { return UpdateProfileTotalInGameTime(90); }, "api/Account/UpdateTotalInGameSeconds",
         AsJson(R"({"Seconds":90})"), UntilAnswered},
        {[] { return UpLevelAndClaimReward(true); }, "api/account/UpLevelAndClaimReward",
         AsJson(testing::StartsWith(R"({"IsX2Reward":true,"ClaimedAt":1)")), NoRetry},
        {GetCurrentExpFromServer, "api/account/GetCurrentExp", ByGet},

        {[] { return SetDoneTutorialFirst(true); }, "api/account/SetDoneTutorialFirst",
         AsJson(R"({"TutIndex":1,"SkipTutorial":true})")},
        {[] { return SetCompleteMenuTutorial(MenuTutorialType::PvP, 2); }, "api/account/SetCompleteMainMenuTutorial",
         AsJson(R"({"Type":5,"Section":2})")},
        {[] { return SetCompleteAllSectionMenuTutorial(MenuTutorialType::PvP); },
         "api/account/SetAllSectionsCompleteMainMenuTutorial", AsJson(R"({"Type":5,"Section":0})")},
        {IgnoreMenuTutorial, "api/Account/IgnoreAllTutorialMainMenu", AsNull},
        {OnSkipGarageTutorial, "api/Account/SkipGarageTutorial", ByGet},
        {[] { return CompleteGarageTutSection(3); }, "api/Account/CompleteGarageTutSection",
         AsJson(R"({"Section":3})")},
        {GetUnlockStatus, "api/account/GetUnlockState", ByGet},
        {UpdateUnlockTabs, "api/account/UpdateUnlockTabs", AsNull},
        {[] { return UnlockTabAnim("Shop"); }, "api/account/UnlockTabAnim", AsJson(R"("Shop")")},

        {[] { return EquipEmote(12, 3); }, "api/account/EquipEmote?emoteID=12&slotIndex=3", AsJson("null"),
         UntilAnswered},
        {[] { return EquipListEmotes({4, 7}); }, "api/account/EquipListEmotes", AsJson("[4,7]"), UntilAnswered},
        {Blank(UnlockEmote), "api/account/UnlockEmote", AsRecord, UntilAnswered},
        {[] { return UnlockListEmotes({4, 7}); }, "api/account/UnlockListEmotes", AsJson("[4,7]"), UntilAnswered},
        {[] { return GetUserEmoteData("a-1&"); }, "api/account/GetUserEmoteData?userID=a-1%26", ByGet},

        {Blank(EquipAccessory), "api/Accessory/EquipAccessory", AsRecord},
        {Blank(UnEquipAllAccessoryOnCar), "api/Accessory/UnEquipAllAccessoryOnCar", AsRecord},
        {Blank(EquipAccessories), "api/Accessory/EquipAccessories", AsRecord},
        {Blank(SellAccessories), "api/Accessory/SellAccessories", AsRecord},
        {Blank(LockAccessory), "api/Accessory/LockAccessory", AsRecord},
        {Blank(ConfirmAccessoryData), "api/Accessory/ConfirmAccessories", AsRecord},
        {RemoveAllAccessory, "api/Accessory/RemoveAllAccessory", AsNull, NoRetry},
        {Blank(BuyAccessoryGuide), "api/Accessory/BuyAccessoryGuide", AsRecord},
        {Blank(OnFuseAccessory), "api/WorkShop/FuseAccessory", AsRecord, UntilAnswered},
        {Blank(OnUpgradeWorkShop), "api/WorkShop/UpgradeWorkShop", AsRecord},
        {Blank(OnSchematicAccessory), "api/WorkShop/SchematicAccessory", AsRecord, UntilAnswered, SentOffline},

        {Blank(OnBuyCarPack), "api/Car/BuyCarPack", AsRecord},
        {Blank(OnBuyCar), "api/Car/BuyCar", AsRecord, UntilAnswered},
        {Blank(MergeCarFragment), "api/Account/MergeCarFragment", AsRecord},
        {Blank(SellCars), "api/Car/SellCar", AsRecord},
        {Blank(LockCar), "api/Car/LockCar", AsRecord},
        {Blank(UpgradeCar), "api/Car/UpgradeCar", AsRecord},
        {Blank(EquipCar), "api/Car/EquipCar", AsRecord},
        {Blank(ChangeCarSubName), "api/Car/ChangeCarSubName", AsRecord},
        {[] { return GetCarBlueprint(New<GetBlueprintRequestData>({.BlueprintUnlock = {{12, 3}}})); },
         "api/account/GetBlueprint", AsJson(R"({"BlueprintUnlock":{"12":3}})")},
        {GetRandomCarBlueprint, "api/account/ImportBlueprint", AsNull},

        {Blank(BuyCarBodySurface), "api/Car/BuyCarBodySurface", AsRecord},
        {Blank(OnBuyRimSurface), "api/Car/BuyCarRimSurface", AsRecord},
        {Blank(OnBuyGlassSurface), "api/Car/BuyCarGlassSurface", AsRecord},
        {Blank(BuyCarDecal), "api/Car/BuyDecal", AsRecord},
        {Blank(ChangeCarBodySurface), "api/Car/ChangeCarBodySurface", AsRecord},
        {Blank(EquipRimSurface), "api/Car/ChangeCarRimSurface", AsRecord},
        {Blank(EquipGlassSurface), "api/Car/ChangeCarGlassSurface", AsRecord},
        {Blank(EquipDecal), "api/Car/EquipDecal", AsRecord},
        {RemoveAllBodyKit, "api/Car/RemoveAllBodyKit", AsNull, NoRetry},

        {GetMailBoxData, "api/mailbox/GetMails", ByGet},
        {Blank(ClaimMail), "api/mailbox/ClaimMail", AsRecord, UntilAnswered},
        {Blank(ClaimAllMail), "api/mailbox/ClaimMails", AsRecord, UntilAnswered},
        {Blank(ReadMail), "api/mailbox/ReadMail", AsRecord, UntilAnswered},
        {Blank(DeleteAllReadMail), "api/mailbox/RemoveMails", AsRecord, UntilAnswered},

        {GetFriend, "api/friend/GetFriend", ByGet},
        {Blank(UpdateFriendState), "api/friend/UpdateFriendState", AsRecord, UntilAnswered},
        {[] { return SearchAccount("a b#"); }, "api/account/SearchAccount?inputSearch=a%20b%23", ByGet},
        {Blank(GetPlayerDataByAccountId), "api/Multiplay/GetPlayerDataByAccountId", AsRecord},
        {Blank(GetOtherProfile), "api/account/GetOtherProfile", AsRecord},
        {Blank(GetCarDataOtherPlayer), "api/Multiplay/GetCarDataOtherPlayer", AsRecord},
        {SendMessageChatLayer, "api/chat/SendMessageChat", AsNull, UntilAnswered},

        {Blank(GetShowRoomData), "api/ShowRoom/GetShowRoomData", AsRecord},
        {Blank(GetShowRoomCharacterData), "api/ShowRoom/GetShowRoomCharacterData", AsRecord},
        {GetShowRoomVisitorDatas, "api/ShowRoom/GetShowRoomVisitors", ByGet},
        {GetShowRoomRanks, "api/ShowRoomRank/GetShowRoomRanks", ByGet},
        {GetFriendShowRoomData, "api/Account/GetFriendShowRoomData", ByGet, RetryAsPost},
        {Blank(SelectShowRoomSex), "api/ShowRoom/SelectShowRoomSex", AsRecord, UntilAnswered},
        {Blank(ActiveShowRoomSlot), "api/ShowRoom/ActiveShowRoomSlot", AsRecord, UntilAnswered},
        {Blank(CancelShowRoomSlot), "api/ShowRoom/CancelShowRoomSlot", AsRecord, UntilAnswered},
        {Blank(UnlockShowRoomSlot), "api/ShowRoom/UnlockShowRoomSlot", AsRecord, UntilAnswered},
        {Blank(SaveShowRoomItemData), "api/ShowRoom/SaveShowRoomItemData", AsRecord, UntilAnswered},
        {UpgradeShowRoomFloor, "api/ShowRoom/UpgradeShowRoomFloor", ByGet, UntilAnswered},
        {UpgradeShowRoomLevel, "api/ShowRoom/UpgradeShowRoomLevel", ByGet, UntilAnswered},
        {ClearShowRoomData, "api/ShowRoom/ClearShowRoomData", AsNull, RetryAsGet},
        {GetShowroomIncome, "api/ShowRoom/GetShowRoomIncome", ByGet},
        {Blank(ClaimShowRoomCoinIncome), "api/ShowRoom/ClaimShowRoomIncome", AsRecord, UntilAnswered},
        {[] { return ClaimShowRoomGoldIncome(7); }, "api/ShowRoom/ClaimShowRoomGoldIncome", AsJson("7"), UntilAnswered},
        {FastClaimShowRoomIncome, "api/ShowRoom/FastClaimShowRoomItemData", ByGet, UntilAnswered},
        {[] { return ReceiveIncomeOtherShowRoom("id"); }, "api/ShowRoom/ReceiveIncomeOtherShowRoom", AsJson(R"("id")"),
         UntilAnswered},

        {GetCollectionDataByteArray, "api/collection/GetCollectionData", ByGet},
        {Blank(ClaimCollectionCarRewardByRarity), "api/Collection/ClaimCollectionCarRewardByRarity", AsRecord},
        {[] { return ClaimCollectionCarRewardAllRarities(7); }, "api/Collection/ClaimCollectionCarRewardAllRarities",
         AsJson(R"({"Value":7})")},
        {ClaimAllCollectionCarRewards, "api/Collection/ClaimAllCollectionCarRewards", ByGet},
        {Blank(ClaimCollectionAccessoryRewardByRarity), "api/Collection/ClaimCollectionAccessoryRewardByRarity",
         AsRecord},
        {[] { return ClaimCollectionAccessoryRewardAllRarities({4, 7}); },
         "api/Collection/ClaimCollectionAccessoryRewardAllRarities", AsJson(R"({"Value":[4,7]})")},
        {ClaimAllRewardCollectionAccessory, "api/Collection/ClaimAllRewardCollectionAccessory", ByGet},
        {[] { return ClaimNotifyCarCollection({4, 7}); }, "api/Collection/ClaimNotifyCarCollection",
         AsJson(R"({"Value":[4,7]})")},
        {[] { return ClaimNotifyAccessoryCollection({4, 7}); }, "api/Collection/ClaimNotifyAccessoryCollection",
         AsJson(R"({"Value":[4,7]})")},

        {Blank(UploadFileData), "api/data/UploadFileData", AsRecord, PlainRetry, SentOffline},
        {Blank(GetFileConfigData), "api/data/GetFileConfigData", AsRecord},
        {Blank(GetLogBMData), "api/data/GetLogBMData", AsRecord},
        {UnlockAllCar, "api/Account/UnlockAllCar", AsNull},
        {GetAllCar, "api/Account/GetAllCar", AsNull},
        {GetAllCarLocalConfig, "api/Account/GetAllCarLocalConfig", AsWire},
        {UpMaxLevelAllCar, "api/Account/UpMaxLevelAllCar", AsNull},
        {GetCarBodySurfaceAll, "api/Car/GetCarBodySurfaceAll", AsNull, NoRetry},
        {GetDecalAll, "api/Car/GetDecalAll", AsNull, NoRetry},
        {[] { return AddCarAccessories(12); }, "api/Accessory/AddCarAccessoryAll", AsJson("12"), NoRetry},
        {AddAccessoryAll, "api/Accessory/AddAccessoryAll", AsNull, NoRetry},
        {AddBodyKitAll, "api/Car/BuyBodyKitAll", AsNull, NoRetry},
        {GetCashAndGold, "api/Account/GetCashAndGold", AsNull},
        {UnlockAllMap, "api/Account/UnlockAllMap", AsNull},
        {Blank(UnlockMapSelected), "api/Account/UnlockSelectedMap", AsWire, UsualRetry, SentOffline},
        {[] { return SetDayPlay(0); }, "api/Account/SetDayPlay", AsJson("0")},
        {[] { return SetAccountLevel(12); }, "api/Account/SetAccountLevel", AsJson("12")},
        {UnlockAccessToMarket, "api/market/UnlockAccessToMarket", AsNull},
        {[] { return SetAutoFriend(FriendStatus::Accept, 3); }, "api/friend/SetFriend?friendStatus=Accept&value=3",
         ByGet},
        {[] { return FinishAllQuest(1); }, "api/Quest/FinishAllQuest", AsJson("1")},
        {[] { return UpdatePVPLeaderBoardScore(1500); }, "api/PVPRank/UpdatePVPLeaderBoardScore", AsJson("1500")},
        {RestartAllPVPSeason, "api/PVPRank/RestartAllPVPSeason", AsNull},
        {OnSpawnFullLockedBattleChests, "api/Account/SpawnFullLockedBattleChests", AsNull},

        {GetQuestDatas, "api/Quest/GetQuestsData", ByGet},
        {GetEvents, "api/event/GetEvents", ByGet},
        {Blank(UpdateEventLastShow), "api/event/UpdateEventLastShow", AsRecord},
        {[] { return UpdateManyEventLastShow({New<UpdateEventLastShowRequestData>({7, 1, EventType::CarEvent})}); },
         "api/event/UpdateManyEventLastShow", AsJson(R"([{"ID":7,"SubID":1,"EventType":5}])")},
        {Blank(OnFinishQuest), "api/Quest/FinishQuest", AsRecord, UntilAnswered},
        {Blank(OnClaimDailyQuestProgressReward), "api/Quest/ClaimQuestMilestone", AsRecord, UntilAnswered},

        {Blank(UpdateRaceResult), "api/account/BUpdateRaceResult", AsWire},
        {Blank(UpdateRaceResultPvP), "api/account/UpdateRaceResultPvP", AsWire},
        {Blank(FinishedWatchAdsEndGame), "api/account/BAdsRewardEndGame", AsWire},
        {[] { return UpdateRaceHistory("A&B", "Win", "a=b"); },
         "api/account/UpdateRaceHistory?raceLevelName=A%26B&result=Win&updatedLastRaceResult=a%3Db", AsJson("null"),
         UntilAnswered},
        {Blank(OnClaimCampaignReward), "api/Campaign/ClaimCampaignReward", AsRecord, UntilAnswered},
        {Blank(GetRaceResult), "api/account/GetRaceResult", AsRecord},

        {GetPVPSeasonInfo, "api/PVPRank/GetPVPSeasonInfo", ByGet},
        {Blank(GetPVPLeaderBoard), "api/PVPRank/GetPVPLeaderBoard", AsRecord},
        {Blank(ClaimPVPRankMilestoneReward), "api/PVPRank/ClaimPVPRankMilestoneReward", AsRecord, UntilAnswered},
        {Blank(ClaimPVPRankMilestoneRewardMany), "api/PVPRank/ClaimPVPRankMilestoneRewardMany", AsRecord,
         UntilAnswered},
        {Blank(ClaimRankMilestone), "api/Rank/ClaimRankMilestone", AsRecord, UntilAnswered, SentOffline},
        {Blank(GetLeaderBoardData), "api/LeaderBoard/GetLeaderBoard", AsRecord},

        {Blank(OpenChest), "api/Account/OpenChest", AsWire, UntilAnswered},
        {Blank(OpenMultipleChests), "api/Account/OpenMultipleChests", AsRecord, UntilAnswered},
        {ResetChestSilver, "api/Account/ResetChestSilve", AsNull},
        {GetChestDatas, "api/Account/GetCarChest", ByGet},
        {Blank(OpenShowroomChest), "api/Account/OpenShowroomChest", AsRecord, UntilAnswered},
        {Blank(UpdateBattleChestProgress), "api/Account/UpdateBattleChestProgress", AsRecord, UntilAnswered},
        {[] { return UpdateBattleChestStatus(2, BattleChestState::Locked, true); },
         "api/Account/UpdateBattleChestStatus",
         AsJson(R"({"SlotIndex":2,"UpdateState":4,"BecomeSubUser":false,"HasPlayedAnim":true})"), UntilAnswered},
        {[] { return OpenBattleChest(2); }, "api/Account/OpenNowBattleChest", AsJson(R"({"SlotIndex":2})"),
         UntilAnswered},

        {Blank(ConsumeEnergy), "api/Account/ConsumeEnergy", AsRecord},
        {Blank(BuyEnergy), "api/Account/BuyEnergy", AsRecord},
        {GetFreeGold, "api/Account/GetFreeGold", AsNull, UntilAnswered},
        {[] { return ClaimDailyGift(3); }, "api/Account/ClaimDailyGift", AsRecord, UntilAnswered},
        {GetDailyGiftData, "api/Account/GetDailyGiftData", ByGet},
        {[] { return UpdateCash(3); }, "api/pay/UpdateCash", AsJson(R"({"cashID":3,"isOffline":false})")},
        {GetRoutineTriggerAll, "api/routineTrigger/GetRoutineTriggerAll", ByGet},
        {Blank(GetMoreCurrencyByAds), "api/moreCurrency/GetMoreCurrencyByAds", AsRecord, UntilAnswered},

        {Blank(GetMarketSellData), "api/market/GetMarketSellData", AsWire},
        {GetMarketBuyHistory, "api/market/GetBuyHistory", ByGet},
        {GetMarketSellHistory, "api/market/GetSellHistory", ByGet},
        {GetMarketLiveHistory, "api/market/GetMarketLiveHistory", ByGet},
        {GetMySellData, "api/market/GetMySellData", ByGet},
        {Blank(SellItemToMarket), "api/market/SellItemToMarket", AsWire, UntilAnswered},
        {Blank(ModifyListedItem), "api/market/ModifyListingItem", AsWire, UntilAnswered},
        {Blank(UnlistItemFromMarket), "api/market/UnlistItemFromMarket", AsWire, UntilAnswered},
        {Blank(ClaimCurrencyFromSoldItem), "api/market/ClaimCurrentcyFromSoldItem", AsWire, UntilAnswered},
        {Blank(BuyItemFromMarket), "api/market/BuyItemFromMarket", AsWire, UntilAnswered},
        {BuyMoreSellSlot, "api/market/BuyMoreSellSlot", AsNull, UntilAnswered},
    };
}

char LetterFor(const test::ReceivedRequest& request, const EndpointRow& row, const test::ReceivedRequest& first) {
    const auto is = [&](const ExpectedSend& send) {
        return request.Verb == send.Verb && request.ContentType == send.ContentType && send.Body.Matches(request.Body);
    };
    if (request.Target == "api/Token/GetToken") return 't';
    if (request.Target != row.Target || request.Authorization.empty()) return '?';
    if (is(row.Send) && request.Body == first.Body) return 's';
    return is(ByGet) ? 'g' : is(AsNull) ? 'p' : '?';
}

class EndpointsTest : public test::ApiTest {
protected:
    std::string SendsOf(const EndpointRow& row) {
        LocalDatabaseManager::Database().Queue->Discard();  // Or what the last twin queued would go first.
        const auto call = row.Start();
        EXPECT_TRUE(RunUntil([&] { return call.IsDone(); }));
        EXPECT_NO_THROW(call.Result());

        std::string letters;
        const auto requests = Server.TakeRequests();
        for (const auto& request : requests) letters += LetterFor(request, row, requests.front());
        return letters;
    }
};

TEST_F(EndpointsTest, EachHasItsRouteVerbBodyAndRetry) {
    FrameSeconds = 0.1;
    LocalDatabaseManager::LoadUserData();
    Await(GetAccessToken());
    Server.TakeRequests();

    for (const auto& row : EveryEndpoint()) {
        SCOPED_TRACE(row.Target);
        Server.SetDefault(test::Answer::Http(401));
        EXPECT_EQ(SendsOf(row), row.Retry.After401);
        Server.SetDefault(test::Answer::Http(500));
        EXPECT_EQ(SendsOf(row), row.Retry.After500);

        SetOnline(false);
        EXPECT_EQ(SendsOf(row), row.IsSentOffline ? row.Retry.After500 : "");
        SetOnline(true);
    }
    // From the twins, which get the blank requests too.
    EXPECT_EQ(Errors.Expect("Lỗi cập nhật end game , lưu vào local!"), 4);
}

}  // namespace
}  // namespace net::ApiManager
