#pragma once

#include <array>

#include "engine/core/asset.h"
#include "engine/render/material.h"
#include "engine/render/render_texture.h"
#include "engine/scene/component.h"

namespace engine {

class Camera;

/// What happens to a finished picture. Each effect can be turned off by itself.
class PostProcessingProfile : public Asset {
public:
    DESCRIBED(PostProcessingProfile);

    struct Effect {
        std::string_view Name;
        bool& IsActive;
    };
    std::array<Effect, 3> Effects();

    bool HasGrading = true;
    float Contrast = 0;    ///< 0 leaves the picture as it is, as for the others here.
    float Saturation = 0;  ///< -1 is grey.
    Color Tint = Colors::White;

    bool HasVignette = true;
    float Vignette = 0.3f;  ///< How much darker the corners are.

    bool HasBloom = true;
    float BloomThreshold = 0.8f;  ///< What is brighter than this glows.
    float Bloom = 0.5f;
};

/// Gives the picture of its object's camera the effects of a profile, while it is enabled. The camera, and those that
/// are drawn with it, must draw to the screen and be `Scaled`.
class PostProcessing : public Component {
public:
    DESCRIBED(PostProcessing);

    /// Null when the camera's picture stays as it is.
    static PostProcessing* Of(const Camera& camera);

    Weak<PostProcessingProfile> Profile;
    bool EvenInSoftware = false;  ///< A software rasteriser has no time for it, so there it is left out.
    bool Dithers = false;         ///< Breaks up the bands that the effects leave where a colour changes slowly.

    // For the engine.

    /// What the cameras draw into.
    RenderTexture& Picture(int width, int height, int samples);
    /// Shows that picture with the effects when it is drawn with a `Primitive::Quad`.
    const Material& Prepare();

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    Weak<RenderTexture> _picture;
    Weak<RenderTexture> _bright;
    Weak<RenderTexture> _glow;
    Weak<Material> _brightParts;
    Weak<Material> _blur;
    Weak<Material> _effects;
};

}  // namespace engine
