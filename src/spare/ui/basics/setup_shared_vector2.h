#pragma once

#include <vector>

#include "engine/scene/transform.h"
#include "ui/basics/shared_values.h"
#include "ui/layer.h"

namespace ui {

/// Publishes where some objects are, in every frame.
class SetupSharedVector2 : public Component {
public:
    DESCRIBED(SetupSharedVector2);

private:
    void EachFrame() override;

    Weak<SharedVector2> sharedVector2;
    std::vector<Weak<Transform>> listItemPos;
    bool isRectTrans = false;  ///< Anchored positions, not those in the world.
};

}  // namespace ui
