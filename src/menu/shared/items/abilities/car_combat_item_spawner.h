#pragma once

#include "engine/tasks/task.h"
#include "menu/shared/items/abilities/combat_item_cells.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// A car's skill, and its combat items at the levels that they reach with its accessories.
class CarCombatItemSpawner : public Component {
public:
    DESCRIBED(CarCombatItemSpawner);

    // Nothing changes without a car.

    /// With what the car has on now.
    Task<> SetupData(Shared<data::CarData> carData, bool async);
    /// As if it carried those. `async` waits for two frames first.
    Task<> SetupData(Shared<data::CarData> carData, List<Shared<AccessoryData>> accessories, bool async);

    Shared<data::CarData> CarData;
    Shared<Car> CarInfo;

private:
    void Show(const Shared<data::CarData>& carData, const List<Shared<CombatItemLevel>>& levels);

    Weak<CarMainSkillIconSO> combatSkillIconSO;
    Weak<Image> combatSkillImg;
    Weak<CombatItemElement> combatItemElementPF;
    Weak<Transform> combatItemContainer;
    std::optional<MonoPool<CombatItemElement>> _combatItemElementHolder;
};

}  // namespace menu
