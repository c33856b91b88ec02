#include "menu/shared/rewards/tutorial/reward_tutorial_layer.h"

#include "common/components/hierarchy.h"
#include "common/text/ui_text_content.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shared/events/tutorial_events.h"
#include "net/store/player.h"
#include "services/analytics/step_tracking.h"
#include "services/cache/game_cache.h"
#include "services/cache/menu_entry.h"
#include "services/events/player_events.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(RewardTutorialLayer, FIELD(_cashSpriteSheet), FIELD(_carIconSprite), FIELD(_cashEffect), FIELD(_carEffect),
         FIELD(_cashStartFlyClip), FIELD(_cashEndFlyClip), FIELD(_claimButton), FIELD(_dimButton), FIELD(_rewardObjs),
         FIELD(_cashTxt), METHOD(Claim));

namespace {

constexpr int CashIcons = 5;
constexpr float CloseDelay = 0.5f;

void LogStep(QuorUtils::GamePlayTutStep step) {
    if (GameCache::Current().IsChainTrackingGamePlayTutStep) QuorUtils::LogGamePlayTut(step);
}

}  // namespace

void RewardTutorialLayer::SetupData(const RewardTutorialLayerData& layerData) {
    for (const auto& shown : _rewardObjs) shown->SetActive(!MenuEntry::Current().IsSkipTutorial);
    const int extraCash = static_cast<int>(layerData.ExtraCash);
    _cashTxt->SetText(Format("{0:#,##0}", extraCash));
    SetButtonsInteractable(true);
    if (const auto player = DataManagerStatic::PlayerData())
        EventManager::OnCashChange.Raise(extraCash, player->Cash, true);
    LogStep(QuorUtils::GamePlayTutStep::RewardCarPopup);
}

void RewardTutorialLayer::SetButtonsInteractable(bool isOn) {
    _claimButton->SetInteractable(isOn);
    _dimButton->SetInteractable(isOn);
}

void RewardTutorialLayer::Claim() {
    LogStep(QuorUtils::GamePlayTutStep::PressRecieveCarBtn);
    SetButtonsInteractable(false);

    const auto cashCounter = RewardEffect::GetDestination(RewardType::Currency, static_cast<int>(CurrencyId::Cash));
    if (cashCounter && !MenuEntry::Current().IsSkipTutorial) {
        auto flight = FlightTo(cashCounter, _cashStartFlyClip, _cashEndFlyClip);
        flight.Quantity = CashIcons;
        flight.spriteSheetItem = _cashSpriteSheet;
        flight.OnFistItemComplete = [] { EventManager::OnChangeTextCash.Raise(); };
        _cashEffect->Apply(flight, true);
    } else {
        EventManager::OnChangeTextCash.Raise();  // The counter waits for it.
    }

    const auto garage = RewardEffect::GetDestination(RewardType::Car, 0);
    if (!garage) return CloseSoon();
    auto flight = FlightTo(garage, {}, {});
    flight.ItemImg = _carIconSprite;
    flight.OnAllItemFlyComplete = Bind(this, [this, lower = flight.OnAllItemFlyComplete] {
        lower();
        CloseSoon();
    });
    _carEffect->Apply(flight, true);
}

void RewardTutorialLayer::CloseSoon() {
    Tweens::Delay(CloseDelay, Bind(this, [] {
                      CloseLayer(LayerType::PopupRewardTutorialLayer);
                      EventManager::OnHideRewardTutorial.Raise();
                  }));
}

Task<> ShowPopupRewardTutorial(RewardTutorialLayerData layerData, Action<> onDone) {
    return OpenLayer<RewardTutorialLayer>(
        ShowLayerData::NormalPopup(LayerType::PopupRewardTutorialLayer),
        [layerData](RewardTutorialLayer& popup) { popup.SetupData(layerData); }, std::move(onDone));
}

}  // namespace menu
