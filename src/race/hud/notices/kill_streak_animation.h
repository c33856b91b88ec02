#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/core/event.h"
#include "engine/gui/canvas.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// The banner's icon and text enter from opposite sides, meet, and leave crossing.
class PlayerCombatNoti_Animation : public Component {
public:
    DESCRIBED(PlayerCombatNoti_Animation);

    void StartShow();

    float MoveShowDuration = 0.05f;

private:
    void WhenDisabled() override { StopRoutines(); }
    Routine Show();
    /// From 1, with the icon beyond the right edge, through 0 to -1.
    void SetApart(float amount);

    float MoveHideDuration = 0.2f;
    float DelayHideTime = 2;
    Weak<RectTransform> AttackSkill;
    Weak<RectTransform> AttackSkillStatus;
    Weak<CanvasGroup> AttackSkillCVG;
    Weak<CanvasGroup> AttackSkillStatusCVG;
    Event<> OnAnimationFinished;
};

struct GradientColor {
    DESCRIBED(GradientColor);

    CornerColors GetVerticalGradientColor() const { return CornerColors::Vertical(Top, Bottom); }

    Color Top = Colors::White;
    Color Bottom = Colors::White;
};

/// Colours the banner's text by the streak, and pops it; from five kills on it shakes.
class PlayerCombatNoti_TextAnimation : public Component {
public:
    DESCRIBED(PlayerCombatNoti_TextAnimation);

    void PlayTextAnim(int attackCount);

private:
    void WhenDisabled() override { _tweenAnim.Kill(); }
    Tween Pop();
    Tween Quake();

    Weak<Transform> _trans;  ///< What shakes.
    Weak<RectTransform> _attackSkillStatus;
    Weak<Text> _attackSkillStatusTxt;
    Weak<Text> _continuousNumber;
    std::vector<GradientColor> _textColors;  ///< For streaks of 1 to 5.
    Weak<PlayerCombatNoti_Animation> _combatNotiAnimation;

    Tween _tweenAnim;
};

}  // namespace race
