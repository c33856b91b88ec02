#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// Slides a line of text that is wider than its parent to and fro, so that all of it can be read. The text begins at
/// its parent's left edge.
class AutoMovingText_PingPong : public Component {
public:
    DESCRIBED(AutoMovingText_PingPong);

    void SetText(std::string text);

private:
    void LateInFrame() override;  ///< A list gives its rows their width only after their texts.

    void Begin();
    void MoveTextLoop(Weak<RectTransform> rect, float leftPoint, float duration);

    Weak<Text> _text;
    bool _autoSize = false;   ///< The letters are as high as the text's rectangle.
    float _speed = 60;        ///< Units a second.
    float _timeDelay = 0.5f;  ///< At either end.

    float _frameWidth = -1;  ///< Until there is a text.
    Tween _sequence;
};

}  // namespace menu
