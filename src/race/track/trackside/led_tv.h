#pragma once

#include <string>
#include <vector>

#include "engine/animation/ease.h"
#include "engine/math/color.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace engine {
class Renderer;
class WorldText;
}  // namespace engine

namespace race {

class ArrowsAnimation;

/// The board on the gantry, which shows the start countdown.
class LedTV : public Component {
public:
    DESCRIBED(LedTV);

    void SetText(const std::string& text, Color color);
    /// With `isPlayAnim` the text lands with a jolt.
    void TextAnimation(const std::string& text, Color color, bool isPlayAnim);
    /// Sweeps the screen's picture to its bright part and back.
    void FlashTransition();
    void ChangeArrowMove(Color color);

private:
    void SetScreenOffset(float offset);

    Weak<Renderer> _meshRenderer;
    std::vector<Weak<WorldText>> _countText;
    Weak<Transform> _textTransform;
    Ease _easeType = Ease::OutQuad;
    Weak<ArrowsAnimation> _arrowsAnimation;
};

}  // namespace race
