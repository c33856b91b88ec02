/*
 * Changes how GUI graphics look, either by recolouring their mesh or by setting values on their
 * material. The card effect is a routine that plays two ramps in sequence, one on the card and
 * then one on the explosion.
 */
#include "spare/race/effects/gui/graphic_looks.h"

#include "engine/core/describe.h"
#include "engine/render/material.h"
#include "race/effects/ramp.h"
#include "race/effects/shader_id_lib.h"

namespace race {

DESCRIBE(HorizontalGradientEffect, FIELD(_graphic), FIELD(leftColor), FIELD(rightColor));
DESCRIBE(UIMaskSetter, FIELD(_maskTexture), FIELD(_renderer));
DESCRIBE(LegendaryCardEffect, FIELD(_legendaryCard), FIELD(_legendaryCardExplosion), FIELD(_implosionDuration),
         FIELD(_explosionDuration));
DESCRIBE(TurnOffAutoSize, FIELD(_text));

void HorizontalGradientEffect::ModifyMesh(GuiMesh& mesh) {
    if (IsActiveAndEnabled()) PaintGradient(mesh, Axis::AxisX, leftColor, rightColor);
}

void HorizontalGradientEffect::WhenDisabled() {
    // ModifyMesh does nothing once disabled, so the mesh has to be rebuilt to lose the gradient.
    if (_graphic) _graphic->MarkMeshDirty();
}

void UIMaskSetter::WhenStarted() {
    _renderer->GetMaterial()->SetTexture(ShaderIDLib::Mask, _maskTexture);
}

void LegendaryCardEffect::PlayEffect() {
    // A run still in progress would write to the same materials.
    StopRoutines();
    StartRoutine(Reveal());
}

Routine LegendaryCardEffect::Reveal() {
    static constexpr float Over = 2;
    const auto card = _legendaryCard->GetMaterial();
    const auto explosion = _legendaryCardExplosion->GetMaterial();
    // Parks the explosion at 2, beyond the 0 to 1 it sweeps later, since an interrupted run may
    // have left it midway.
    explosion->SetFloat(ShaderIDLib::ElapsedTime, Over);
    // The card runs from 0 to 2, so it is at 1 halfway through.
    co_await Ramp(_implosionDuration, [card](float share) { card->SetFloat(ShaderIDLib::ElapsedTime, share * Over); });
    co_await Ramp(_explosionDuration,
                  [explosion](float share) { explosion->SetFloat(ShaderIDLib::ElapsedTime, share); });
    card->SetFloat(ShaderIDLib::ElapsedTime, 0);
    explosion->SetFloat(ShaderIDLib::ElapsedTime, Over);
}

}  // namespace race
