#pragma once

#include <vector>

#include "engine/gui/canvas.h"
#include "menu/shop/battle/battle_chest_item_controller.h"

namespace menu {

/// The row of battle chests. A player who has never won one does not see it.
class BattleChestManager : public Component {
public:
    DESCRIBED(BattleChestManager);

    Weak<BattleChestItemController> GetControllerByIndex(int index) const {
        return _itemControllers.at(static_cast<std::size_t>(index));
    }
    static bool HasBattleChestBefore();

private:
    void WhenCreated() override;
    void WhenStarted() override { StartRow(); }

    /// Asks for the server's time first, but does without it when it does not come.
    Task<> StartRow();
    void InitRow();
    void ShowRow(bool isShown);
    /// Once nothing lies over the row any more.
    Task<> PlayDropAnims();

    Weak<SceneObject> chestSlotGroup;
    Weak<CanvasGroup> _cansvasGroup;
    std::vector<Weak<BattleChestItemController>> _itemControllers;
    bool _canGetSVChatTime = false;
    bool _isStarting = false;
    bool _hasInit = false;
    bool _isWaitingToDrop = false;
};

}  // namespace menu
