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
}

void MatchItem::LoadMatchData(Shared<MatchItemData> match) {
    MatchItem_Base::LoadMatchData(match);
    for (const auto& number : _mapIndexTexts) number->SetText(std::to_string(match->MatchIndexDisplay));
    _mapIndexTexts.front()->GetObject()->SetActive(!match->IsMatchSelected);
    _chestRewardIcon->SetEnabled(match->HasMoreEndgameReward);
    LoadMatchState();

    ShowStars(match->HasJustBeenPassed ? 0 : match->TotalMissionComplete);
    if (!match->HasJustBeenPassed) return LoadMatchAnimation();
    Animation()->MatchOpenEmpty();
    Tweens::Delay(UnlockDelay, Bind(this, &MatchItem::PlayUnlock));
}

void MatchItem::LoadMatchState() {
    const auto& match = *Data();
    const bool isPlayed = match.MatchState == MatchState::Unlocked;
    _matchProgressContainer->SetActive(!IsLocked());
    _claimedChestIcon->GetObject()->SetActive(IsUnlockedPass() && match.HasMoreEndgameReward);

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
    MatchItem_Base::OnShowPopupReady();
    Unlock();
}

void MatchItem::Unlock() {
    if (!std::exchange(Data()->HasChangeRootState, false)) return;
    Data()->MatchState = MatchState::New;
    ShowState();
    LoadMatchState();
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
    if (!Data() || !IsActiveAndEnabled() || Data()->MatchIndex != matchIndexValue) return;

    // The player may have chosen another one while the road was being lit.
    const CampaignStage stage{Data()->MapIndex, matchIndexValue};
    if (UserData::SelectedStage() == stage) {
        Toggle()->SetIsOn(true);
    } else {
        Unlock();
    }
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
