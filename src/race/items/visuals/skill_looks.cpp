#include "race/items/visuals/skill_looks.h"

#include "engine/core/describe.h"
#include "engine/gui/controls/slider.h"
#include "race/effects/ramp.h"
#include "race/effects/shader_id_lib.h"
#include "race/items/skills/meteor.h"

namespace race {

DESCRIBE(MeteorEffect::MatFloat, FIELD(Renderer), FIELD(MaxValue));
DESCRIBE(MeteorEffect, FIELD(_meteorSkill), FIELD(Dome), FIELD(FrontAura), FIELD(Glow), FIELD(_fadeInDuration),
         FIELD(_fadeOutDuration));
DESCRIBE(FictionEffect, FIELD(_particles), FIELD(_meshRenderers), FIELD(_fictionLineRenderers), FIELD(_wheelParticles),
         FIELD(_wheelRoots), FIELD(_angleRotation), FIELD(_timer));

void MeteorEffect::WhenCreated() {
    _meteorSkill->OnSkillEnded += Bind(this, &MeteorEffect::FadeOut);
}

void MeteorEffect::Fade(float from, float to, float seconds) {
    StopRoutines();
    StartRoutine(Ramp(seconds, Bind(this, [=, this](float share) {
                          const float ratio = Math::Lerp(from, to, share);
                          Dome.SetValueAtRatio(ShaderIDLib::Dissolve, 1 - ratio);
                          FrontAura.SetValueAtRatio(ShaderIDLib::Dissolve, 1 - ratio);
                          Glow.SetValueAtRatio(ShaderIDLib::Alpha, ratio);
                      })));
}

void FictionEffect::SetEffect(bool isActive) {
    for (const auto& particles : _particles) isActive ? particles->Play() : particles->Stop();
    for (const auto& mesh : _meshRenderers) mesh->SetEnabled(isActive);
    for (const auto& line : _fictionLineRenderers) line->SetEnabled(isActive);
}

void FictionEffect::SetEffectActive(bool isActive) {
    if (isActive) SetEffect(true);
    StopRoutines();
    StartRoutine(SetWheelAction(isActive));
}

void FictionEffect::WhenCreated() {
    BaseCarEffect::WhenCreated();
    SetEffect(false);
}

void FictionEffect::Listen(CarEvents& car) {
    On(car.OnPlayerFictionSkillVFX, &FictionEffect::SetEffectActive);
    On(car.OnRevEnd, &FictionEffect::PlayWheelParticles);
}

void FictionEffect::PlayWheelParticles() {
    for (const auto& particles : _wheelParticles) particles->Play();
}

Routine FictionEffect::SetWheelAction(bool isAction) {
    const float from = _unfolded;
    co_await Ramp(_timer, Bind(this, [=, this](float share) { Unfold(Math::Lerp(from, isAction ? 1 : 0, share)); }));
    if (!isAction) SetEffect(false);
}

void FictionEffect::Unfold(float share) {
    _unfolded = share;
    for (const auto& root : _wheelRoots) root->SetLocalEulerAngles({_angleRotation * share, 0, 0});
    for (const auto& line : _fictionLineRenderers) line->Overrides().SetFloat(ShaderIDLib::Slider, share);
    for (const auto& particles : _particles) particles->GetTransform()->SetLocalScale(Vector3(share));
}

}  // namespace race
