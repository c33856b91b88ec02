/*
 * Finds two shared assets by their content paths and keeps a handle to each in global storage, so
 * that a successful search need not be repeated.
 */
#include "common/rendering/shared_shaders.h"

#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"

namespace common {

DESCRIBE(GlobalMaterial, FIELD(DecalPainterMaterial));

Weak<GlobalMaterial> GlobalMaterial::Instance() {
    auto& instance = Global<Weak<GlobalMaterial>>();
    // An absent handle starts a new search, so an asset that becomes available later is still
    // found.
    if (!instance) instance = Content::Find<GlobalMaterial>("ScriptableObjects/GlobalMaterial");
    return instance;
}

DESCRIBE(GlobalShader, FIELD(CarSurfaceShader), FIELD(CarSurfaceNitroShader), FIELD(CarSurfaceChangeColorShader),
         FIELD(CarSurfaceMatCapShader), FIELD(CarSurfaceGlassInGame), FIELD(TorvicMatCapShader), FIELD(Unlit),
         FIELD(UnlitRotateWheel), FIELD(LitRotateWheel), FIELD(TireRotation));

Weak<GlobalShader> GlobalShader::Instance() {
    // The search is the member's initialiser, so it runs when the global Loaded is made, and an
    // absent result is kept as well.
    struct Loaded {
        Weak<GlobalShader> Instance = Content::Find<GlobalShader>("ScriptableObjects/GlobalShader");
    };
    return Global<Loaded>().Instance;
}

}  // namespace common
