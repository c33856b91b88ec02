#include "race/hud/buttons/button_effects.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/rect_transform.h"

namespace race {

DESCRIBE(SkillIconNotiMove, FIELD(_image), FIELD(startX), FIELD(targetX), FIELD(baseTime), FIELD(timeModifier));
DESCRIBE(EffectItemSprite, FIELD(Sprite));
DESCRIBE(EffectItemSpriteList, FIELD(sprites));

void SkillIconNotiMove::WhenEnabled() {
    Tweens::Kill(this);
    MoveTo(startX);
    Tweens::Value(startX, targetX, baseTime + timeModifier, Bind(this, &SkillIconNotiMove::MoveTo)).With(Ease::OutBack);
}

void SkillIconNotiMove::MoveTo(float x) {
    GetRectTransform()->SetAnchoredX(x);
    _image->SetAlpha(Math::InverseLerp(startX, targetX, x));
}

}  // namespace race
