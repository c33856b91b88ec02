/*
 * Turns the car's renderers invisible and back by one of two methods. The first call lists the
 * renderers with their materials, and later calls work from that list. SwapMaterial exchanges the
 * materials at once, while BlendAlpha runs a routine that changes shaders, moves the alpha over
 * time and then settles which renderers stay on.
 */
#include "race/effects/body/ghost_look.h"

#include "data/records/enums/car_enums.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/effects/ramp.h"
#include "race/effects/shader_id_lib.h"

namespace race {

DESCRIBE_ENUM(GhostEffectSetting::GhostMethod, SwapMaterial, BlendAlpha);
DESCRIBE(GhostEffectSetting, FIELD(Method), FIELD(EnterDuration), FIELD(ExitDuration), FIELD(_ghostShaderDict),
         FIELD(_defaultShaderDict));
DESCRIBE(GhostLook, FIELD(_invisibleMaterial), FIELD(_ghostEffectSetting));

void GhostEffectSetting::SwitchShader(Material& material, const ShaderTable& table) {
    if (table.ContainsKey(material.GetShader())) material.SetShader(table[material.GetShader()]);
}

void GhostLook::SwitchInvisible(bool isInvisible) {
    // Has to come before the first swap, because it records the materials that the car wears now
    // as the ones to return to.
    if (_parts.empty()) InitSwitchInvisible();

    if (_ghostEffectSetting->Method == GhostEffectSetting::GhostMethod::BlendAlpha) {
        // Two fades at once would write the same alpha values against each other.
        _fade.Stop();
        _fade = StartRoutine(SetInvisible(isInvisible));
        return;
    }
    for (const Part& part : _parts) {
        if (!part.Own) continue;
        part.Own->SetSharedMaterials(isInvisible ? InvisibleMaterialsOf(part) : part.Originals);
        // Without materials there is nothing to swap, so the renderer itself goes off.
        if (part.Originals.empty()) part.Own->SetEnabled(!isInvisible);  // The text of the number plate.
    }
}

void GhostLook::InitSwitchInvisible() {
    const auto& data = _controller->Data();
    const bool hasGhost = data.GetValue(BlackboardKeys::SkillType) == CarType::HyperCar &&
                          _ghostEffectSetting->Method == GhostEffectSetting::GhostMethod::BlendAlpha;
    for (const auto& renderer : data.GetValue(BlackboardKeys::Renderers)) {
        if (!renderer) continue;
        // The reference holds only within this pass, as the next `emplace_back` may move the
        // parts.
        Part& part = _parts.emplace_back(Part{renderer, nullptr, renderer->SharedMaterials()});
        if (!hasGhost || part.Originals.empty()) continue;
        part.Ghost = Instantiate(renderer, renderer->GetObject()->Parent());
        part.Ghost->SetSharedMaterials(InvisibleMaterialsOf(part));
    }
}

std::vector<Weak<Material>> GhostLook::InvisibleMaterialsOf(const Part& part) const {
    // One copy for each slot: 3 originals give the invisible material 3 times.
    return std::vector(part.Originals.size(), _invisibleMaterial);
}

Routine GhostLook::SetInvisible(bool isInvisible) {
    const auto setting = _ghostEffectSetting;
    for (const Part& part : _parts) {
        for (const auto& material : part.Own->OwnMaterials()) setting->ToGhostShader(*material);
        // After an earlier fade to invisible the car's own renderers are off, and fading back in
        // would not be seen.
        part.Own->SetEnabled(true);
        if (part.Ghost) part.Ghost->SetEnabled(true);
    }
    // A quarter of the way in, the car has alpha 0.75 and the ghost 0.25; a quarter of the way out
    // it is the reverse.
    co_await Ramp(isInvisible ? setting->EnterDuration : setting->ExitDuration,
                  Bind(this, [=, this](float share) { SetGhostAlpha(isInvisible ? share : 1 - share); }));

    for (const Part& part : _parts) {
        // Once invisible, the ghost stays on alone. The default shaders return only when the car
        // is visible again.
        part.Own->SetEnabled(!isInvisible);
        if (isInvisible) continue;
        for (const auto& material : part.Own->OwnMaterials()) setting->ToDefaultShader(*material);
        if (part.Ghost) part.Ghost->SetEnabled(false);
    }
}

void GhostLook::SetGhostAlpha(float progress) {
    for (const Part& part : _parts) {
        part.Own->Overrides().SetFloat(ShaderIDLib::Alpha, 1 - progress);
        if (part.Ghost) part.Ghost->Overrides().SetFloat(ShaderIDLib::Alpha, progress);
    }
}

}  // namespace race
