#pragma once

#include "data/records/cars/car_data.h"
#include "engine/effects/video_player.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/items/abilities/ability_view.h"
#include "menu/shared/items/abilities/skill_data.h"
#include "ui/icons/icon_tables.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Explains a car's skill or a combat item: what it does at its level, what higher levels add, and a clip of it at
/// work.
class PopupSkillInfo : public LayerBase {
public:
    DESCRIBED(PopupSkillInfo);

    enum class SkillTypeView { CarSkill, ItemSkill };

    // `isActiveButton` lets the player step through the levels.

    void OnShowCarCombatSkillInfo(const SkillData& skillData, bool isActiveButton);
    /// The skill of an owned car, at the level that the car gives it.
    void OnShowCarCombatSkillInfo(const Shared<CarData>& carData, bool isActiveButton);
    void OnShowCombatItemInfo(const Shared<CombatItemLevel>& combatItemLevel, bool isActiveButton);

    void OnShowSkillInfoByLevel(int level);

private:
    void WhenCreated() override;

    void Begin(SkillTypeView view, int id, int level, Weak<Sprite> icon, bool isActiveButton);
    void UpdateBackGround();
    void OnShowSkillInfo();
    void ShowSkillEffectInfo(const AbilityPage& page);
    void StepDown() { OnShowSkillInfoByLevel(_currentPreviewLevel - 1); }
    void StepUp() { OnShowSkillInfoByLevel(_currentPreviewLevel + 1); }
    void OnClosePanel();

    Weak<CombatItemIconSO> combatItemIconSO;
    Weak<CarMainSkillIconSO> carMainSkillIconSO;
    std::vector<Weak<Image>> combatSkillIconImgs;
    std::vector<Weak<Image>> skillBackgrounds;
    std::vector<Weak<Image>> combatItemBgs;
    std::vector<Weak<Image>> starImgs;  ///< Only combat items have them.
    Weak<Text> currentSkillLevelTxt;
    Weak<Text> previewLevelTxt;
    Weak<Text> skillNameTxt;
    Weak<Text> skillDescriptionTxt;
    Weak<SceneObject> levelStepper;  ///< The two buttons, with the level between them.
    Weak<Button> prePreviewButton;
    Weak<Button> nextPreviewButton;
    Weak<Text> skillEffectDescriptionTxt;
    Weak<Transform> skillEffectContainer;
    Weak<VideoPlayer> videoPreview;

    SkillTypeView ViewType = SkillTypeView::CarSkill;
    int _skillId = 0;
    int _currentSkillLevel = 1;
    int _currentPreviewLevel = 1;
    int _maxSkillLevel = 1;
    MonoPool<Text> skillEffectTxtHolder;
};

// The openers.

Task<> OnShowCarCombatSkillInfo(SkillData skillData, bool isActiveButton, Action<> onDone = {});
Task<> OnShowCarCombatSkillInfo(Shared<CarData> carData, bool isActiveButton, Action<> onDone = {});
Task<> OnShowCombatItemInfo(Shared<CombatItemLevel> combatItemLevel, bool isActiveButton, Action<> onDone = {});

}  // namespace menu
