#pragma once

#include "engine/scene/transform.h"
#include "menu/layer.h"

namespace menu {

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
