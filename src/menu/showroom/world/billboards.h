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

/// A single sign that turns by itself.
class ShowRoom_BillBoardObject : public Component {
public:
    DESCRIBED(ShowRoom_BillBoardObject);

    void SetTarget(Weak<Transform> target) { _target = target; }

private:
    void EachFrame() override;

    Weak<Transform> _target;
};

}  // namespace menu
