#pragma once

#include "engine/gui/text/world_text.h"
#include "race/track/race_gate.h"

namespace race {

/// A label that counts how often it has been switched on.
class RaceGateText : public Component {
public:
    DESCRIBED(RaceGateText);

    int index = 1;

private:
    void WhenCreated() override;
    void WhenEnabled() override;

    Weak<WorldText> _label;
};

}  // namespace race
