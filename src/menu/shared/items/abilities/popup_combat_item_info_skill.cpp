/*
 * Lists the configured combat items as selectable cells and shows the chosen one level by level.
 * Enabling the panel fills the cells, and a selected cell calls OnShowCombatItemInfo, which stores
 * the item and starts at level 1. Level changes pass through OnShowSkillInfoByLevel, which clamps
 * them before OnShowSkillInfo redraws the page.
 */
#include "menu/shared/items/abilities/popup_combat_item_info_skill.h"

#include "data/config/combat_queries.h"
#include "data/display/level_texts.h"
#include "engine/core/describe.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(PopupCombatItemInfoSkill, FIELD(combatItemIconSO), FIELD(combatSkillIconImgs), FIELD(_currentSkillLevelTxt),
         FIELD(skillNameTxt), FIELD(skillDescriptionTxt), FIELD(prePreviewButton), FIELD(nextPreviewButton),
         FIELD(skillEffectDescriptionTxt), FIELD(skillEffectContainer), FIELD(videoPreview), FIELD(_combatSkillItem),
         FIELD(_combatSkillItemContainer), METHOD(StepDown), METHOD(StepUp));

void PopupCombatItemInfoSkill::WhenCreated() {
    // Both pools must be set up before they are used: WhenEnabled takes cells from one, and
    // OnShowSkillInfo takes text lines from the other.
    _skillEffectTxtHolder = {skillEffectDescriptionTxt, skillEffectContainer};
    _combatSkillItemPool = {_combatSkillItem, _combatSkillItemContainer};
}

void PopupCombatItemInfoSkill::WhenEnabled() {
    _combatSkillItemPool.BeginSetup();
    for (const auto& item : ConfigData::GetCombatItemInfos()) {
        const auto cell = _combatSkillItemPool.Get();
        cell->UpdateContent(item);
        // A cell that already has a callback keeps it, as this runs again each time the panel is
        // enabled.
        if (!cell->OnSelectCombatSkillItem)
            cell->OnSelectCombatSkillItem = Bind(this, &PopupCombatItemInfoSkill::OnShowCombatItemInfo);
    }
    _combatSkillItemPool.EndSetup();
}

void PopupCombatItemInfoSkill::OnShowCombatItemInfo(Shared<CombatItemInfo> combatItemInfo) {
    // Choosing the item in view again keeps the level that the player has stepped to.
    if (_currentCombatItemInfo && _currentCombatItemInfo->Id == combatItemInfo->Id) return;

    _currentCombatItemInfo = combatItemInfo;
    const auto icon = combatItemIconSO->GetIconSource(combatItemInfo->Id);
    for (const auto& image : combatSkillIconImgs) QuorUtils::TrySetSprite(image, icon);
    OnShowSkillInfoByLevel(1);
}

void PopupCombatItemInfoSkill::OnShowSkillInfoByLevel(int level) {
    if (!_currentCombatItemInfo) return;

    // The inner max keeps the upper bound at 1 or more, since std::clamp needs bounds in order.
    // With 5 upgrade infos level 6 becomes 5, and with none every level becomes 1.
    _currentPreviewLevel = std::clamp(level, 1, std::max(_currentCombatItemInfo->UpgradeInfos.Count(), 1));
    OnShowSkillInfo();
}

void PopupCombatItemInfoSkill::OnShowSkillInfo() {
    const auto page = PageOfCombatItem(_currentCombatItemInfo->Id, _currentPreviewLevel);
    prePreviewButton->SetInteractable(_currentPreviewLevel > 1);
    nextPreviewButton->SetInteractable(_currentPreviewLevel < _currentCombatItemInfo->UpgradeInfos.Count());
    _currentSkillLevelTxt->SetText(QuorUtils::GetLevelTxt(_currentPreviewLevel));
    skillNameTxt->SetText(page.Name);
    skillDescriptionTxt->SetText(page.Description);
    ShowEffects(_skillEffectTxtHolder, page);
    PlayPreview(videoPreview, page);
}

}  // namespace menu
