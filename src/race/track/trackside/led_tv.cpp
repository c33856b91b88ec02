/*
 * Drives a countdown board: text and colour go to a list of labels, while tweens move the text's
 * scale and the screen's picture. The flash feeds its values to `SetScreenOffset`, which writes
 * them to the material.
 */
#include "race/track/trackside/led_tv.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/text/world_text.h"
#include "engine/scene/transform.h"
#include "race/track/trackside/arrows_animation.h"

namespace race {
namespace {

constexpr Vector3 LandedTextScale{0.6f, 0.6f, 1};
constexpr float TextLandingSeconds = 0.2f;
constexpr float RestingScreenOffset = 1.35f;
constexpr float FlashScreenOffset = 1.95f;
constexpr float FlashSeconds = 0.5f;

/// The scale, then the offset, of "_MainTex".
const PropertyId ScreenTilingProperty("_Tiling");

}  // namespace

DESCRIBE(LedTV, FIELD(_meshRenderer), FIELD(_countText), FIELD(_textTransform), FIELD(_easeType),
         FIELD(_arrowsAnimation), METHOD(FlashTransition));

void LedTV::SetText(const std::string& text, Color color) {
    for (const auto& label : _countText) {
        label->SetText(text);
        label->SetColor(color);
    }
}

void LedTV::TextAnimation(const std::string& text, Color color, bool isPlayAnim) {
    SetText(text, color);
    // The text shrinks from full size to 0.6 in 0.2 seconds. Without the animation its scale is
    // left as it is.
    if (isPlayAnim)
        Tweens::Scale(_textTransform, LandedTextScale, TextLandingSeconds).From(Vectors::One).With(_easeType);
}

void LedTV::FlashTransition() {
    // The halves run in turn, from 1.35 to 1.95 and back, so the picture ends at its resting
    // offset after one second.
    const Action<float> show = Bind(this, &LedTV::SetScreenOffset);
    Tweens::Sequence(this)
        .Append(Tweens::Value(RestingScreenOffset, FlashScreenOffset, FlashSeconds, show))
        .Append(Tweens::Value(FlashScreenOffset, RestingScreenOffset, FlashSeconds, show));
}

void LedTV::ChangeArrowMove(Color color) {
    _arrowsAnimation->ChangeMoveType(color);
}

void LedTV::SetScreenOffset(float offset) {
    const auto material = _meshRenderer->OwnMaterial();
    // Read back first, so that the scale in x and y survives the write.
    const Vector4 tiling = material->GetVector(ScreenTilingProperty);
    material->SetVector(ScreenTilingProperty, {tiling.x, tiling.y, offset, 0});
}

}  // namespace race
