#pragma once

#include "common/components/singleton.h"
#include "engine/core/dictionary.h"
#include "engine/gui/input/pointer_event.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "ui/opening/panel_popup_animation.h"

namespace menu {

/// A bubble with an arrow on each edge, of which the one that faces what it explains shows.
class ShowRoomTooltip : public GuiComponent {
public:
    DESCRIBED(ShowRoomTooltip);

    enum class ArrowDirectType { Top, Bottom, Left, Right };

    void Show(Weak<RectTransform> target);
    void Hide();
    bool IsShowing() const { return _isShowing; }
    void SetText(std::string text) { _text->SetText(std::move(text)); }

private:
    void WhenStarted() override;

    /// Picks the arrow, and moves it along its edge towards the target.
    void SetArrowPosition(Weak<RectTransform> target);

    Weak<PanelPopupAnimation> _panelPopupAnimation;
    Dictionary<ArrowDirectType, Weak<RectTransform>> _arrowTransforms;  ///< Each is anchored to the middle of its edge.
    Weak<Text> _text;
    bool _isShowing = false;
};
DESCRIBED_ENUM(ShowRoomTooltip::ArrowDirectType);

/// The showroom's one tooltip. The next press anywhere closes it.
class ShowRoomTooltipManager : public MonoSingleton<ShowRoomTooltipManager> {
public:
    DESCRIBED(ShowRoomTooltipManager);

    /// Places it on `spawn`. An empty text keeps the last one. While the tooltip shows, this only hides it.
    void ShowTooltip(Weak<RectTransform> target, Weak<RectTransform> spawn, std::string text);

private:
    void LateInFrame() override;

    Weak<RectTransform> _tooltipTransform;
    Weak<ShowRoomTooltip> _tooltip;
};

/// On something that cannot be pressed now: a tap brings up the tooltip, which says why not.
class ShowRoomTooltipTarget : public GuiComponent, public IClickHandler {
public:
    DESCRIBED(ShowRoomTooltipTarget);

    void OnPointerClick(const PointerEvent&) override;

private:
    Weak<RectTransform> _spawnTrans;
};

}  // namespace menu
