#include "menu/campaign/map/match_item_base.h"

#include "data/config/campaign_queries.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "menu/campaign/campaign_helper.h"
#include "menu/campaign/events.h"
#include "menu/campaign/map/stage_goal.h"
#include "menu/shared/events/tutorial_controls.h"
#include "services/events/store_events.h"
#include "services/sound/sound_manager.h"
#include "services/user/user_data.h"

namespace menu {
namespace {

/// Seconds after which the glow follows a change; the cell has turned by then.
constexpr float GlowDelay = 0.45f;

Shared<RaceLevel> RaceOf(const MatchItemData& match) {
    return match.CampaignModeType == CampaignModeType::NonLinear
               ? ConfigData::GetNonLinearRaceLevel(match.MapIndex, match.MatchIndex)
               : ConfigData::GetRaceLevel(match.MapIndex, match.MatchIndex);
}

}  // namespace

DESCRIBE(MatchStateSprite, FIELD(MatchState), FIELD(Sprite), FIELD(Scale));

DESCRIBE(MatchItem_Base, FIELD(_targetUiTutorial).Optional(), FIELD(_rootImage), FIELD(_toggle), FIELD(_matchItemImage),
         FIELD(_matchDefaultSprite), FIELD(_matchStateSprites), FIELD(_powerText), FIELD(_raceTimeText),
         FIELD(_goalText), FIELD(_openSound), FIELD(_unlockSound), FIELD(_grayScaleMaterial), FIELD(_grayScaleImages),
         FIELD(_glowParent), FIELD(_glowImages), FIELD(_glowImageSprites), FIELD(_matchItemAnimation),
         METHOD(OnToggleValueChange));

void MatchItem_Base::WhenCreated() {
    EventManager::OnDuringSelectMatchItem += Bind(this, &MatchItem_Base::OnDuringSelect);
    EventManager::OnEquipedCarPowerChange += Bind(this, &MatchItem_Base::OnEquipedCarPowerChange);
    EventManager::OnMatchItemScaleAnimated += Bind(this, &MatchItem_Base::AnimateMatchItemScale);
}

void MatchItem_Base::WhenStarted() {
    EventManager::OnMatchItemScaleAnimatedFirst.Raise(UserData::CurrentCampaignModeType() ==
                                                      CampaignModeType::NonLinear);
}

void MatchItem_Base::WhenDisabled() {
    if (const auto slot = TutorialSlot()) slot->Clear();
}

const Provider<Weak<TargetUiTutorialTap>()>* MatchItem_Base::TutorialSlot() const {
    if (!_matchItemData) return nullptr;
    if (_matchItemData->CampaignModeType == CampaignModeType::NonLinear)
        return _matchItemData->MatchIndex == 0 ? &EventManager::GetMacthItemTutorialNoneLinearEasy : nullptr;

    switch (_matchItemData->MatchIndexDisplay) {
        case 1: return &EventManager::GetMacthItemTutorialLevel1;
        case 2: return &EventManager::GetMacthItemTutorialLevel2;
        case 3: return &EventManager::GetMacthItemTutorialLevel3;
        default: return nullptr;
    }
}

void MatchItem_Base::LoadMatchData(Shared<MatchItemData> match) {
    _matchItemData = match;
    if (const auto slot = TutorialSlot()) slot->Set(Bind(this, [this] { return _targetUiTutorial; }));

    RectTransform::Of(this)->SetAnchoredPosition(match->AnchoredPosition);
    _matchItemImage->SetSprite(match->MapImagePreview ? match->MapImagePreview.Load<Sprite>() : _matchDefaultSprite);
    // A stage that the last race has unlocked is seen to open.
    if (match->HasChangeRootState && match->MatchState == MatchState::New) match->MatchState = MatchState::Locked;
    _toggle->SetIsOnWithoutNotify(match->IsMatchSelected);
    _currentToggleValue = match->IsMatchSelected;
    const bool hasTime = match->RaceTime > 0;
    _raceTimeText->SetText(StageTimeText(match->RaceTime));
    _raceTimeText->GetObject()->Parent()->SetActive(hasTime);
    if (const auto race = RaceOf(*match)) _goalText->SetText(StageGoalText(race));
    _goalText->GetObject()->Parent()->SetActive(!hasTime);
    ShowState();
}

void MatchItem_Base::ShowState() {
    _rootImage->SetSprite(EntryFor(_matchStateSprites, Look()).Sprite);
    _powerText->SetText(PowerText());
    for (const auto& image : _grayScaleImages) image->SetMaterial(IsLocked() ? _grayScaleMaterial : nullptr);
    for (const auto& glow : _glowImages) glow->SetSprite(EntryFor(_glowImageSprites, Look()).Sprite);
    LoadGlowData();
}

bool MatchItem_Base::IsUnlockedPass() const {
    return _matchItemData->MatchState == MatchState::Unlocked && _matchItemData->IsWon;
}

MatchState MatchItem_Base::Look() const {
    const auto state = _matchItemData->MatchState;
    return state == MatchState::Unlocked && !IsUnlockedPass() ? MatchState::New : state;
}

void MatchItem_Base::LoadGlowData() {
    const bool isOn = _toggle->IsOn();
    const bool isHidden = isOn ? IsLocked() : IsUnlockedPass();
    const Vector3 scale = isOn ? Vectors::One : EntryFor(_glowImageSprites, Look()).Scale;
    _glowParent->SetLocalScale(isHidden ? Vectors::Zero : scale);
}

std::string MatchItem_Base::PowerText() const {
    const auto [own, required] = _matchItemData->PowerRequirement;
    const std::string_view colour = IsLocked() ? "white" : own < required ? "#FF4D5E" : "#4CD97B";
    return fmt::format("<color={}>{}</color>/{}", colour, own, required);
}

void MatchItem_Base::OnEquipedCarPowerChange(int value) {
    if (!_matchItemData) return;
    _matchItemData->PowerRequirement.first = value;
    _powerText->SetText(PowerText());
}

void MatchItem_Base::AnimateMatchItemScale(Vector3 targetScale, float duration) {
    Tweens::Scale(GetTransform(), targetScale, duration).With(Ease::InOutQuad);
}

void MatchItem_Base::OnToggleValueChange(bool isOn) {
    if (std::exchange(_currentToggleValue, isOn) == isOn || !_matchItemData) return;

    _isOpen = isOn;
    if (isOn) {
        GetObject()->SetAsLastSibling();  // Above its neighbours.
        _matchItemAnimation->MatchItemOpen(Bind(this, &MatchItem_Base::OnShowPopupReady));
        EventManager::OnSelectMatchItem.CallIfSet(_matchItemData, false);
        EventManager::OnDuringSelectMatchItem.Raise(true);
        EventManager::OnScrollToMatchSelected.CallIfSet(_matchItemData->AnchoredPosition);
        SoundManager::PlaySound(_openSound);
    } else {
        _matchItemAnimation->MatchItemClose();
    }
    _glowParent->SetLocalScale(Vectors::Zero);
    Tweens::Delay(GlowDelay, Bind(this, &MatchItem_Base::LoadGlowData));
}

void MatchItem_Base::OnShowPopupReady() {
    EventManager::OnDuringSelectMatchItem.Raise(false);
}

void MatchItem_Base::OnPointerClick(const PointerEvent&) {
    if (!_wasOnAtPress || !_matchItemData || IsLocked()) return;

    SoundManager::PlaySound(_openSound);
    EventManager::OnSelectMatchItem.CallIfSet(_matchItemData, true);
    if (_targetUiTutorial) _targetUiTutorial->OnPointerDown.Raise();
}

void MatchItem_Base::LoadMatchAnimation() {
    if (_matchItemData->IsMatchSelected) {
        _isOpen = true;
        _matchItemAnimation->MatchOpenEmpty();
    } else if (std::exchange(_isOpen, false)) {
        _matchItemAnimation->MatchItemClose();
    }
}

}  // namespace menu
