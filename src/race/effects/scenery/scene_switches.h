#pragma once

#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// Tells content when its object is switched on and off.
class InvokeOnOff : public Component {
public:
    DESCRIBED(InvokeOnOff);

    Event<> On;
    Event<> Off;

private:
    void WhenEnabled() override { On.Raise(); }
    void WhenDisabled() override { Off.Raise(); }
};

}  // namespace race
