#include "menu/campaign/map/match_item.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "menu/campaign/campaign_helper.h"
#include "menu/campaign/events.h"
#include "menu/shared/events/screen_events.h"
#include "services/sound/sound_manager.h"
#include "services/user/user_data.h"
#include "ui/layers/layer_manager.h"

namespace menu {
namespace {

constexpr float UnlockDelay = 0.5f;

}  // namespace

DESCRIBE(ModePlaySprite, FIELD(ModePlay), FIELD(Sprite));

DESCRIBE(MatchItem, FIELD(_mapIndexTexts), FIELD(_matchProgressContainer), FIELD(_matchProgressImages),
         FIELD(_shadowMatchItemImage), FIELD(_modeTypeMark), FIELD(_modeTypeImage), FIELD(_noneModeTypeSprites),
         FIELD(_modePlaySprites), FIELD(_claimedChestIcon), FIELD(_chestRewardIcon), FIELD(_chestRewardClaimedSprites));

void MatchItem::WhenCreated() {
    MatchItem_Base::WhenCreated();
    EventManager::OnSelectMatchByIndex += Bind(this, &MatchItem::OnSelectMatchByIndex);
    EventManager::OnActiveNormalCampaign += Bind(this, &MatchItem::OnActiveNormalCampaign);
    EventManager::OnOutGamePlayLoadingDone += Bind(this, &MatchItem::ActiveAnimationUnlock);
}

void MatchItem::LoadMatchData(Shared<MatchItemData> match, bool isLoadingOnNextMap) {
    MatchItem_Base::LoadMatchData(match, isLoadingOnNextMap);
    for (const auto& number : _mapIndexTexts) number->SetText(std::to_string(match->MatchIndexDisplay));
    _mapIndexTexts.front()->GetObject()->SetActive(!match->IsMatchSelected);
    _chestRewardIcon->SetEnabled(match->HasMoreEndgameReward);
    LoadMatchState();
    if (isLoadingOnNextMap) ActiveAnimationUnlock();
}

void MatchItem::LoadMatchState() {
    const auto& match = *Data();
    const bool isPlayed = match.MatchState == MatchState::Unlocked;
    _matchProgressContainer->SetActive(!IsLocked());
    _claimedChestIcon->GetObject()->SetActive(isPlayed && match.HasMoreEndgameReward);

    const bool hasStars = isPlayed && match.TotalMissionComplete > 0;
    _chestRewardIcon->SetSprite(
        EntryFor(_chestRewardClaimedSprites, hasStars ? MatchState::Unlocked : MatchState::Locked).Sprite);

    const auto icon = std::ranges::find(_modePlaySprites, match.ModePlay, &ModePlaySprite::ModePlay);
    _modeTypeImage->SetSprite(isPlayed || icon == _modePlaySprites.end() ? _noneModeTypeSprites : icon->Sprite);
}

void MatchItem::LoadGlowData() {
    MatchItem_Base::LoadGlowData();
    const bool isNext = !IsLocked() && !IsUnlockedPass();
    _shadowMatchItemImage->SetEnabled(isNext);
    _modeTypeMark->SetActive(isNext);
}

void MatchItem::ShowStars(int count) {
    for (int star = 0; star < std::ssize(_matchProgressImages); ++star)
        _matchProgressImages[star]->GetObject()->SetActive(star < count);
}

void MatchItem::OnToggleValueChange(bool isOn) {
    MatchItem_Base::OnToggleValueChange(isOn);
    _mapIndexTexts.front()->GetObject()->SetActive(!isOn);
    EventManager::OnResetScaleMap.Raise();
}

void MatchItem::OnShowPopupReady() {
    const auto match = Data();
    if (match->HasChangeRootState) match->MatchState = MatchState::New;
    LoadSelectedMatchItem(false);
    if (!match->HasChangeRootState) return;

    ShowState();
    LoadMatchState();
}

void MatchItem::ActiveAnimationUnlock() {
    const auto match = Data();
    if (!match || !IsActiveAndEnabled()) return;

    auto& played = UserData::Current().DataOfMatchPreviousPlayed;
    const bool isJustPassed = match->IsMatchSelected && played && played->MatchState != MatchState::Locked &&
                              played->MapIndex == match->MapIndex && played->MatchIndex == match->MatchIndex &&
                              CampaignHelper::IsFirstPass(played->RaceResultValue, match->RaceResultValue);
    ShowStars(isJustPassed ? 0 : match->TotalMissionComplete);
    if (!isJustPassed) return LoadMatchAnimation();

    played = nullptr;
    Animation()->MatchOpenEmpty();
    Tweens::Delay(UnlockDelay, Bind(this, &MatchItem::PlayUnlock));
}

void MatchItem::PlayUnlock() {
    Animation()->MatchPlayed(Bind(this, &MatchItem::OnPlayUnlockedSound),
                             Bind(this, [this] { EventManager::OnInvokeIncreaseProgressEvent.CallIfSet(Data()); }),
                             Data()->TotalMissionComplete);
}

void MatchItem::OnPlayUnlockedSound() {
    if (LayerManager::Instance()->GetLastStackLayerType().Contains(LayerType::CampaignHorizontalLayer))
        SoundManager::PlaySound(UnlockSound());
}

void MatchItem::OnSelectMatchByIndex(int matchIndexValue) {
    if (Data() && IsActiveAndEnabled()) Toggle()->SetIsOn(matchIndexValue == Data()->MatchIndex);
}

void MatchItem::OnActiveNormalCampaign(bool isActiveNormalCampaign) {
    const float light = isActiveNormalCampaign ? 1.0f : 0.5f;
    const Color tint{light, light, light, 1};
    for (const auto& image : {RootImage(), _chestRewardIcon, _claimedChestIcon}) image->SetColor(tint);
    for (const auto& star : _matchProgressImages) star->SetColor(tint);
    for (const auto& number : _mapIndexTexts) number->SetColor(tint);
    if (!isActiveNormalCampaign) Glow()->SetLocalScale(Vectors::Zero);
}

}  // namespace menu
