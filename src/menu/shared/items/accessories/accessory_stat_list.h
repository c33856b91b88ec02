#pragma once

#include "data/records/accessories/accessory_data.h"
#include "menu/shared/items/accessories/accessory_info.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// The rows of an accessory's stats.
class UpgradeAccessoryIndexSpawner : public Component {
public:
    DESCRIBED(UpgradeAccessoryIndexSpawner);

    /// An absent accessory leaves the rows as they are.
    void SpawnAccessoryIndexElement(Shared<AccessoryData> accessoryData);
    /// 0 for a stat that has no row.
    float GetIndexValue(ui::AccessoryIndexType type) const;
    /// Colours each row that the other accessory has too. It is the better one that weighs less.
    void CompareOtherAccesory(const UpgradeAccessoryIndexSpawner& others) const;

    List<Weak<AccessoryIndexElement>> ListStatUIItem() const { return _rows.Data(); }

private:
    void WhenCreated() override { _rows = {accessoryIndexElement, accessoryIndexElementParent}; }

    Weak<AccessoryIndexElement> accessoryIndexElement;
    Weak<Transform> accessoryIndexElementParent;
    bool OnlyShowSpetificStats = false;  ///< The next, whatever the accessory has; otherwise its stat and its weight.
    std::vector<ui::AccessoryIndexType> _specificStats;
    MonoPool<AccessoryIndexElement> _rows;
};

}  // namespace menu
