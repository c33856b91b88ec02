/*
 * Runs the popup that explains a car skill or a combat item. The free functions at the end open
 * the layer with a fill callback, which calls the matching member on it. Each of those members
 * works out an id, a level and an icon and passes them to Begin, which resets the shared state and
 * draws. Later steps go through OnShowSkillInfoByLevel, which clamps the level and draws again
 * from the same state.
 */
#include "menu/shared/items/abilities/popup_skill_info.h"

#include "data/config/car_queries.h"
#include "data/display/level_texts.h"
#include "engine/core/describe.h"
#include "ui/layers/open_layer.h"
#include "ui/setters/safe_setters.h"

namespace menu {
namespace {

constexpr int MinSkillLevel = 1;
constexpr int MaxCarSkillLevel = 5;
constexpr int MaxItemLevel = 10;

void EnableAll(const std::vector<Weak<Image>>& images, bool isEnabled) {
    for (const auto& image : images) image->SetEnabled(isEnabled);
}

/// The magnet and the radar work by themselves, so how often they can be used tells the player nothing.
std::vector<SkillEffectType> HiddenEffectsOf(int combatItemId) {
    constexpr int Magnet = 11;
    constexpr int Radar = 12;
    // Item 11 yields a list with Usage alone, while item 3 yields an empty list, so nothing is
    // hidden.
    if (combatItemId == Magnet || combatItemId == Radar) return {SkillEffectType::Usage};
    return {};
}

template <class Fill>
Task<> OpenSkillInfo(Fill fill, Action<> onDone) {
    // The fill callback receives the PopupSkillInfo layer, which lets the three openers share this
    // call and differ only in what they show.
    return OpenLayer<PopupSkillInfo>(ShowLayerData::NormalPopup(LayerType::PopupDetailSkillAndItem), std::move(fill),
                                     std::move(onDone));
}

}  // namespace

DESCRIBE(PopupSkillInfo, FIELD(combatItemIconSO), FIELD(carMainSkillIconSO), FIELD(combatSkillIconImgs),
         FIELD(skillBackgrounds), FIELD(combatItemBgs), FIELD(starImgs), FIELD(currentSkillLevelTxt),
         FIELD(previewLevelTxt), FIELD(skillNameTxt), FIELD(skillDescriptionTxt), FIELD(levelStepper),
         FIELD(prePreviewButton), FIELD(nextPreviewButton), FIELD(skillEffectDescriptionTxt),
         FIELD(skillEffectContainer), FIELD(videoPreview), METHOD(StepDown), METHOD(StepUp), METHOD(OnClosePanel));

void PopupSkillInfo::WhenCreated() {
    // The base class has its own creation step, which this override would otherwise skip.
    LayerBase::WhenCreated();
    skillEffectTxtHolder = {skillEffectDescriptionTxt, skillEffectContainer};
}

void PopupSkillInfo::OnShowCarCombatSkillInfo(const SkillData& skillData, bool isActiveButton) {
    constexpr int ChosenLevel = 0;  // The key under which a caller names a level of its own.
    // With an entry {0: 3} the popup starts at level 3. Without the key 0 it starts at level 1,
    // whatever other entries there are.
    const int level = skillData.LevelCarBoostSkillLevels.ContainsKey(ChosenLevel)
                          ? skillData.LevelCarBoostSkillLevels[ChosenLevel]
                          : MinSkillLevel;
    Begin(SkillTypeView::CarSkill, skillData.ID, level, carMainSkillIconSO->GetIconDisplay(skillData.ID).icon,
          isActiveButton);
}

void PopupSkillInfo::OnShowCarCombatSkillInfo(const Shared<CarData>& carData, bool isActiveButton) {
    const auto car = ConfigData::GetCarById(carData->Id);
    const auto upgrade = car->GetCarUpgradeInfo(carData->Level);
    // A car level without upgrade info counts as skill level 1.
    Begin(SkillTypeView::CarSkill, car->CombatSkillId, upgrade ? upgrade->UpgradeCombatSkillLevel : MinSkillLevel,
          carMainSkillIconSO->GetIconDisplay(car->CombatSkillId).icon, isActiveButton);
}

void PopupSkillInfo::OnShowCombatItemInfo(const Shared<CombatItemLevel>& combatItemLevel, bool isActiveButton) {
    const int id = combatItemLevel->CombatItemId;
    Begin(SkillTypeView::ItemSkill, id, combatItemLevel->Level, combatItemIconSO->GetIconSource(id), isActiveButton);
}

// The common start of all three kinds of call. It sets every field that OnShowSkillInfo reads, so
// nothing is left from what the layer showed before.
void PopupSkillInfo::Begin(SkillTypeView view, int id, int level, Weak<Sprite> icon, bool isActiveButton) {
    levelStepper->SetActive(isActiveButton);
    for (const auto& image : combatSkillIconImgs) QuorUtils::TrySetSprite(image, icon);

    // These fields must be set before the two calls below: UpdateBackGround reads ViewType, and
    // OnShowSkillInfo also needs the id, the preview level and the maximum.
    ViewType = view;
    _skillId = id;
    // The maximum limits stepping and decides when the next button goes dead: 5 for a car skill,
    // 10 for an item.
    _maxSkillLevel = view == SkillTypeView::CarSkill ? MaxCarSkillLevel : MaxItemLevel;
    _currentSkillLevel = _currentPreviewLevel = level;
    UpdateBackGround();
    OnShowSkillInfo();
}

void PopupSkillInfo::UpdateBackGround() {
    const bool isItem = ViewType == SkillTypeView::ItemSkill;
    // Both kinds are set on every call, so switching from an item to a car skill also turns the
    // item's backgrounds and stars off.
    EnableAll(skillBackgrounds, !isItem);
    EnableAll(combatItemBgs, isItem);
    EnableAll(starImgs, isItem);
}

void PopupSkillInfo::OnShowSkillInfoByLevel(int level) {
    // StepUp at level 10 of an item asks for 11 and gets 10. Both levels move together, so the two
    // level texts agree after a step.
    _currentSkillLevel = _currentPreviewLevel = std::clamp(level, MinSkillLevel, _maxSkillLevel);
    OnShowSkillInfo();
}

void PopupSkillInfo::OnShowSkillInfo() {
    const auto page = ViewType == SkillTypeView::CarSkill
                          ? PageOfCombatSkill(_skillId, _currentPreviewLevel)
                          : PageOfCombatItem(_skillId, _currentPreviewLevel, HiddenEffectsOf(_skillId));
    ShowSkillEffectInfo(page);
    PlayPreview(videoPreview, page);
    // For a car skill, previous is live at levels 2 to 5 and next at levels 1 to 4.
    prePreviewButton->SetInteractable(MinSkillLevel < _currentPreviewLevel);
    nextPreviewButton->SetInteractable(_currentPreviewLevel < _maxSkillLevel);
}

void PopupSkillInfo::ShowSkillEffectInfo(const AbilityPage& page) {
    // Skill levels get the formatted level text, while item levels are bare numbers.
    const auto levelText = [&](int level) {
        return ViewType == SkillTypeView::CarSkill ? QuorUtils::GetLevelTxt(level) : std::to_string(level);
    };
    currentSkillLevelTxt->SetText(levelText(_currentSkillLevel));
    previewLevelTxt->SetText(levelText(_currentPreviewLevel));
    skillNameTxt->SetText(page.Name);
    skillDescriptionTxt->SetText(page.Description);
    ShowEffects(skillEffectTxtHolder, page);
}

void PopupSkillInfo::OnClosePanel() {
    CloseTopLayer();
}

Task<> OnShowCarCombatSkillInfo(SkillData skillData, bool isActiveButton, Action<> onDone) {
    // The lambda captures copies, so it does not depend on this function's parameters still
    // existing when the layer is filled.
    return OpenSkillInfo([=](PopupSkillInfo& layer) { layer.OnShowCarCombatSkillInfo(skillData, isActiveButton); },
                         std::move(onDone));
}

Task<> OnShowCarCombatSkillInfo(Shared<CarData> carData, bool isActiveButton, Action<> onDone) {
    return OpenSkillInfo([=](PopupSkillInfo& layer) { layer.OnShowCarCombatSkillInfo(carData, isActiveButton); },
                         std::move(onDone));
}

Task<> OnShowCombatItemInfo(Shared<CombatItemLevel> combatItemLevel, bool isActiveButton, Action<> onDone) {
    return OpenSkillInfo([=](PopupSkillInfo& layer) { layer.OnShowCombatItemInfo(combatItemLevel, isActiveButton); },
                         std::move(onDone));
}

}  // namespace menu
