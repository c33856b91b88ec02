#include "ui/effects/shine_image_effect.h"

#include "engine/animation/material_tweens.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"

namespace ui {

DESCRIBE(ShineEffect, FIELD(_renderer));

namespace {

const PropertyId ShineElapsedTime("_ShineElapsedTime");

}  // namespace

Task<> ShineEffect::ShineTask(float duration) {
    return Sweep(ShineElapsedTime, 0, 1, duration);
}

void ShineEffect::ModifyMesh(GuiMesh& mesh) {
    if (!_material) return;

    const Rect area = RectTransform::Of(this)->LocalRect();
    for (DrawVertex& vertex : mesh.Vertices()) {
        vertex.Extra.y = Math::InverseLerp(area.Min().x, area.Max().x, vertex.Position.x);
        vertex.Extra.z = Math::InverseLerp(area.Min().y, area.Max().y, vertex.Position.y);
    }
}

void ShineEffect::WhenCreated() {
    if (!_renderer->GetMaterial()) return;
    _material = Instantiate(_renderer->GetMaterial());
    _renderer->SetMaterial(_material);
}

Task<> ShineEffect::Sweep(PropertyId property, float from, float to, float seconds) {
    if (_material) co_await Tweens::Property(_material, property, to, seconds).From(from).With(Ease::Linear);
}

}  // namespace ui
