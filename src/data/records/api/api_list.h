/*
 * Names the server's endpoints as compile-time text, so that callers pass a constant instead of
 * typing a path. The paths begin with "api/" and have no leading slash, so the base address must
 * end in one. The constants are plain views of string literals and say nothing about the request
 * or reply record, nor the HTTP method. Nine constants end differently from their path, so never
 * derive one from the other. One small function at the end builds an identifier, not a route.
 */
#pragma once

#include <string>
#include <string_view>

/// The game server's routes, which follow its base address directly. Their letter case and spelling are the server's.
namespace data::ApiList {

using Route = std::string_view;

// Token
inline constexpr Route CheckConnectToServer = "api/Token/CheckConnectToServer";
// A Route is a view of a literal, so it stays valid for the whole run and may be copied freely. It
// does not convert to std::string implicitly; construct or append one when joining it to the base
// address.
inline constexpr Route TestConnection = "api/Token/TestConnection";
inline constexpr Route GetAccessToken = "api/Token/GetAccessToken";
// A different endpoint from GetAccessToken. All the constants share one type, so the compiler
// accepts either where the other was meant.
inline constexpr Route GetToken = "api/Token/GetToken";

// Account
inline constexpr Route BanNickName = "api/Account/BanNickName";
inline constexpr Route GetPlayerData = "api/Account/GetPlayerData";
// The path has "account" in lower case, while GetPlayerData above has "Account". Code that groups
// or compares routes by prefix must allow for both forms.
inline constexpr Route GetOtherPlayerData = "api/account/GetOtherPlayerData";
inline constexpr Route DeleteAccount = "api/Account/DeleteAccount";
// One word apart from DeleteAccount, and both compile in the same places, so check which of the
// two a caller names.
inline constexpr Route DeleteAllAccount = "api/Account/DeleteAllAccount";
inline constexpr Route GetCashAndGold = "api/Account/GetCashAndGold";
inline constexpr Route UnlockAllMap = "api/Account/UnlockAllMap";
// The record UnlockSelectedMapRequest shares this name; it has a map index and a match index,
// where UnlockAllMap above names no selection.
inline constexpr Route UnlockSelectedMap = "api/Account/UnlockSelectedMap";
inline constexpr Route DeleteOneFieldAccount = "api/Account/DeleteOneFieldAccount";
inline constexpr Route UnlockAllCar = "api/Account/UnlockAllCar";
inline constexpr Route UpMaxLevelAllCar = "api/Account/UpMaxLevelAllCar";
inline constexpr Route GetAllCar = "api/Account/GetAllCar";
// GetAllCar is a prefix of this path, so a route must be matched by its whole text. A "starts
// with" test for GetAllCar would also accept this one.
inline constexpr Route GetAllCarLocalConfig = "api/Account/GetAllCarLocalConfig";
inline constexpr Route MergeCarFragment = "api/Account/MergeCarFragment";
inline constexpr Route GetFreeGold = "api/Account/GetFreeGold";
inline constexpr Route GetDeviceId = "api/Account/GetDeviceId";
inline constexpr Route SetDayPlay = "api/Account/SetDayPlay";
inline constexpr Route SetAccountLevel = "api/Account/SetAccountLevel";
inline constexpr Route IgnoreAllTutorialMainMenu = "api/Account/IgnoreAllTutorialMainMenu";
inline constexpr Route SkipGarageTutorial = "api/Account/SkipGarageTutorial";
inline constexpr Route CompleteGarageTutorial = "api/Account/CompleteGarageTutorial";
// Shortens "Tutorial" to "Tut", unlike CompleteGarageTutorial above. That one names the whole
// tutorial, this one a single section, as in CompleteGarageTutSectionRequestData with its section
// number.
inline constexpr Route CompleteGarageTutSection = "api/Account/CompleteGarageTutSection";
inline constexpr Route CompleteWorkShopFuseTutorial = "api/Account/CompleteWorkShopFuseTutorial";
inline constexpr Route ChangeNickName = "api/Account/ChangeNickName";
inline constexpr Route UpdateTotalInGameSeconds = "api/Account/UpdateTotalInGameSeconds";
inline constexpr Route ClaimDailyGift = "api/Account/ClaimDailyGift";
inline constexpr Route GetDailyGiftData = "api/Account/GetDailyGiftData";
inline constexpr Route OpenChest = "api/Account/OpenChest";
// A separate endpoint from OpenChest, one leading letter apart. The letter belongs to the path as
// well, so it can't be dropped from the text.
inline constexpr Route DOpenChest = "api/Account/DOpenChest";
inline constexpr Route OpenMultipleChests = "api/Account/OpenMultipleChests";
// The constant and the path differ: GetChestDatas calls "GetCarChest". Search for both when
// tracing this call between client and server.
inline constexpr Route GetChestDatas = "api/Account/GetCarChest";
inline constexpr Route AddChest = "api/Account/AddChest";
inline constexpr Route UpdateChest = "api/Account/UpdateChest";
inline constexpr Route DeleteChest = "api/Account/DeleteChest";
// The path ends in "Silve", and the constant keeps the same form. Completing the word in the text
// would address another route.
inline constexpr Route ResetChestSilve = "api/Account/ResetChestSilve";
inline constexpr Route ResetChestAds = "api/Account/ResetChestAds";
// Written "Showroom" with a small r in an account route, whereas the showroom group further down
// has "ShowRoom" in its prefix.
inline constexpr Route OpenShowroomChest = "api/Account/OpenShowroomChest";
inline constexpr Route UpdateBattleChestStatus = "api/Account/UpdateBattleChestStatus";
inline constexpr Route UpdateBattleChestProgress = "api/Account/UpdateBattleChestProgress";
inline constexpr Route OpenNowBattleChest = "api/Account/OpenNowBattleChest";
inline constexpr Route SpawnFullLockedBattleChests = "api/Account/SpawnFullLockedBattleChests";
inline constexpr Route GetPlayerBattleChestProgress = "api/Account/GetPlayerBattleChestProgress";
inline constexpr Route ConsumeEnergy = "api/Account/ConsumeEnergy";
inline constexpr Route BuyEnergy = "api/Account/BuyEnergy";
// From here to UnlockTabAnim the account paths are written with a lower-case "account". The group
// has two blocks of one form and the other, so put a new route in the form its server path has,
// not that of its neighbour.
inline constexpr Route GetProfile = "api/account/GetProfile";
inline constexpr Route GetOtherProfile = "api/account/GetOtherProfile";
inline constexpr Route SearchAccount = "api/account/SearchAccount";
inline constexpr Route BuyNewDecorateItem = "api/account/BuyNewDecorateItem";
inline constexpr Route ChangeProfileDescription = "api/account/ChangeProfileDescription";
// The path ends in "Cars", the constant in "Car".
inline constexpr Route UnlockAvatarBasedOnCar = "api/account/UnlockAvatarBasedOnCars";
inline constexpr Route LinkDeviceToSocial = "api/account/LinkDeviceToSocial";
inline constexpr Route GetAccounts = "api/account/GetAccounts";
inline constexpr Route SelectAccount = "api/account/SelectAccount";
inline constexpr Route LevelUpReward = "api/account/LevelUpReward";
inline constexpr Route UpLevelAndClaimReward = "api/account/UpLevelAndClaimReward";
inline constexpr Route GetCurrentExp = "api/account/GetCurrentExp";
inline constexpr Route GetInventoryData = "api/account/GetInventoryData";
// The constant speaks of a random blueprint, but the path is "ImportBlueprint". GetBlueprint below
// is a different call whose name and path agree.
inline constexpr Route GetRandomBlueprint = "api/account/ImportBlueprint";
inline constexpr Route GetBlueprint = "api/account/GetBlueprint";
inline constexpr Route GetRaceResult = "api/account/GetRaceResult";
inline constexpr Route UpdateRaceHistory = "api/account/UpdateRaceHistory";
inline constexpr Route UpdateRaceResult = "api/account/UpdateRaceResult";
// Stands beside UpdateRaceResult as its own endpoint; the leading B is part of the path.
// BAdsRewardEndGame and AdsRewardEndGame form the same kind of pair.
inline constexpr Route BUpdateRaceResult = "api/account/BUpdateRaceResult";
inline constexpr Route AdsRewardEndGame = "api/account/AdsRewardEndGame";
inline constexpr Route BAdsRewardEndGame = "api/account/BAdsRewardEndGame";
// Spelled "PvP" here, but "PVP" in the routes of the PvP rank group. A case-sensitive search for
// one misses the other.
inline constexpr Route UpdateRaceResultPvP = "api/account/UpdateRaceResultPvP";
// Belongs to the account prefix, although the other mail routes are under "api/mailbox/".
inline constexpr Route DeleteAllMail = "api/account/DeleteAllMail";
inline constexpr Route UnlockEmote = "api/account/UnlockEmote";
// The plural form puts "List" in the middle of the name; EquipListEmotes does the same beside
// EquipEmote.
inline constexpr Route UnlockListEmotes = "api/account/UnlockListEmotes";
inline constexpr Route EquipEmote = "api/account/EquipEmote";
inline constexpr Route EquipListEmotes = "api/account/EquipListEmotes";
inline constexpr Route GetUserEmoteData = "api/account/GetUserEmoteData";
inline constexpr Route SetDoneTutorialFirst = "api/account/SetDoneTutorialFirst";
inline constexpr Route SetDoneTutorialSecond = "api/account/SetDoneTutorialSecond";
inline constexpr Route SetCompleteMainMenuTutorial = "api/account/SetCompleteMainMenuTutorial";
inline constexpr Route SetAllSectionsCompleteMainMenuTutorial = "api/account/SetAllSectionsCompleteMainMenuTutorial";
inline constexpr Route UpdateLastTimeLogin = "api/account/UpdateLastTimeLogin";
// The path says "State" where the constant says "Status".
inline constexpr Route GetUnlockStatus = "api/account/GetUnlockState";
inline constexpr Route UpdateUnlockTabs = "api/account/UpdateUnlockTabs";
inline constexpr Route UnlockTabAnim = "api/account/UnlockTabAnim";
// The paths return to the capital "Account" from here to the end of the group.
inline constexpr Route GetRandomAccountInRegion = "api/Account/GetRandomAccountInRegion";
inline constexpr Route GetFriendShowRoomData = "api/Account/GetFriendShowRoomData";

// Leaderboard
inline constexpr Route GetLeaderBoard = "api/LeaderBoard/GetLeaderBoard";
inline constexpr Route DeleteAllLeaderBoard = "api/LeaderBoard/DeleteAllLeaderBoard";
// The prefix has "LeaderBoard" with a capital B, the last part "Leaderboard" with a small one.
// Both forms occur in this one path.
inline constexpr Route ImportLeaderboardData = "api/LeaderBoard/ImportLeaderboardData";

// Rank
inline constexpr Route UpdateRankType = "api/Rank/UpdateRankType";
// Not to be confused with ClaimPVPRankMilestoneReward, which is under "api/PVPRank/". This one is
// under "api/Rank/".
inline constexpr Route ClaimRankMilestone = "api/Rank/ClaimRankMilestone";
inline constexpr Route DeleteAllRank = "api/Rank/DeleteAllRank";
inline constexpr Route CreateRank = "api/Rank/CreateRank";
inline constexpr Route CompareAndCleanUpMongoRedisData = "api/Rank/CompareAndCleanUpMongoRedisData";

// PvP rank
inline constexpr Route GetPVPSeasonInfo = "api/PVPRank/GetPVPSeasonInfo";
inline constexpr Route GetPVPLeaderBoard = "api/PVPRank/GetPVPLeaderBoard";
inline constexpr Route UpdatePVPLeaderBoardScore = "api/PVPRank/UpdatePVPLeaderBoardScore";
inline constexpr Route ClaimPVPRankMilestoneReward = "api/PVPRank/ClaimPVPRankMilestoneReward";
// The version for several milestones adds "Many" after "Reward", so the path for one is a prefix
// of this one.
inline constexpr Route ClaimPVPRankMilestoneRewardMany = "api/PVPRank/ClaimPVPRankMilestoneRewardMany";
inline constexpr Route RestartAllPVPSeason = "api/PVPRank/RestartAllPVPSeason";

// Accessories
inline constexpr Route EquipAccessory = "api/Accessory/EquipAccessory";
// Singular and plural are separate endpoints here: EquipAccessory and EquipAccessories. Selling
// has only the plural form, SellAccessories.
inline constexpr Route EquipAccessories = "api/Accessory/EquipAccessories";
inline constexpr Route UnEquipAllAccessoryOnCar = "api/Accessory/UnEquipAllAccessoryOnCar";
inline constexpr Route SellAccessories = "api/Accessory/SellAccessories";
inline constexpr Route AddCarAccessoryAll = "api/Accessory/AddCarAccessoryAll";
// Lacks the "Car" of AddCarAccessoryAll above; the two are different endpoints.
inline constexpr Route AddAccessoryAll = "api/Accessory/AddAccessoryAll";
inline constexpr Route LockAccessory = "api/Accessory/LockAccessory";
inline constexpr Route RemoveAllAccessory = "api/Accessory/RemoveAllAccessory";
inline constexpr Route ConfirmAccessories = "api/Accessory/ConfirmAccessories";
inline constexpr Route BuyAccessoryGuide = "api/Accessory/BuyAccessoryGuide";

// Cars
inline constexpr Route BuyCar = "api/Car/BuyCar";
inline constexpr Route UpgradeCar = "api/Car/UpgradeCar";
inline constexpr Route EquipCar = "api/Car/EquipCar";
inline constexpr Route LockCar = "api/Car/LockCar";
inline constexpr Route SellCar = "api/Car/SellCar";
inline constexpr Route ChangeCarBodySurface = "api/Car/ChangeCarBodySurface";
inline constexpr Route BuyCarBodySurface = "api/Car/BuyCarBodySurface";
inline constexpr Route ChangeCarRimSurface = "api/Car/ChangeCarRimSurface";
inline constexpr Route BuyCarRimSurface = "api/Car/BuyCarRimSurface";
inline constexpr Route RemoveAllCar = "api/Car/RemoveAllCar";
// The body and the rim surfaces each have a route that gets them all. The glass surfaces, at the
// end of this group, have only a buy and a change route.
inline constexpr Route GetCarBodySurfaceAll = "api/Car/GetCarBodySurfaceAll";
inline constexpr Route GetCarRimSurfaceAll = "api/Car/GetCarRimSurfaceAll";
inline constexpr Route EquipBodyKit = "api/Car/EquipBodyKit";
inline constexpr Route BuyBodyKit = "api/Car/BuyBodyKit";
// "All" comes last here, as in GetDecalAll, but in the middle of RemoveAllBodyKit.
inline constexpr Route BuyBodyKitAll = "api/Car/BuyBodyKitAll";
inline constexpr Route RemoveAllBodyKit = "api/Car/RemoveAllBodyKit";
inline constexpr Route EquipDecal = "api/Car/EquipDecal";
inline constexpr Route BuyDecal = "api/Car/BuyDecal";
inline constexpr Route GetDecalAll = "api/Car/GetDecalAll";
inline constexpr Route ChangeCarSubName = "api/Car/ChangeCarSubName";
inline constexpr Route BuyCarPack = "api/Car/BuyCarPack";
inline constexpr Route BuyCarGlassSurface = "api/Car/BuyCarGlassSurface";
inline constexpr Route ChangeCarGlassSurface = "api/Car/ChangeCarGlassSurface";

// Quests
inline constexpr Route CreateQuestData = "api/Quest/CreateQuestData";
inline constexpr Route GetQuestsData = "api/Quest/GetQuestsData";
inline constexpr Route FinishAllQuest = "api/Quest/FinishAllQuest";
inline constexpr Route FinishQuest = "api/Quest/FinishQuest";
inline constexpr Route ClaimQuestMilestone = "api/Quest/ClaimQuestMilestone";
inline constexpr Route DeleteAllQuest = "api/Quest/DeleteAllQuest";

// Currency exchange
inline constexpr Route UpdateCash = "api/pay/UpdateCash";

// Friends
inline constexpr Route GetFriend = "api/friend/GetFriend";
inline constexpr Route UpdateFriendState = "api/friend/UpdateFriendState";
inline constexpr Route SetFriend = "api/friend/SetFriend";

// Configuration data and versions
inline constexpr Route GetVersion = "api/data/GetVersion";
inline constexpr Route GetMetaFileCollection = "api/data/GetMetaFileCollection";
inline constexpr Route GetSharedData = "api/data/GetSharedData";
inline constexpr Route GetBattleData = "api/data/GetBattleData";
inline constexpr Route UploadFileData = "api/data/UploadFileData";
// Under "api/data/" like GetSharedData, but an update and not a download. UploadFileData above is
// another separate endpoint.
inline constexpr Route UpdateSharedDataNoEvent = "api/data/UpdateSharedDataNoEvent";
inline constexpr Route GetFileConfigData = "api/data/GetFileConfigData";
inline constexpr Route GetLogBMData = "api/data/GetLogBMData";

// Mail box
inline constexpr Route GetMails = "api/mailbox/GetMails";
inline constexpr Route ReadMail = "api/mailbox/ReadMail";
inline constexpr Route ClaimMail = "api/mailbox/ClaimMail";
inline constexpr Route RemoveMails = "api/mailbox/RemoveMails";
// Claiming has a route for one mail and this one for several, a single letter apart. Removing has
// only the plural form.
inline constexpr Route ClaimMails = "api/mailbox/ClaimMails";

// Live events
inline constexpr Route GetEvent = "api/event/GetEvents";
inline constexpr Route UpdateEventLastShow = "api/event/UpdateEventLastShow";
// The plural of UpdateEventLastShow adds "Many" inside the name, so neither path is a prefix of
// the other.
inline constexpr Route UpdateManyEventLastShow = "api/event/UpdateManyEventLastShow";
inline constexpr Route UpsertEvent = "api/event/UpsertEvent";

// Campaign
inline constexpr Route ClaimCampaignReward = "api/Campaign/ClaimCampaignReward";

// Workshop
inline constexpr Route FuseAccessory = "api/WorkShop/FuseAccessory";
// The prefix is "WorkShop" with a capital S, which the constant follows.
inline constexpr Route UpgradeWorkShop = "api/WorkShop/UpgradeWorkShop";
inline constexpr Route SchematicAccessory = "api/WorkShop/SchematicAccessory";

// Chat
inline constexpr Route SendMessageChat = "api/chat/SendMessageChat";

// Logs
inline constexpr Route LogPrice = "api/log/LogPrice";
inline constexpr Route LogAdC = "api/log/LogAdC";
inline constexpr Route LogAdS = "api/log/LogAdS";
inline constexpr Route LogLoadingStep = "api/log/LogLoadingStep";
// LogLoadingStep and this route are two endpoints. The same pairing with "S2S" exists for the
// match progress and for the tutorial steps.
inline constexpr Route LogLoadingStepS2S = "api/log/LogLoadingStepS2S";
inline constexpr Route LogMatchProgress = "api/log/LogMatchProgress";
inline constexpr Route LogMatchProgressS2S = "api/log/LogMatchProgressS2S";
inline constexpr Route LogTutStep = "api/log/LogTutStep";
inline constexpr Route LogTutStepS2S = "api/log/LogTutStepS2S";
inline constexpr Route LogI2Key = "api/log/LogI2Key";
// The log group also has routes that read: this one is the counterpart of LogI2Key, and the
// GetAccounts routes below fetch as well.
inline constexpr Route GetI2Key = "api/log/GetI2Key";
inline constexpr Route GetAccountsLoadingStep = "api/log/GetAccountsLoadingStep";
inline constexpr Route GetAccountsMatchProgress = "api/log/GetAccountsMatchProgress";
inline constexpr Route GetAccountsMatchProgressTimeSpans = "api/log/GetAccountsMatchProgressTimeSpans";
// Three routes nest here: "GetAccountsMatchProgress", the same with "TimeSpans", and this one with
// "TimeSpansSchedule". A lookup by prefix would take the shortest for all three, so compare whole
// paths.
inline constexpr Route GetAccountsMatchProgressTimeSpansSchedule = "api/log/GetAccountsMatchProgressTimeSpansSchedule";
inline constexpr Route GetAccountsTutsStep = "api/log/GetAccountsTutsStep";
inline constexpr Route GetLatestLogFromOneAccount = "api/log/GetLatestLogFromOneAccount";

// Multiplayer
inline constexpr Route GetRoomToken = "api/Multiplay/GetRoomToken";
// The prefix is "Multiplay", not "Multiplayer". The next route asks for simple data by the same
// kind of id.
inline constexpr Route GetPlayerDataByAccountId = "api/Multiplay/GetPlayerDataByAccountId";
inline constexpr Route GetPlayerSimpleDataByAccountId = "api/Multiplay/GetPlayerSimpleDataByAccountId";
inline constexpr Route GetCarDataOtherPlayer = "api/Multiplay/GetCarDataOtherPlayer";

// Showroom ranks
inline constexpr Route GetShowRoomRanks = "api/ShowRoomRank/GetShowRoomRanks";
// The constant says "RankData", the path only "Data". The prefix "api/ShowRoomRank/" sets it apart
// from ClearShowRoomData, which is under "api/ShowRoom/".
inline constexpr Route RemoveAllShowRoomRankData = "api/ShowRoomRank/RemoveAllShowRoomData";
inline constexpr Route RemoveShowRoomWorldRankData = "api/ShowRoomRank/RemoveShowRoomWorldRankData";
inline constexpr Route RemoveShowRoomRegionRankData = "api/ShowRoomRank/RemoveShowRoomRegionRankData";

// Showroom
inline constexpr Route GetShowRoomData = "api/ShowRoom/GetShowRoomData";
inline constexpr Route ReceiveIncomeOtherShowRoom = "api/ShowRoom/ReceiveIncomeOtherShowRoom";
inline constexpr Route SelectShowRoomSex = "api/ShowRoom/SelectShowRoomSex";
inline constexpr Route GetShowRoomCharacterData = "api/ShowRoom/GetShowRoomCharacterData";
inline constexpr Route SaveShowRoomItemData = "api/ShowRoom/SaveShowRoomItemData";
inline constexpr Route FastClaimShowRoomItemData = "api/ShowRoom/FastClaimShowRoomItemData";
inline constexpr Route ClearShowRoomData = "api/ShowRoom/ClearShowRoomData";
// The constant has "Showroom", the path "ShowRoom".
inline constexpr Route GetShowroomIncome = "api/ShowRoom/GetShowRoomIncome";
inline constexpr Route UnlockShowRoomSlot = "api/ShowRoom/UnlockShowRoomSlot";
inline constexpr Route ActiveShowRoomSlot = "api/ShowRoom/ActiveShowRoomSlot";
// The path does not mention coins: it is plain "ClaimShowRoomIncome". The gold income has its own
// route, ClaimShowRoomGoldIncome, whose path does name its currency.
inline constexpr Route ClaimShowRoomCoinIncome = "api/ShowRoom/ClaimShowRoomIncome";
inline constexpr Route CancelShowRoomSlot = "api/ShowRoom/CancelShowRoomSlot";
inline constexpr Route ClaimShowRoomGoldIncome = "api/ShowRoom/ClaimShowRoomGoldIncome";
inline constexpr Route UpgradeShowRoomLevel = "api/ShowRoom/UpgradeShowRoomLevel";
inline constexpr Route UpgradeShowRoomFloor = "api/ShowRoom/UpgradeShowRoomFloor";
inline constexpr Route GetShowRoomVisitors = "api/ShowRoom/GetShowRoomVisitors";

// Market
inline constexpr Route GetMarketSellData = "api/market/GetMarketSellData";
inline constexpr Route GetBuyHistory = "api/market/GetBuyHistory";
inline constexpr Route GetSellHistory = "api/market/GetSellHistory";
inline constexpr Route SellItemToMarket = "api/market/SellItemToMarket";
inline constexpr Route ModifyListingItem = "api/market/ModifyListingItem";
inline constexpr Route GetUnclaimedMarketSellBill = "api/market/GetUnclaimedMarketSellBill";
inline constexpr Route BuyMoreSellSlot = "api/market/BuyMoreSellSlot";
inline constexpr Route BuyItemFromMarket = "api/market/BuyItemFromMarket";
inline constexpr Route UnlistItemFromMarket = "api/market/UnlistItemFromMarket";
// Distinct from GetMarketSellData at the top of the group; the two differ in "My" against
// "Market".
inline constexpr Route GetMySellData = "api/market/GetMySellData";
// The path spells the word "Currentcy", while the constant has "Currency". Correcting the text
// alone would change the address that is called.
inline constexpr Route ClaimCurrencyFromSoldItem = "api/market/ClaimCurrentcyFromSoldItem";
inline constexpr Route RemoveAllMarketData = "api/market/RemoveAllMarketData";
inline constexpr Route UnlockAccessToMarket = "api/market/UnlockAccessToMarket";
inline constexpr Route GetMarketLiveHistory = "api/market/GetMarketLiveHistory";
inline constexpr Route GetMarketBillDatas = "api/market/GetMarketBillDatas";

// Collection
inline constexpr Route GetCollectionData = "api/collection/GetCollectionData";
// The remaining collection routes have a capital "Collection" in the prefix; GetCollectionData
// above has a small one.
inline constexpr Route ClaimCollectionCarRewardByRarity = "api/Collection/ClaimCollectionCarRewardByRarity";
inline constexpr Route ClaimNotifyCarCollection = "api/Collection/ClaimNotifyCarCollection";
inline constexpr Route ClaimNotifyAccessoryCollection = "api/Collection/ClaimNotifyAccessoryCollection";
inline constexpr Route ClaimCollectionCarRewardAllRarities = "api/Collection/ClaimCollectionCarRewardAllRarities";
// Has a near twin below, ClaimAllRewardCollectionCar, with its own path. The word order is the
// only clue, so copy the name with care.
inline constexpr Route ClaimAllCollectionCarRewards = "api/Collection/ClaimAllCollectionCarRewards";
inline constexpr Route ClaimCollectionAccessoryRewardByRarity = "api/Collection/ClaimCollectionAccessoryRewardByRarity";
inline constexpr Route ClaimCollectionAccessoryRewardAllRarities =
    "api/Collection/ClaimCollectionAccessoryRewardAllRarities";
inline constexpr Route ClaimAllRewardCollectionAccessory = "api/Collection/ClaimAllRewardCollectionAccessory";
inline constexpr Route ClaimAllRewardCollectionCar = "api/Collection/ClaimAllRewardCollectionCar";

// Routine triggers
inline constexpr Route GetRoutineTriggerAll = "api/routineTrigger/GetRoutineTriggerAll";

// Currency by ads
inline constexpr Route GetMoreCurrencyByAds = "api/moreCurrency/GetMoreCurrencyByAds";

// Configuration info
inline constexpr Route GetConfigInfo = "api/Config/GetConfigInfo";

// Analytics reports
inline constexpr Route GetReportBHPlayerByProcess = "api/analytic/GetReportBHPlayerByProcess/";
// Like the report route above, this path ends in a slash, so a further path segment can be
// appended directly. Adding another slash first would double it.
inline constexpr Route GetReportPlayerByTimePlayed = "api/analytic/GetReportPlayerByTimePlayed/";

// Puts an underscore before the decimal number, so 7 gives "_7" and 0 gives "_0". A negative
// number keeps its sign: -3 gives "_-3". The result is a new string that the caller owns; a Route
// made from the temporary would dangle.
inline std::string GetSymbolBuyId(int id) {
    return "_" + std::to_string(id);
}

}  // namespace data::ApiList
