/*
 * Looks up chests by id, sorts them into families such as car, accessory, free and banner, and
 * finds the rewards of battle chests. Reads go through ChestSection, which tolerates an absent
 * chest configuration, or through FindChest on top of it. The family tests compare an id with
 * lists of ids in the configuration, so one chest may belong to several families. The rate and
 * attempt queries expect the chest to exist.
 */
#include "data/config/chest_queries.h"

#include "data/config/query_tools.h"
#include "data/records/race/race_level.h"
#include "data/records/showroom/showroom_config.h"

namespace data::ConfigData {

namespace {

// Reads one member of the chest configuration, chosen by member pointer. Without a configuration
// it yields that member's empty value, which spares callers a check.
template <class Member>
Member ChestSection(Member ChestConfig::* member) {
    return MemberOf(Section(&CarConfig::ChestConfig), member);
}

Shared<ChestItem> FindChest(const String& chestId) {
    return FirstWith(ChestSection(&ChestConfig::ChestItems), &ChestItem::ChestId, chestId);
}

List<String> ChestFamily(List<String> ChestConfig::* family) {
    const auto ids = ChestSection(family);
    // A family that is not configured becomes an empty list, so callers can search it without
    // testing for null.
    return ids.IsNull() ? List<String>::New() : ids;
}

// Takes the quality with the lowest rate above zero, without regard to the order of the enum.
// Rates of 0.7, 0.25, 0.05 and 0 select the one at 0.05; the zero must be filtered out first or it
// would win.
Quality RarestOf(const Dictionary<Quality, float>& rates) {
    const auto possible = rates.Entries().Where([](const auto& entry) { return entry.second > 0; });
    return possible.IsEmpty() ? Quality::None : possible.OrderBy(&std::pair<Quality, float>::second).First().first;
}

}  // namespace

Shared<ChestConfig> GetChestConfig() {
    return Root().ChestConfig;
}

Shared<ChestItem> GetChestItemById(const String& chestId) {
    // An absent chest list returns silently; the error below is kept for an id that the list does
    // not hold.
    if (ChestSection(&ChestConfig::ChestItems).IsNull()) return nullptr;

    auto chest = FindChest(chestId);
    if (!chest) Log::Error("Không tìm thấy chest có id: {}", chestId.Str());
    return chest;
}

String GetChestSpriteName(const String& chestId) {
    if (const auto chest = FindChest(chestId)) return chest->Sprite;

    Log::Error("Không tìm thấy chest với id {}!", chestId.Str());
    return "";
}

String GetChestNameByChestID(const String& chestID) {
    const auto chest = FindChest(chestID);
    // An unknown chest gives empty text without a log entry, unlike GetChestSpriteName.
    return chest ? chest->Name : "";
}

List<Shared<ChestReward>> GetDefaultRewardItems(const String& chestId) {
    return MemberOf(FindChest(chestId), &ChestItem::DefaultRewardItems);
}
Shared<GachaConfig> GetGachaConfigByChestId(const String& chestId) {
    return MemberOf(FindChest(chestId), &ChestItem::GachaConfig);
}

Dictionary<Quality, float> GetCarUnlockRateByQuality(const String& chestId) {
    // The lookup result is used unchecked, so the chest must exist and have a gacha section.
    // GetGachaConfigByChestId is the query that copes with an unknown id.
    return FindChest(chestId)->GachaConfig->CarUnlockRateByQuality;
}
Dictionary<Quality, float> GetAccessoryUnlockRateByQuality(const String& chestId) {
    return FindChest(chestId)->GachaConfig->AccessoryUnlockRateByQuality;
}
Quality GetHighestQualityCarChestById(const String& chestId) {
    return RarestOf(GetCarUnlockRateByQuality(chestId));
}
Quality GetHighestQualityAccessoryChestById(const String& chestId) {
    return RarestOf(GetAccessoryUnlockRateByQuality(chestId));
}
int GetRequiredAttemptsForHighestQuality(const String& chestId) {
    return FindChest(chestId)->RequiredAttemptsForHighestQuality;
}
int GetRequiredAttemptsForSpecialReward(const String& chestId) {
    return FindChest(chestId)->RequiredAttemptsForSpecialReward;
}

List<String> GetCarChestIds() {
    return ChestFamily(&ChestConfig::CarChestIds);
}
List<String> GetAccessoryChestIds() {
    return ChestFamily(&ChestConfig::AccessoryChestIds);
}
List<String> GetFreeChestInShopIds() {
    return ChestFamily(&ChestConfig::FreeChestInShopIds);
}
List<String> GetChestFreeOtherIds() {
    return ChestFamily(&ChestConfig::FreeChestOtherIds);
}
List<String> GetBannerChestIds() {
    return ChestFamily(&ChestConfig::BannerChestIds);
}

bool IsChestInList(const String& chestId, const List<String>& chestList) {
    // The test for an empty id comes first, so a blank entry in a configured list can never match.
    return !chestId.IsNullOrEmpty() && chestList.Contains(chestId);
}
bool IsCarChest(const String& chestId) {
    return IsChestInList(chestId, GetCarChestIds());
}
bool IsAccessoryChest(const String& chestId) {
    return IsChestInList(chestId, GetAccessoryChestIds());
}
bool IsFreeChestInShop(const String& chestId) {
    return IsChestInList(chestId, GetFreeChestInShopIds());
}
bool IsFreeChestOther(const String& chestId) {
    return IsChestInList(chestId, GetChestFreeOtherIds());
}
bool IsFreeChest(const String& chestId) {
    return IsFreeChestInShop(chestId) || IsFreeChestOther(chestId);
}
bool IsBannerChest(const String& chestId) {
    return IsChestInList(chestId, GetBannerChestIds());
}

bool IsShowroomChest(const String& chestId) {
    // Showroom chests are grouped by quality instead of lying in one flat list, so every group is
    // searched until one holds the id.
    return ChestSection(&ChestConfig::ShowroomChestQualityCollection).Any([&](const auto& group) {
        return IsChestInList(chestId, group->ChestIds);
    });
}

Shared<BattleChestConfig> GetBattleChestConfig() {
    return ChestSection(&ChestConfig::BattleChestConfig);
}
int GetRequiredWinsByDifficulty(int indexDifficulty) {
    return GetBattleChestConfig()->ProgressConfigs[indexDifficulty]->RequiredWins;
}

std::pair<String, String> GetBattleChestRewardIdExtendVer1(int mapIndex, int difficulty) {
    // The difficulty serves twice: as the match index within the non-linear map and as the index
    // into that race's battle chests. The entry must name at least two reward chests.
    const auto ids = RaceAt(mapIndex, difficulty, CampaignModeType::NonLinear).BattleChest[difficulty]->RewardChestIds;
    return {ids[0], ids[1]};
}

std::pair<String, String> GetBattleChestRewardIdExtendVer2(const String& chestId, int difficulty) {
    const auto rewards = GetBattleChestConfig()->ProgressConfigs[difficulty]->ChestRewards;
    // Tiers are tried in order and the first that holds the chest decides. In a tier of "a", "b"
    // and "c", the id "b" gives "a" and "c"; a tier with a single chest gives the same id twice.
    for (const auto& tier : {rewards->Tier1, rewards->Tier2, rewards->Tier3}) {
        if (tier.Contains(chestId)) return {tier.First(), tier.Last()};
    }
    return {"", ""};
}

String GetBattleChestRewardId(int mapIndex, int difficulty) {
    // The second of the two configured reward ids.
    return GetBattleChestRewardIdExtendVer1(mapIndex, difficulty).second;
}

}  // namespace data::ConfigData
