#pragma once

#include "data/records/enums/car_enums.h"
#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// Marks the place on a garage car where a part of that type sparkles when it is fitted.
class SparkEffectPosition : public Component {
public:
    DESCRIBED(SparkEffectPosition);

    AccessoryType Type() const { return accessoryType; }

private:
    void WhenEnabled() override;

    AccessoryType accessoryType{};
};

}  // namespace menu
