#pragma once

#include "engine/effects/video_player.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/items/abilities/ability_view.h"
#include "menu/shared/items/abilities/combat_skill_item.h"

namespace menu {

/// A panel with all combat items of the game. The player picks one and steps through its levels.
class PopupCombatItemInfoSkill : public Component {
public:
    DESCRIBED(PopupCombatItemInfoSkill);

    /// Begins at its first level, unless it is the one in view.
    void OnShowCombatItemInfo(Shared<CombatItemInfo> combatItemInfo);
    void OnShowSkillInfoByLevel(int level);

private:
    void WhenCreated() override;
    void WhenEnabled() override;

    void OnShowSkillInfo();
    void StepDown() { OnShowSkillInfoByLevel(_currentPreviewLevel - 1); }
    void StepUp() { OnShowSkillInfoByLevel(_currentPreviewLevel + 1); }

    Weak<CombatItemIconSO> combatItemIconSO;
    std::vector<Weak<Image>> combatSkillIconImgs;
    Weak<Text> _currentSkillLevelTxt;
    Weak<Text> skillNameTxt;
    Weak<Text> skillDescriptionTxt;
    Weak<Button> prePreviewButton;
    Weak<Button> nextPreviewButton;
    Weak<Text> skillEffectDescriptionTxt;
    Weak<Transform> skillEffectContainer;
    Weak<VideoPlayer> videoPreview;
    Weak<CombatSkillItem> _combatSkillItem;
    Weak<Transform> _combatSkillItemContainer;

    Shared<CombatItemInfo> _currentCombatItemInfo;
    int _currentPreviewLevel = 1;
    MonoPool<Text> _skillEffectTxtHolder;
    MonoPool<CombatSkillItem> _combatSkillItemPool;
};

}  // namespace menu
