/*
 * Colours a jet's flame from a rim surface. A preset writes a layer's shape and the surface's two
 * colours into a material, and both component routes go through the static `ChangeColor`, which
 * picks a built-in shape by layer. The garage route can be repeated, while the race route uses up
 * its references on the first call.
 */
#include "race/model/paint/jet_engine_setup.h"

#include <algorithm>
#include <utility>

#include "engine/core/describe.h"
#include "race/effects/shader_id_lib.h"

namespace race {

DESCRIBE(EngineEffectPreset, FIELD(Name), FIELD(UseLerpColor), FIELD(Boost), FIELD(Clip), FIELD(Pull));
DESCRIBE(JetEngineSetup, FIELD(carRimMaterialSO), FIELD(_materials), FIELD(particleSystemRenderers));

void EngineEffectPreset::Apply(const CarSurface& surface, Material& material) const {
    material.SetFloat("_UseLerpColor", UseLerpColor ? 1 : 0);
    material.SetFloat("_Boost", Boost);
    material.SetFloat("_Clip", Clip);
    material.SetFloat("_Pull", Pull);
    material.SetColor(ShaderIDLib::BrightColor, surface.Base);
    material.SetColor(ShaderIDLib::DarkColor, surface.Color);
    material.SetColor(ShaderIDLib::Color1, surface.Base);
    material.SetColor(ShaderIDLib::Color2, surface.Color);
}

void JetEngineSetup::ChangeColor(const CarSurface& surfaceData, Material& material, int i) {
    static const EngineEffectPreset layers[] = {{.Boost = 0.88f, .Clip = 0.1f, .Pull = 0.25f},
                                                {.Boost = 2, .Clip = 0, .Pull = 0},
                                                {.UseLerpColor = false, .Boost = 0, .Clip = 0, .Pull = 0}};
    // Clamped to the three shapes, so layer 5 takes the last one and layer -1 the first.
    layers[std::clamp(i, 0, 2)].Apply(surfaceData, material);
    material.SetColor(ShaderIDLib::TintColor, Color::FromBytes(128, 128, 128, 128));
}

void JetEngineSetup::ChangeColor(int rimId) {
    // Needs the rim setup, so it must not follow `ChangeColorInGame`, which lets go of it.
    const auto surface = carRimMaterialSO->GetCarSurface(rimId);
    for (int layer = 0; layer < std::ssize(_materials); ++layer) ChangeColor(*surface, *_materials[layer], layer);
}

void JetEngineSetup::ChangeColorInGame(int rimId) {
    if (!carRimMaterialSO) return;
    // Each renderer gets the second shape, whatever its place in the list.
    constexpr int raceLayer = 1;
    // Emptying the field makes a second call return at the check above.
    const auto surface = std::exchange(carRimMaterialSO, nullptr)->GetCarSurface(rimId);
    for (const auto& renderer : std::exchange(particleSystemRenderers, {})) {
        ChangeColor(*surface, *renderer->OwnMaterial(), raceLayer);  // Another such car may have other rims.
    }
}

}  // namespace race
