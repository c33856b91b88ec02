#pragma once

#include "ui/basics/singleton.h"
#include "ui/icons/icon_tables.h"

namespace ui {

/// Holds the combat items' icons for code that has no field for them. It is on the layer host.
class GameConfigManager : public Singleton<GameConfigManager> {
public:
    DESCRIBED(GameConfigManager);

    Weak<CombatItemIconSO> GetCombatItemIconSO() const { return combatItemIconSO; }

private:
    Weak<CombatItemIconSO> combatItemIconSO;
};

}  // namespace ui
