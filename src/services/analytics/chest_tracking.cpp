/*
 * Describes an opened chest for analytics in two forms. LogTrackingOpenChestLayer sends an event
 * with the chest's details and the ids of its contents, cut into pieces of limited length.
 * GenerateRewardsItemJSonString instead returns JSON text together with the number of items in it.
 * Both accept either rewards already sorted by kind or the raw list.
 */
#include "services/analytics/chest_tracking.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/chests/chest_config.h"
#include "data/records/values/reward_item.h"
#include "engine/json/json.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"

namespace services::FirebaseManager {
namespace {

constexpr std::size_t LongestParameterText = 100;

/// Adds "kind_1", "kind_2" and so on, each with as many ids as fit. There is always a first.
void AddIdPieces(AnalyticsParameters& parameters, std::string_view kind, const List<int>& ids) {
    // Starting with one empty piece means that an empty list still gives a parameter, such as
    // "car_1" with empty text.
    std::vector<std::string> pieces(1);
    for (const int id : ids) {
        const auto digits = std::to_string(id);
        // The 1 is for the comma. With four-digit ids, 20 take 99 characters, and the next would
        // make 104, so it opens a new piece. An id is never split between two.
        if (pieces.back().size() + 1 + digits.size() > LongestParameterText) pieces.emplace_back();
        pieces.back() += pieces.back().empty() ? digits : "," + digits;
    }
    int number = 0;
    for (const auto& piece : pieces) parameters.emplace_back(fmt::format("{}_{}", kind, ++number), piece);
}

Json CrateItem(std::string_view type, int id, std::string_view quality) {
    return Json::Members{{"Item_type", type}, {"Item_id", id}, {"Properties", Json::Members{{"Quality", quality}}}};
}

Json CrateItem(const Shared<CarData>& car) {
    return CrateItem("car", car->Id, EnumName(car->Quality));
}

Json CrateItem(const Shared<AccessoryData>& accessory) {
    return CrateItem("accessory", accessory->itemId, EnumName(accessory->Quality));
}

// A blueprint is listed under the id of its car, and has "none" where the other kinds give a
// quality.
Json CrateItem(const Shared<CarBlueprint>& blueprint) {
    return CrateItem("blueprint", blueprint->CarId, "none");
}

// The count is taken from the same list as the text, so the two agree.
CrateItemsJson AsCrateJson(const Json::Items& items) {
    const Json root = Json::Members{{"CrateItems", items}};
    return {root.ToString(true), static_cast<int>(items.size())};
}

}  // namespace

void LogTrackingOpenChestLayer(const Shared<ChestItem>& chestItem, const FirebaseChestRewardData& rewards,
                               int chestType, std::string_view chestInstanceID) {
    // Counts every reward item, including types that are not listed below, so it can be higher
    // than the number of ids sent.
    const int count = rewards.AccessoryDatas.Count() + rewards.BlueprintDatas.Count() + rewards.CarDatas.Count() +
                      rewards.RewardItems.Count();
    AnalyticsParameters parameters{{"crate_unique_id", chestInstanceID},
                                   {"crate_id", chestItem->ChestId},
                                   {"crate_pack_type", chestType},
                                   {"crate_name", chestItem->Name},
                                   {"crate_item_amount", count}};

    // Picks the ids of one reward type, as surfaces and decals share a single list.
    const auto itemIds = [&](RewardType type) {
        return rewards.RewardItems.Where([&](const auto& item) { return item->RewardType == type; })
            .Select(&RewardItem::ItemId);
    };
    // Each of these calls adds at least one parameter, so the event carries at least seven besides
    // the five above.
    AddIdPieces(parameters, "car", rewards.CarDatas.Select(&CarData::Id));
    AddIdPieces(parameters, "accessory", rewards.AccessoryDatas.Select(&AccessoryData::itemId));
    AddIdPieces(parameters, "Blueprint", rewards.BlueprintDatas.Select(&CarBlueprint::CarId));
    AddIdPieces(parameters, "body_surface", itemIds(RewardType::BodySurface));
    AddIdPieces(parameters, "glass_surface", itemIds(RewardType::GlassSurface));
    AddIdPieces(parameters, "rim_surface", itemIds(RewardType::RimSurface));
    AddIdPieces(parameters, "decal", itemIds(RewardType::Decal));
    FirebaseLogEvent(EventName::CRATE_OPEN, parameters);
}

void LogTrackingOpenChestLayer(const Shared<ChestItem>& chestItem, const List<Shared<ChestReward>>& rewards,
                               int chestType, std::string_view chestInstanceID) {
    // Sorts the raw rewards by kind first, so both overloads send the same event.
    LogTrackingOpenChestLayer(chestItem, GetChestRewarData(rewards), chestType, chestInstanceID);
}

// Covers accessories, blueprints and cars, in that order. RewardItems are left out of both the
// text and the count.
CrateItemsJson GenerateRewardsItemJSonString(const FirebaseChestRewardData& rewards) {
    Json::Items items;
    for (const auto& accessory : rewards.AccessoryDatas) items.push_back(CrateItem(accessory));
    for (const auto& blueprint : rewards.BlueprintDatas) items.push_back(CrateItem(blueprint));
    for (const auto& car : rewards.CarDatas) items.push_back(CrateItem(car));
    return AsCrateJson(items);
}

CrateItemsJson GenerateRewardsItemJSonString(const List<Shared<ChestReward>>& rewards) {
    Json::Items items;
    for (const auto& reward : rewards) {
        // The first match wins: a reward with a car is listed as that car alone, even if it also
        // holds accessories or a blueprint. One with none of the three adds nothing. So a car, a
        // pair of accessories and a lone decal, as three rewards, give three items: one, two and
        // none.
        if (reward->CarData) {
            items.push_back(CrateItem(reward->CarData));
        } else if (!reward->AccessoryDatas.IsEmpty()) {
            for (const auto& accessory : reward->AccessoryDatas) items.push_back(CrateItem(accessory));
        } else if (reward->CarBlueprint) {
            items.push_back(CrateItem(reward->CarBlueprint));
        }
    }
    return AsCrateJson(items);
}

}  // namespace services::FirebaseManager
