#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// Counts the rank points up, or down, to what the last ranked race has made of them.
class UpgradeRankPointAnimation : public Component {
public:
    DESCRIBED(UpgradeRankPointAnimation);

    /// Does nothing when there is nothing to count, or `from` is negative.
    void Active(int from, int to, float duration);

private:
    void Show(int points);

    Weak<Text> rankPointText;
    Tween rankTween;
};

}  // namespace menu
