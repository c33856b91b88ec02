#pragma once

#include <string>

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "engine/scene/component.h"
#include "race/basics/ability.h"
#include "race/layer.h"
#include "ui/icons/icon_tables.h"

namespace race {

class CombatNotiCellUI;

/// Slides a notice in, holds it, and fades it out.
class CombatNoti_Animation : public Component {
public:
    DESCRIBED(CombatNoti_Animation);

    void StartAnimation();
    /// Hides the notice without telling its cell.
    void StopAnimation();
    /// At once, and as the alpha that it shows at.
    void SetOpacity(float opacity);
    void SetScale(Vector3 newScale) { GetTransform()->SetLocalScale(newScale); }
    void PlayArowAnim();

private:
    void WhenCreated() override;
    void WhenDisabled() override { End(); }
    Routine Show();
    void SetArrowOffset(float offset);
    void End();

    Weak<CombatNotiCellUI> _combatNotiCell;
    Weak<RectTransform> _RectTrans;  ///< Slides from where content puts it to x 0.
    Weak<CanvasGroup> _CanvasGroup;
    Weak<RectTransform> _moveArrow;
    Weak<RectTransform> _backArrow;
    float DurationRectAlpha = 0.2f;
    float DurationAlphaHide = 0.3f;
    float DelayHideTime = 2;

    float RectTransValue = 0;
    float _maxAlpha = 1;
    float _arrowWidth = 0;
    Tween _sequence;
};

/// One notice of the feed: who took out whom, and with what.
class CombatNotiCellUI : public Component {
public:
    DESCRIBED(CombatNotiCellUI);

    /// `isDefend` shows the shield.
    void SetInfo(const std::string& attackerName, const std::string& targetName, Ability::Identity attackItemType,
                 bool isDefend);
    void StartAction() { combatNotiAnimation->StartAnimation(); }
    void StopAction() { combatNotiAnimation->StopAnimation(); }
    void HideCanvasGroup() { combatNotiAnimation->SetOpacity(0); }

    Weak<CombatNoti_Animation> combatNotiAnimation;
    Action<> OnHideCompleted;

private:
    Weak<CombatItemIconSO> combatSkillIconSO;
    Weak<Text> _attackerName;
    Weak<Image> _attackerSkill;
    Weak<Image> _shieldSkill;
    Weak<Text> _deffenderName;
};

}  // namespace race
