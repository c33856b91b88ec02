/*
 * Picks out a car's renderers for one kind of surface and writes surfaces into their materials, at
 * once or as a fade. The choice is made when the set is built, by words in the names of the
 * material and, for some kinds, its shader; later writes skip renderers that are gone. A fade
 * first writes the target values, then moves the slider frame by frame, and finally makes the
 * target current. Running fades are counted globally to drive `IsCarSurfaceTransiting`.
 */
#include "race/model/paint/surface_renderers.h"

#include <algorithm>

#include "data/config/game_flags.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/tasks/wait.h"
#include "race/effects/global_shader_property.h"
#include "race/effects/shader_id_lib.h"

namespace race {
namespace {

struct RunningTransits {
    int Count = 0;
};

// Fades can overlap: when one of two ends, the count goes from 2 to 1 and the flag stays set until
// the other ends too.
void CountTransit(int change) {
    int& count = Global<RunningTransits>().Count;
    count = std::max(count + change, 0);
    ConfigData::Flags().IsCarSurfaceTransiting = count > 0;
}

bool HasCarSurfaceShader(const Material& material) {
    return ShaderNameContains(material, "CarSurface");
}

}  // namespace

bool NameContains(const Object& object, std::string_view word) {
    return object.Name().find(word) != std::string::npos;
}

bool ShaderNameContains(const Material& material, std::string_view word) {
    return material.GetShader() && NameContains(*material.GetShader(), word);
}

SurfaceRenderers::SurfaceRenderers(const SceneMember& car, bool (*belongs)(const Material&))
    : _renderers(car.FindAllInChildren<Renderer>()) {
    std::erase_if(_renderers, [&](Weak<Renderer> renderer) {
        return !renderer->SharedMaterial() || !belongs(*renderer->SharedMaterial());
    });
}

SurfaceRenderers SurfaceRenderers::Body(const SceneMember& car) {
    return {car, [](const Material& material) { return NameContains(material, "Body"); }};
}

SurfaceRenderers SurfaceRenderers::Rims(const SceneMember& car) {
    return {car, [](const Material& material) {
                return NameContains(material, "Rim_Sport") || NameContains(material, "Rim_Pickup");
            }};
}

SurfaceRenderers SurfaceRenderers::Glass(const SceneMember& car) {
    return {car,
            [](const Material& material) { return NameContains(material, "Glass") && HasCarSurfaceShader(material); }};
}

// Goes by the shader and rules out rims and glass by name, so a material need not have "Body" in
// its name.
SurfaceRenderers SurfaceRenderers::Paintable(const SceneMember& car) {
    return {car, [](const Material& material) {
                return HasCarSurfaceShader(material) && !NameContains(material, "Rim") &&
                       !NameContains(material, "Glass");
            }};
}

std::vector<Weak<Renderer>> SurfaceRenderers::Live() const {
    auto live = _renderers;
    std::erase_if(live, [](Weak<Renderer> renderer) { return !renderer; });
    return live;
}

template <class Write>
void SurfaceRenderers::WriteMaterials(Write write) const {
    // Renderers that share a material write the same values to it more than once.
    for (const auto& renderer : _renderers) {
        if (renderer && renderer->SharedMaterial()) write(*renderer->SharedMaterial());
    }
}

void SurfaceRenderers::Show(const CarSurface& surface) const {
    WriteMaterials([&](Material& material) {
        surface.ApplyMaterial(material);
        // The surface is now in the current values, so the slider can leave the target of an
        // earlier fade.
        material.SetFloat(ShaderIDLib::Slider, 0);
    });
}

// Takes its arguments by value, since the coroutine goes on using them after the caller's own may
// be gone.
Task<> SurfaceRenderers::Fade(SurfaceRenderers targets, Shared<CarSurface> surface, float speed,
                              CancellationToken token) {
    // Lives as long as the coroutine's frame, so a cancelled fade is counted down as well.
    const SurfaceTransit transit;
    const auto textures = GlobalShaderProperty::Instance();
    targets.WriteMaterials([&](Material& material) {
        if (textures) material.SetTexture(ShaderIDLib::RimTex, textures->HexGrid_SDF_Texture);
        surface->ApplyNewMaterial(material);
    });
    for (float progress = 0; progress < 1;) {
        // At speed 0.9 and 0.1 seconds a frame, progress grows by 0.09 and passes 1 in the twelfth
        // step, at 1.08. A speed of 0 would keep the loop running until it is cancelled.
        progress += Time::Delta() * speed;
        targets.WriteMaterials([&](Material& material) { material.SetFloat(ShaderIDLib::Slider, progress); });
        // A cancelled fade stops at this wait and does not reach the final `Show`.
        co_await NextFrame(token);
    }
    targets.Show(*surface);
}

SurfaceTransit::SurfaceTransit() {
    CountTransit(1);
}

SurfaceTransit::~SurfaceTransit() {
    CountTransit(-1);
}

}  // namespace race
