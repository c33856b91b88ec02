#pragma once

#include <vector>

#include "engine/core/asset.h"
#include "engine/core/dictionary.h"
#include "engine/render/material.h"
#include "engine/render/renderer.h"
#include "engine/render/shader.h"
#include "engine/tasks/routine.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"
#include "race/vehicle/car_events.h"

namespace race {

/// How a car turns invisible.
class GhostEffectSetting : public Asset {
public:
    DESCRIBED(GhostEffectSetting);

    enum class GhostMethod {
        SwapMaterial,  ///< At once.
        BlendAlpha,    ///< The car fades out, and a hypercar's ghost fades in.
    };

    // A material whose shader is not listed keeps it. Its values stay either way.
    void ToGhostShader(Material& material) const { SwitchShader(material, _ghostShaderDict); }
    void ToDefaultShader(Material& material) const { SwitchShader(material, _defaultShaderDict); }

    GhostMethod Method = GhostMethod::SwapMaterial;
    float EnterDuration = 0;
    float ExitDuration = 0;

private:
    using ShaderTable = Dictionary<Weak<Shader>, Weak<Shader>>;
    static void SwitchShader(Material& material, const ShaderTable& table);

    ShaderTable _ghostShaderDict;
    ShaderTable _defaultShaderDict;
};
DESCRIBED_ENUM(GhostEffectSetting::GhostMethod);

/// Gives the car's body and wheels the look of a ghost while it is invisible.
class GhostLook : public BaseCarEffect {
public:
    DESCRIBED(GhostLook);

    void SwitchInvisible(bool isInvisible);

private:
    struct Part {
        Weak<Renderer> Own;
        Weak<Renderer> Ghost;  ///< Only for a hypercar that fades.
        std::vector<Weak<Material>> Originals;
    };

    void Listen(CarEvents& car) override { On(car.OnChangeInvisible, &GhostLook::SwitchInvisible); }
    void InitSwitchInvisible();
    std::vector<Weak<Material>> InvisibleMaterialsOf(const Part& part) const;
    Routine SetInvisible(bool isInvisible);
    void SetGhostAlpha(float progress);

    Weak<Material> _invisibleMaterial;
    Weak<GhostEffectSetting> _ghostEffectSetting;
    std::vector<Part> _parts;
    RoutineHandle _fade;
};

}  // namespace race
