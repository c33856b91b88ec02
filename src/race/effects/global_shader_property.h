#pragma once

#include "common/components/singleton.h"
#include "engine/render/texture.h"
#include "race/layer.h"

namespace race {

/// Holds the textures that the shaders of a whole scene share. The last one created is the instance.
class GlobalShaderProperty : public SingleInstance<GlobalShaderProperty> {
public:
    DESCRIBED(GlobalShaderProperty);

    Weak<Texture> MatCapTexture;        ///< Published as "_CarInGameMatCap".
    Weak<Texture> VoroinoiTexture;      ///< Published as "_VoronoiTex".
    Weak<Texture> HexGrid_SDF_Texture;  ///< The pattern in which new paint spreads over a car.

private:
    void WhenCreated() override { Current() = this; }
    void WhenStarted() override;
};

}  // namespace race
