#include "race/items/visuals/electric_current.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/random.h"
#include "engine/render/mesh_renderer.h"

namespace race {

DESCRIBE(ShockwaveElectricCurrentController, FIELD(renderer), FIELD(_defaultMaterial), FIELD(scrollSpeedX));

void ShockwaveElectricCurrentController::WhenEnabled() {
    _speed = scrollSpeedX * Random::Range(0.9f, 1.1f);
    renderer->SetEnabled(true);
    renderer->SetSharedMaterial(_defaultMaterial);
}

void ShockwaveElectricCurrentController::EachFrame() {
    _offset = Math::Repeat(_offset + _speed * Time::Delta(), 1);
    renderer->Overrides().SetVector("_Tiling", {1, 1, _offset, 0});
}

}  // namespace race
