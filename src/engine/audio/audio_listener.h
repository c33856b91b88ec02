#pragma once

#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace engine {

/// Where 3D sounds are heard from. Of several, the one enabled last counts; with none, every sound is heard as 2D.
class AudioListener : public Component {
public:
    DESCRIBED(AudioListener);

    /// Infinite without a listener.
    static float DistanceTo(Vector3 place);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
};

}  // namespace engine
