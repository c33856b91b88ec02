#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/red_dots/notification_node.h"

namespace menu {

/// A panel of further shortcuts, which unrolls below its button. It closes as another screen or popup opens.
class MainMenuShowHideItem : public Component {
public:
    DESCRIBED(MainMenuShowHideItem);

    void ShowAnim();
    void HideAnim();
    /// Has something else come and go with the panel.
    void AddToHideList(Weak<CanvasGroup> group);
    void RemoveFromHideList(Weak<CanvasGroup> group);

private:
    void WhenCreated() override;
    void EachFrame() override;

    void OnShowHide() { _isShow ? HideAnim() : ShowAnim(); }
    void SetItemsActive(bool isOn);
    void Unroll(float target);
    /// From 0, closed, to 1.
    void Draw(float share);
    bool IsTappedAway();

    Weak<RectTransform> BackGround;               ///< It cuts off what lies on it.
    Weak<RectTransform> Items;                    ///< As high as the open panel.
    std::vector<Weak<CanvasGroup>> listItemHide;  ///< What is out of reach while the panel is closed.
    Weak<Transform> Arrow;
    float ArrowOpen = 180;
    float ArrowClose = 0;
    float DurationTime = 0.25f;
    Weak<NotificationNode> mainMenuNotificationNode;  ///< On the button, while the panel is closed.

    bool _isShow = false;
    float _share = 0;
    Tween _unrolling;
};

}  // namespace menu
