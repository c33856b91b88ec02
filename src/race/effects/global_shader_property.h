#pragma once

#include "engine/render/texture.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// Holds the textures that the shaders of a whole scene share.
class GlobalShaderProperty : public Component {
public:
    DESCRIBED(GlobalShaderProperty);

    /// The one that was created last.
    static Weak<GlobalShaderProperty> Instance();

    Weak<Texture> MatCapTexture;        ///< Published as "_CarInGameMatCap".
    Weak<Texture> VoroinoiTexture;      ///< Published as "_VoronoiTex".
    Weak<Texture> HexGrid_SDF_Texture;  ///< The pattern in which new paint spreads over a car.

private:
    void WhenCreated() override;
    void WhenStarted() override;
};

}  // namespace race
