#pragma once

#include <vector>

#include "engine/scene/transform.h"
#include "menu/layer.h"

namespace menu {

/// Turns signs to the camera.
class ShowRoom_BillBoardManager : public Component {
public:
    DESCRIBED(ShowRoom_BillBoardManager);

    /// One that is there already is not added again.
    void AddBillBoardObject(const std::vector<Weak<Transform>>& objects);
    void SetTarget(Weak<Transform> target) { _targetTransform = target; }

private:
    void LateInFrame() override;

    std::vector<Weak<Transform>> _billBoardObjects;
    Weak<Transform> _targetTransform;
};

}  // namespace menu
