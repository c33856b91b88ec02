#pragma once

#include "engine/render/material.h"
#include "engine/scene/component.h"

namespace engine {

/// The light, fog and sky of a scene.
struct Atmosphere {
    Color Sun{0.78f, 0.68f, 0.52f};
    float Halo = 0;  ///< At 1 polished things mirror a ring of lamps at the sun's height in place of the sun.
    Color AmbientAbove{0.48f, 0.54f, 0.68f};
    Color AmbientBelow{0.30f, 0.29f, 0.34f};
    Color Zenith{0.16f, 0.42f, 0.86f};
    Color Horizon{0.76f, 0.87f, 0.96f};  ///< Also the colour of the fog, so that the land melts into the sky.
    float FogStart = 0;
    float FogEnd = 0;  ///< No fog unless it is beyond `FogStart`.
};

/// Lights the world with a sun that shines along its object's forward axis. Of several, the one that was enabled last
/// holds; with none, the defaults of `Atmosphere` do.
class Lighting : public Component, public Atmosphere {
public:
    DESCRIBED(Lighting);

    /// Absent when none is enabled.
    static Weak<Lighting> Current();
    /// Makes an enabled one hold as though it had just been enabled.
    void MakeCurrent();

    Weak<Material> Sky;  ///< Absent: the "sky" shader.

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
};

}  // namespace engine
