#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "menu/layer.h"

namespace menu {

/// A button in a list that folds away.
class ExpandItem : public GuiComponent {
public:
    DESCRIBED(ExpandItem);

    /// From 0, folded away and out of reach, to 1 in its place.
    void SetUnfolded(float share, float place);

private:
    Weak<CanvasGroup> CanvasGroup;
};

/// A column of buttons that folds into the toggle at its foot, and out of it again.
class ExpandItemGroup : public GuiComponent {
public:
    DESCRIBED(ExpandItemGroup);

    /// They take their places as far as the column is unfolded. An empty list locks the toggle.
    void Setup(std::vector<Weak<ExpandItem>> items);
    /// The toggle's tap.
    void OnChangeState() { _isExpanding ? StartContract() : StartExpand(); }
    void StartExpand() { Animate(true); }
    void StartContract() { Animate(false); }
    void QuickContract();

private:
    void WhenCreated() override;

    void Animate(bool isExpanding);
    void Show(float share);

    float Spacing = 12;
    bool IsReverse = false;  ///< The column grows downwards.
    Weak<RectTransform> _arrowTrans;
    Weak<RectTransform> _backgroundTrans;
    Weak<Button> _expandButton;
    Weak<Image> _expandImage;
    float _duration = 0.5f;

    std::vector<Weak<ExpandItem>> _expandItems;
    float _defaultBackgroundHeight = 0;
    bool _isExpanding = false;
    float _share = 0;  ///< How far it is unfolded.
    Tween _tween;
};

}  // namespace menu
