#pragma once

#include "engine/animation/tween.h"
#include "engine/scene/component.h"
#include "race/basics/ability.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace race {

/// When enabled, swells an icon that faces the camera, shrinks it away again and disables itself.
class ItemMoving : public Component {
public:
    DESCRIBED(ItemMoving);

    float timeFirstMove = 1;
    float TimeLastMove = 0.3f;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void LateInFrame() override;
    void WhenDisabled() override;
    void SetShown(float share);

    Weak<SpriteRenderer> _image;
    float _maxScale = 5;
    Tween _sequence;
};

/// Shows above the car which item a box has given it.
class ItemCanvasController : public Component {
public:
    DESCRIBED(ItemCanvasController);

    void DefaultSetup();

private:
    void WhenStarted() override;
    void ShowItem(Weak<Sprite> icon);

    Weak<SpriteRenderer> startImage;
    Weak<ItemMoving> _itemMoving;
};

}  // namespace race
