#pragma once

#include "engine/math/bounds.h"
#include "menu/showroom/world/slot_manager.h"

namespace menu {

/// Takes a car out of the picture while it stands between the camera and the avatar, or around the camera.
class ShowRoom_ClearView : public Component {
public:
    DESCRIBED(ShowRoom_ClearView);

    void SetPlayer(Weak<Transform> player) { _playerTrans = player; }

private:
    void LateInFrame() override;

    Weak<ShowRoom_SlotManager> _slotManager;
    Bounds carSpace;  ///< About the middle of its slot.

    Weak<Transform> _playerTrans;
};

}  // namespace menu
