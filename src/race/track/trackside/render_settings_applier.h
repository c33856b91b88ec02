#pragma once

#include "engine/render/lighting.h"
#include "race/layer.h"

namespace race {

/// Lets a map's own light, fog and sky take over on its first frame, whatever the scenes around it have set.
class RenderSettingsApplier : public Component {
public:
    DESCRIBED(RenderSettingsApplier);

    /// Keeps the settings that hold now.
    void Setup() { sun = Lighting::Current(); }

    Weak<Lighting> sun;  ///< Carries all the settings.

private:
    void WhenStarted() override { sun->MakeCurrent(); }
};

}  // namespace race
