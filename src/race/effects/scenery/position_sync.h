#pragma once

#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// Marks an object that follows its marked parent even after the two have been split.
class PositionSync : public Component {
public:
    DESCRIBED(PositionSync);

    Weak<PositionSync> Parent;
};

}  // namespace race
