#include "ui/effects/shine_image_effect.h"

#include "engine/animation/material_tweens.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"

namespace ui {

DESCRIBE(ShineEffect, FIELD(_renderer));
DESCRIBE(ShineImageEffect, FIELD(_implosionParticle), FIELD(_flareParticle), FIELD(_legendaryShineColor),
         FIELD(_legendaryFlareColor), FIELD(_epicShineColor), FIELD(_epicFlareColor), FIELD(_shineDuration),
         FIELD(_glowDuration), FIELD(_implosionDuration), METHOD(PlayEpicEffect), METHOD(PlayLegendaryEffect));

namespace {

const PropertyId GlowElapsedTime("_GlowElapsedTime");
const PropertyId ShineElapsedTime("_ShineElapsedTime");
constexpr float FlareToGlowSeconds = 0.4f;

}  // namespace

void ShineImageEffect::PlayEpicEffect() {
    PlayFlareEffect(_epicFlareColor);
    GlowAndShine(_epicShineColor);
}

void ShineImageEffect::PlayFlareEffect(Color color) {
    _flareParticle->Tint = Gradient(color, color);
    _flareParticle->Play();
}

Task<> ShineImageEffect::GlowAndShine(Color color) {
    if (!_material) co_return;

    _material->SetColor(Properties::Tint, color);
    _flareParticle->Play();
    co_await Sweep(GlowElapsedTime, 0, 1, _glowDuration);
    co_await Sweep(GlowElapsedTime, 1, 0, _glowDuration);
    co_await ShineTask(_shineDuration);
}

Task<> ShineImageEffect::LegendaryEffect() {
    _implosionParticle->Play();
    co_await WaitSeconds(_implosionDuration, DestructionToken());
    PlayFlareEffect(_legendaryFlareColor);
    co_await WaitSeconds(FlareToGlowSeconds, DestructionToken());
    GlowAndShine(_legendaryShineColor);
}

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
