#pragma once

#include "engine/gui/text/world_text.h"
#include "engine/physics/collider.h"
#include "menu/layer.h"

namespace menu {

/// Shows the number of the floor in view, and notices when the avatar enters or leaves it.
class ShowRoom_Elevator : public Component {
public:
    DESCRIBED(ShowRoom_Elevator);

    void SetPlayer(Weak<Transform> player) { _playerTrans = player; }

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void EachFrame() override;
    void SetElevatorText(int floorIndex);

    Weak<BoxCollider> areaCollider;
    Weak<WorldText> elevatorText;
    Weak<Transform> _ledTrans;  ///< Lit while there are upper floors to go to.
    Event<> OnPlayerEnter;
    Event<> OnPlayerExit;

    Weak<Transform> _playerTrans;
    Bounds currentBounds;
    bool isPlayerInside = false;
};

}  // namespace menu
