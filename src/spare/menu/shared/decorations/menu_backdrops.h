#pragma once

#include <array>
#include <vector>

#include "engine/animation/tween.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/math/curve.h"
#include "menu/layer.h"

namespace menu {

/// Three pictures of the screen's size that scroll down for ever.
class BackgroundAnim : public Component {
public:
    DESCRIBED(BackgroundAnim);

private:
    void WhenStarted() override;
    void EachFrame() override;

    std::vector<Weak<RectTransform>> _rects;
    float _speed = 100;  ///< Units a second.
};

/// Slides a chapter's picture aside when its toggle goes on, and back when it goes off. Then it grows or shrinks.
class BGChapterAnim : public Component {
public:
    DESCRIBED(BGChapterAnim);

private:
    void OnSelectChapter(bool isOn);

    Weak<RectTransform> rectTransform;
    Curve curve;  ///< The scale, over seconds.
    float xPos = 350;
};

/// A row of dots for the pages of a screen. A step moves them all on by one, and then they are back where they were, so
/// that the row seems endless.
class ChangePanelDotAnim : public Component {
public:
    DESCRIBED(ChangePanelDotAnim);

    /// Forwards for 1, backwards for -1.
    void GotoIndex(int index);

private:
    void WhenCreated() override;
    void ResetState();
    void Dress(Weak<Image> dot, float scale, float alpha) const;
    Tween Change(Weak<Image> dot, float scale, float alpha) const;

    std::vector<Weak<Image>> dots;  ///< At least three. The second is the one in view.
    float moveSpeed = 0.3f;         ///< Seconds for a step.
    float minScale = 0;
    float maxScale = 1;
    float minAlpha = 0;
    float maxAlpha = 1;

    std::vector<Vector3> _posOrigins;
    Weak<Image> _imageClone;  ///< Comes in at an end.
    Tween _sequence;
};

}  // namespace menu
