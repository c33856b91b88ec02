#pragma once

#include <optional>
#include <vector>

#include "engine/math/color.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace engine {
class Material;
class Renderer;
class Sprite;
class SpriteRenderer;
class WorldText;
}  // namespace engine

namespace race {

enum class GivingDirectionType { None, Straight, WidthAngle, NarrowAngle };
DESCRIBED_ENUM(GivingDirectionType);

enum class BoardType { None, WidthLeft, WidthRight, NarrowLeft, NarrowRight };
DESCRIBED_ENUM(BoardType);

class DirectionArrow;

/// Shows the kind of the coming bend and counts down the metres to it.
class GivingDirectionBoard : public Component {
public:
    DESCRIBED(GivingDirectionBoard);

    void SetDistance(float distance);
    /// Hangs the board on the arrow and shows the arrow's kind of bend.
    void Setup(Weak<DirectionArrow> data);
    void SetDirectionImage(BoardType boardType);

private:
    Weak<WorldText> _distanceText;
    Weak<SpriteRenderer> _boardImage;
    std::vector<Weak<Sprite>> _spriteList;  ///< In the order of `BoardType`, from `WidthLeft` on.
};

/// A roadside arrow in the colour of the road ahead. `GivingDirectionArrows` switches it.
class DirectionArrow : public Component {
public:
    DESCRIBED(DirectionArrow);

    /// Takes the colour of its `DirectionType`.
    void SetArrowColor();
    void FadeInImmediately();
    /// Switches off the renderer and this component.
    void FadeOutImmediately();
    /// A fade that is under way, or over, is left alone.
    void StartFadeOut();

    Weak<race::GivingDirectionBoard> GivingDirectionBoard;  ///< May be absent.
    GivingDirectionType DirectionType = GivingDirectionType::None;
    race::BoardType BoardType = race::BoardType::None;
    Weak<Transform> BoardPosition;

private:
    void WhenCreated() override;
    void EachFrame() override;
    void ShowWithAlpha(float alpha);

    Weak<Renderer> _arrowRenderer;
    float _fadeOutTime = 0.3f;
    Color _straightAngleColor = Colors::Cyan;
    Color _narrowAngleColor = Colors::Red;
    Color _widthAngleMatColor = Colors::Yellow;
    float _defaultAlpha = 1;
    Weak<Material> _defaultMate;

    Color _DefaultColor = Colors::White;
    std::optional<float> _fadeElapsed;
};

}  // namespace race
