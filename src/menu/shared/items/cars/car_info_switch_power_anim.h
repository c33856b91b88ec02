#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/layout/layout_group.h"
#include "engine/gui/rect_transform.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"

namespace menu {

/// Turns a car's panel from its power and stats to its skill and combat items: the two blocks trade places, and one set
/// of rows slides out as the other slides in. The template shows the power.
class CarInfoSwitchPowerAnim : public Component {
public:
    DESCRIBED(CarInfoSwitchPowerAnim);

    /// At once if `isReset`. Of several calls the last one counts.
    Task<> OnSwitchPowerAnim(AccessoryViewState state, bool isReset);

private:
    /// Where a block lies in the template.
    struct Seat {
        Vector2 Position;
        int Index = 0;
    };

    void WhenCreated() override;
    void ReleaseColumns();
    void TakeSeats(bool isSkill);

    Weak<CanvasGroup> combatItemCanvasGroup;
    Weak<CanvasGroup> powerIndexCanvasGroup;
    Weak<RectTransform> combatSkillRect;
    Weak<RectTransform> powerRect;
    Weak<Transform> swapTransform;
    Weak<RectTransform> combatItemLeftRect;
    Weak<RectTransform> combatItemRightRect;
    Weak<RectTransform> powerIndexLeft;
    Weak<RectTransform> powerIndexRight;
    Weak<RectTransform> combatSkillInfoBtnRect;
    Weak<LayoutGroup> powerIndexHG;
    Weak<LayoutGroup> combatItemHG;
    Weak<Image> yellowGlowImg;
    Weak<Image> blueGlowImg;
    Weak<Image> powerBorderImg;
    Weak<Image> combatSkillBorderImg;

    Seat _top;
    Seat _below;
    bool _initSkillLayoutDone = false;
    float _swapAngleTarget = 0;  ///< In degrees; half a turn with each call.
    Tween switchPowerSequence;
};

}  // namespace menu
