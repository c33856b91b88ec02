#pragma once

#include "data/records/accessories/accessory.h"
#include "data/records/enums/car_enums.h"
#include "data/records/rank/rank_config.h"
#include "engine/math/color.h"

// What the player reads for the game's kinds and grades, in the current language.
namespace data::TUtilitis {

/// `None` is the filter that lets every quality through.
std::string GetQualityTxt(Quality quality);
std::string GetCategoryTxt(CarCategory category, bool useColor = false);
std::string GetCarTypeTxt(CarType type);
/// A kind of car as a race's conditions number them.
std::string GetTypeCarId(int id);
/// In English.
std::string GetCarSkillName(CarType type);
std::string GetRankName(const Shared<RankTypeConverter>& rank);
/// What follows the number of a place: "st" after 1.
std::string GetPlaceSuffix(int place);

/// Empty for a type that is no slot of a car.
std::string GetAccessoryCategoryTxt(AccessoryType type);
/// The same, but falls back to the front bumper.
std::string GetAccessoryNameByType(AccessoryType type);
/// The design's name, with the English word for its own type translated.
std::string FormatAccessoryName(const Shared<Accessory>& accessory);
/// The same for a name whose design is not known.
std::string FormatAccessoryName(const std::string& name);
/// Translates a name that is only such a word and a number, or that ends with one, and leaves any other as it is.
std::string FormatNumberedAccessoryName(const std::string& name);

// The text in a colour tag. The code has no "#".
std::string StringColor(std::string_view text, Color color);
std::string StringColor(std::string_view text, std::string_view hexCode);

}  // namespace data::TUtilitis

namespace data::QuorUtils {

/// A term's text, or the term itself when it has none.
std::string GetI2(std::string_view key);

// An unknown chest logs an error.
std::string GetChestName(const String& chestId);
std::string GetChestNameInEnglish(const String& chestId);

inline std::string FriendAdded() {
    return GetI2("ui_popup_fb_accept");
}
inline std::string BattleChestCar() {
    return GetI2("ui_battlechest_car");
}
inline std::string BattleChestAccessories() {
    return GetI2("ui_battlechest_accessories");
}
inline std::string BattleChestBlueprint() {
    return GetI2("ui_battlechest_blueprint");
}

// Terms that several screens show.
inline constexpr std::string_view BuySlotSuccess = "ui_market_buyslot";
inline constexpr std::string_view NoInternet = "ui_popup_noti_content_connection_error";
inline constexpr std::string_view ItemAdvantage = "ui_garage_advantage";
inline constexpr std::string_view ItemDisadvantage = "ui_garage_disadvantage";

}  // namespace data::QuorUtils
