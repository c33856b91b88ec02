#include "data/rules/cars/accessory_stats.h"

#include "data/config/accessory_queries.h"
#include "engine/math/scalar.h"

namespace data {
namespace {

constexpr int ShownStatDecimals = 2;

}  // namespace

std::optional<AccessoryHelper::RolledRange> AccessoryHelper::GetRangeValue(const AccessoryData& accessory,
                                                                           StatType statType,
                                                                           const AccessoryBaseInfo& ranges) {
    switch (statType) {
        case StatType::Speed: return RolledRange{ranges.Speed, accessory.speed};
        case StatType::Acceleration: return RolledRange{ranges.Acceleration, accessory.acceleration};
        case StatType::Durability: return RolledRange{ranges.Durable, accessory.durable};
        case StatType::Nitro: return RolledRange{ranges.NitroTime, accessory.nitro};
    }
    return std::nullopt;
}

Dictionary<StatType, float> AccessoryHelper::GetAccessoryStatValue(const Shared<AccessoryData>& accessory) {
    auto values = Dictionary<StatType, float>::New();
    const auto design = ConfigData::GetAccessoryById(accessory->itemId);
    if (!design) return values;

    for (const StatType type : EnumValues<StatType>()) {
        const auto [range, roll] = GetRangeValue(*accessory, type, *design->AccessoryBaseInfo).value();
        const double value = Math::Approximately(roll, -1) ? 0 : range.x + (double{range.y} - range.x) * roll;
        values.Add(type, QuorUtils::RoundDecimal(static_cast<float>(value), ShownStatDecimals));
    }
    return values;
}

float TUtilitis::GetAccessoryIndexByType(const Shared<AccessoryData>& accessory, StatType type) {
    const auto design = ConfigData::GetAccessoryById(accessory->itemId);
    const auto rolled =
        design ? AccessoryHelper::GetRangeValue(*accessory, type, *design->AccessoryBaseInfo) : std::nullopt;
    return rolled ? RolledValue(rolled->Range, rolled->Roll) : 0;
}

float QuorUtils::RoundDecimal(float value, int decimalNumber) {
    return static_cast<float>(Math::Round(value, decimalNumber));
}

std::array<float, 4> QuorUtils::GetAccessoryBaseIndexStat(const Shared<AccessoryData>& accessory) {
    const auto& ranges = *ConfigData::GetAccessoryById(accessory->itemId)->AccessoryBaseInfo;
    const auto shown = [](Vector2D range, float roll) {
        return RoundDecimal(RolledValue(range, roll), ShownStatDecimals);
    };
    return {shown(ranges.Speed, accessory->speed), shown(ranges.Acceleration, accessory->acceleration),
            shown(ranges.Durable, accessory->durable), shown(ranges.NitroTime, accessory->nitro)};
}

}  // namespace data
