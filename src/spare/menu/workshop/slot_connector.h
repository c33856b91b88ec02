#pragma once

#include <optional>

#include "menu/workshop/events.h"
#include "menu/workshop/fuse_ingredients.h"

namespace menu {

/// What a template can do with an ingredient slot: put ingredients on the bench and take them off again, and slide the
/// slot's connector out and in.
class WSSlotConnector : public Component {
public:
    DESCRIBED(WSSlotConnector);

    void AddData(Shared<AccessoryData> ingredient);
    void RemoveData(Shared<AccessoryData> ingredient);
    /// Takes off all that the slot holds. `isReset` leaves out the motion.
    void LockSlot(bool isReset);
    void UnlockSlot(bool isReset) { PlayAnimPumpConnect(true, isReset); }
    void PlayAnimPumpConnect(bool isConnect, bool isReset);

private:
    Weak<WSIngredientSlot> slot;
    Weak<RectTransform> pumpRect;  ///< As it lies when it is out.
    std::optional<float> _pumpEndX;
};

}  // namespace menu
