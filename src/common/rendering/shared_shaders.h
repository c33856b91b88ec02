#pragma once

#include <string_view>

#include "common/layer.h"
#include "engine/render/material.h"

namespace common {

class GlobalMaterial : public Asset {
public:
    DESCRIBED(GlobalMaterial);

    /// "ScriptableObjects/GlobalMaterial"; looked for on every call until it is found.
    static Weak<GlobalMaterial> Instance();

    Weak<Material> DecalPainterMaterial;
};

/// The shaders that a car's body, glass, rims and tyres are switched between.
class GlobalShader : public Asset {
public:
    DESCRIBED(GlobalShader);

    /// "ScriptableObjects/GlobalShader"; looked for only once.
    static Weak<GlobalShader> Instance();

    Weak<Shader> CarSurfaceShader;
    Weak<Shader> CarSurfaceNitroShader;
    Weak<Shader> CarSurfaceChangeColorShader;
    Weak<Shader> CarSurfaceMatCapShader;
    Weak<Shader> CarSurfaceGlassInGame;
    Weak<Shader> TorvicMatCapShader;
    Weak<Shader> Unlit;
    Weak<Shader> UnlitRotateWheel;
    Weak<Shader> LitRotateWheel;
    Weak<Shader> TireRotation;
};

/// The names of the standard shaders.
namespace ShaderLib {

constexpr std::string_view Lit = "lit";
constexpr std::string_view SimpleLit = Lit;
constexpr std::string_view BakedLit = Lit;
constexpr std::string_view ComplexLit = Lit;
constexpr std::string_view Unlit = "unlit";
constexpr std::string_view ParticleLit = "blended";
constexpr std::string_view ParticleSimpleLit = ParticleLit;
constexpr std::string_view DefaultUIShaderName = "gui";

inline Weak<Shader> DefaultUI() {
    return Shader::Find(DefaultUIShaderName);
}

}  // namespace ShaderLib
}  // namespace common
