#include "spare/ui/effects/shine_image_effect.h"

#include "engine/animation/material_tweens.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"

namespace ui {

DESCRIBE(ShineImageEffect, FIELD(_implosionParticle), FIELD(_flareParticle), FIELD(_legendaryShineColor),
         FIELD(_legendaryFlareColor), FIELD(_epicShineColor), FIELD(_epicFlareColor), FIELD(_shineDuration),
         FIELD(_glowDuration), FIELD(_implosionDuration), METHOD(PlayEpicEffect), METHOD(PlayLegendaryEffect));

namespace {

const PropertyId GlowElapsedTime("_GlowElapsedTime");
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

}  // namespace ui
