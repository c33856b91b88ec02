#include "menu/shared/items/accessories/accessory_stat_list.h"

#include "engine/core/describe.h"
#include "net/store/garage/accessories.h"

namespace menu {
namespace {

/// An accessory has one of the four car stats at most.
std::vector<ui::AccessoryIndexType> StatsOf(const Shared<AccessoryData>& accessory) {
    using enum ui::AccessoryIndexType;
    DataManagerStatic::ValidateAccessoryData(accessory);
    std::vector<ui::AccessoryIndexType> stats;
    if (accessory->speed >= 0) stats.push_back(Speed);
    if (accessory->acceleration >= 0) stats.push_back(Acceleration);
    if (accessory->durable >= 0) stats.push_back(Durable);
    if (accessory->nitro >= 0) stats.push_back(Nitro);
    stats.push_back(Payload);
    return stats;
}

}  // namespace

DESCRIBE(UpgradeAccessoryIndexSpawner, FIELD(accessoryIndexElement), FIELD(accessoryIndexElementParent),
         FIELD(OnlyShowSpetificStats), FIELD(_specificStats));

void UpgradeAccessoryIndexSpawner::SpawnAccessoryIndexElement(Shared<AccessoryData> accessoryData) {
    if (!accessoryData) return;

    _rows.BeginSetup();
    for (const auto stat : OnlyShowSpetificStats ? _specificStats : StatsOf(accessoryData)) {
        const auto row = _rows.Get();
        row->SetupData(accessoryData, stat);
        row->SetTextColor(Colors::White);
    }
    _rows.EndSetup();
}

float UpgradeAccessoryIndexSpawner::GetIndexValue(ui::AccessoryIndexType type) const {
    const auto row = ListStatUIItem().Find([&](const auto& each) { return each->AccessoryIndexType == type; });
    return row ? row->IndexValue : 0;
}

void UpgradeAccessoryIndexSpawner::CompareOtherAccesory(const UpgradeAccessoryIndexSpawner& others) const {
    for (const auto& row : ListStatUIItem()) {
        const float other = others.GetIndexValue(row->AccessoryIndexType);
        if (other <= 0) continue;
        const float gain = row->AccessoryIndexType == ui::AccessoryIndexType::Payload ? other - row->IndexValue
                                                                                      : row->IndexValue - other;
        row->SetTextColor(gain > 0 ? Colors::Green : gain < 0 ? Colors::Red : Colors::White);
    }
}

}  // namespace menu
