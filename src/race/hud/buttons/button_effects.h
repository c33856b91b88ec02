#pragma once

#include <vector>

#include "engine/core/asset.h"
#include "engine/gui/graphics/image.h"
#include "race/layer.h"

namespace race {

/// Slides an icon in from the side, fading it in on the way, each time it is enabled.
class SkillIconNotiMove : public GuiComponent {
public:
    DESCRIBED(SkillIconNotiMove);

private:
    void WhenEnabled() override;
    void MoveTo(float x);

    Weak<Image> _image;
    float startX = 0;
    float targetX = 140;
    float baseTime = 0.5f;
    float timeModifier = 0.2f;
};

struct EffectItemSprite {
    DESCRIBED(EffectItemSprite);

    Weak<engine::Sprite> Sprite;
};

/// Pictures of effects, kept for designers.
class EffectItemSpriteList : public Asset {
public:
    DESCRIBED(EffectItemSpriteList);

    std::vector<EffectItemSprite> sprites;
};

}  // namespace race
