/*
 * Colours and fades roadside arrows, and fills in the board that can hang on one. An arrow's state
 * is its base colour and an optional fade clock: StartFadeOut sets the clock going, EachFrame
 * turns it into an alpha, and the two immediate calls clear it. Colour changes all pass through
 * ShowWithAlpha.
 */
#include "race/track/trackside/direction_arrow.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/text/world_text.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/transform.h"

namespace race {
namespace {

const PropertyId ArrowColorProperty("_BaseColor");

}  // namespace

DESCRIBE_ENUM(GivingDirectionType, None, Straight, WidthAngle, NarrowAngle);
DESCRIBE_ENUM(BoardType, None, WidthLeft, WidthRight, NarrowLeft, NarrowRight);
DESCRIBE(GivingDirectionBoard, FIELD(_distanceText), FIELD(_boardImage), FIELD(_spriteList));
DESCRIBE(DirectionArrow, FIELD(GivingDirectionBoard).Optional(), FIELD(DirectionType), FIELD(BoardType),
         FIELD(BoardPosition).Optional(), FIELD(_arrowRenderer), FIELD(_fadeOutTime), FIELD(_straightAngleColor),
         FIELD(_narrowAngleColor), FIELD(_widthAngleMatColor), FIELD(_defaultAlpha), FIELD(_defaultMate));

void GivingDirectionBoard::SetDistance(float distance) {
    // Fractions are cut off, not rounded, so 99.9 shows as 99m.
    _distanceText->SetText(fmt::format("{}m", Math::TruncateToInt(distance)));
}

void GivingDirectionBoard::Setup(Weak<DirectionArrow> data) {
    GetObject()->SetParent(data->BoardPosition, Keep::LocalPose);
    GetTransform()->SetLocalPosition(Vectors::Zero);
    SetDirectionImage(data->BoardType);
}

void GivingDirectionBoard::SetDirectionImage(BoardType boardType) {
    // Sprites start at WidthLeft, so NarrowLeft gives index 2. None gives -1, which the check
    // turns away, leaving the present sprite in place.
    const int index = static_cast<int>(boardType) - static_cast<int>(BoardType::WidthLeft);
    if (index >= 0 && index < std::ssize(_spriteList)) _boardImage->SetSprite(_spriteList[index]);
}

void DirectionArrow::WhenCreated() {
    if (GivingDirectionBoard) GivingDirectionBoard->SetDirectionImage(BoardType);
}

void DirectionArrow::SetArrowColor() {
    _arrowRenderer->SetSharedMaterial(_defaultMate);
    // With None no line applies and the colour stays as it was, white at first.
    if (DirectionType == GivingDirectionType::NarrowAngle) _DefaultColor = _narrowAngleColor;
    if (DirectionType == GivingDirectionType::WidthAngle) _DefaultColor = _widthAngleMatColor;
    if (DirectionType == GivingDirectionType::Straight) _DefaultColor = _straightAngleColor;
    ShowWithAlpha(_DefaultColor.a);
}

void DirectionArrow::FadeInImmediately() {
    // Clearing the clock stops a running fade from overwriting the alpha on the next frame, and
    // lets StartFadeOut work again.
    _fadeElapsed.reset();
    _arrowRenderer->SetEnabled(true);
    ShowWithAlpha(_defaultAlpha);
}

void DirectionArrow::FadeOutImmediately() {
    _fadeElapsed.reset();
    _arrowRenderer->SetEnabled(false);
    SetEnabled(false);
}

void DirectionArrow::StartFadeOut() {
    // The clock stays set after the fade has ended, so a repeated call can't make the arrow flash
    // up again.
    if (!_fadeElapsed) _fadeElapsed = 0;
}

void DirectionArrow::EachFrame() {
    if (!_fadeElapsed) return;

    *_fadeElapsed += Time::Delta();
    // With a fade time of 0.3, the alpha is 0.5 after 0.15 seconds. The comparison holds it at 0
    // afterwards, and also keeps a fade time of 0 from being divided by.
    ShowWithAlpha(*_fadeElapsed < _fadeOutTime ? 1 - *_fadeElapsed / _fadeOutTime : 0);
}

void DirectionArrow::ShowWithAlpha(float alpha) {
    // Only the alpha varies here; `_DefaultColor` itself is kept for the next call.
    _arrowRenderer->Overrides().SetColor(ArrowColorProperty, _DefaultColor.WithAlpha(alpha));
}

}  // namespace race
