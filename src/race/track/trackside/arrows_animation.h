#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/math/color.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace engine {
class CanvasGroup;
class RectTransform;
class Renderer;
}  // namespace engine

namespace race {

/// The running arrows on either side of an LED board.
class ArrowsAnimation : public Component {
public:
    DESCRIBED(ArrowsAnimation);

    using Fades = std::vector<Weak<CanvasGroup>>;

    /// Takes the groups' places as their rest, and their children as the arrows to fade.
    void Init();
    /// Nudges the two groups towards each other, over and over.
    void StartMoveArrow();
    /// Fades one arrow after another, the last first and `duration` seconds each, over and over.
    void StartFadeArrow(const Fades& fades, float duration);
    void ResetArrowFade();
    void ChangeMoveType(Color color);

    const Fades& LeftArrowFade() const { return _leftArrowFade; }
    const Fades& RightArrowFade() const { return _rightArrowFade; }

    float moveDuration = 1;
    std::vector<Weak<Renderer>> arrows;

private:
    void WhenCreated() override { StoreRestPositions(); }
    void StoreRestPositions();

    Weak<RectTransform> _leftArrows;
    Weak<RectTransform> _rightArrows;
    Fades _leftArrowFade;
    Fades _rightArrowFade;
    Vector2 _leftArrowsPos;
    Vector2 _rightArrowsPos;
    Tween _nudging;
};

}  // namespace race
