#include "menu/shared/rewards/car/popup_car_reward_layer.h"

#include "data/display/item_facts.h"
#include "data/rules/cars/combat_power.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/events/reward_events.h"
#include "menu/shared/rewards/open.h"
#include "net/store/garage/cars.h"
#include "services/analytics/step_tracking.h"
#include "services/cache/game_cache.h"
#include "services/events/screen_events.h"
#include "ui/basics/widget_tools.h"
#include "ui/icons/item_pictures.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(PopupCarRewardLayer, FIELD(OkButton), FIELD(contentCG), FIELD(infoCanvasGroup), FIELD(carName),
         FIELD(combatPowerTxt), FIELD(carIndexItems), FIELD(carQualityItem), FIELD(carCombatSkillItem),
         FIELD(carCombatItemElement), FIELD(durationFade), FIELD(dimImg), FIELD(timeFades), FIELD(_stockView),
         FIELD(_stockPicture), FIELD(OnPlayAnim), FIELD(OnShowGarage), METHOD(PlayAnimReward));

namespace {

/// Other screens would cover it behind a normal popup.
bool IsGarageInView() {
    const auto stack = LayerManager::Instance()->GetShowedLayerStack();
    return EventManager::OnChangeCarAsync && !stack.IsEmpty() &&
           stack.First()->ShowType == ShowLayerType::PopupFullScreen;
}

}  // namespace

void PopupCarRewardLayer::WhenCreated() {
    LayerBase::WhenCreated();
    OkButton->OnClick += Bind(this, &PopupCarRewardLayer::Close);
}

void PopupCarRewardLayer::SetupData(PopupCarRewardData popupCarRewardData) {
    EventManager::OnActiveGarageLight.Raise();
    CarData = popupCarRewardData.CarData;
    action = std::move(popupCarRewardData.ActionHideLayer);
    if (!CarData) return;

    ShowHideElements(false);
    carName->SetText(QuorUtils::GetCarName(CarData));
    combatPowerTxt->SetText(std::to_string(CombatPowerHelper::CalculateCombatPower(CarData, nullptr, true)));
    for (const auto& row : carIndexItems) row->SetupData(CarData);
    carQualityItem->SetupData(CarData);
    carCombatSkillItem->SetupData(CarData);
    carCombatItemElement->SetupData(CarData);

    _isDownloaded = MissingBundlesOfCar(CarData->Id).IsEmpty();
    const bool isOnStand = _isDownloaded && IsGarageInView();
    _stockView->SetActive(!isOnStand);
    if (isOnStand) OnShowGarage.Raise();
    QuorUtils::LoadFullCarIconToImg(_stockPicture, CarData);
    AnimateReward();
}

void PopupCarRewardLayer::ShowHideElements(bool isOn) {
    OkButton->GetObject()->SetActive(isOn);
    TUtilitis::SetActive(contentCG, isOn);
    Tweens::Kill(infoCanvasGroup);
    TUtilitis::SetActive(infoCanvasGroup, false);
    if (!isOn) return _cancellationToken.Cancel();

    Tweens::Fade(infoCanvasGroup, 1, durationFade).OnComplete(Bind(this, [this] {
        TUtilitis::SetActive(infoCanvasGroup, true);
        EventManager::OnShowAnimRewardCarDone.Raise();
    }));
}

Task<> PopupCarRewardLayer::AnimateReward() {
    ShowHideElements(false);
    const auto token = _cancellationToken.Restart();
    dimImg->SetAlpha(1);
    if (_isDownloaded) co_await EventManager::OnChangeCarAsync.CallIfSet(CarData->Id);
    if (!IsAlive() || token.IsCancelled()) co_return;

    EventManager::OnShowOnlyCamera3D.Raise();
    EventManager::OnShowGarageReward.Raise(false);
    EventManager::OnShowPopupReward.Raise();
    PlayAnimRewardCar.CallIfSet(CarData->Id);
    OnPlayAnim.Raise();
    PlayFlashes();
}

void PopupCarRewardLayer::PlayFlashes() {
    _fadeSequence.Kill();
    _fadeSequence = Tweens::Sequence(this);
    for (std::size_t index = 0; index < timeFades.size(); ++index) {
        _fadeSequence.Call(Bind(this, [this] { dimImg->SetAlpha(1); }));
        if (index + 1 == timeFades.size()) _fadeSequence.Call(Bind(this, [this] { ShowHideElements(true); }));
        _fadeSequence.Append(Tweens::Fade(dimImg, 0, timeFades[index]).From(1));
    }
}

void PopupCarRewardLayer::Close() {
    CloseLayer(LayerType::PopupCarRewardLayer);
}

void PopupCarRewardLayer::HideLayer() {
    if (!IsActive()) return;

    LayerBase::HideLayer();
    _fadeSequence.Kill();
    if (GameCache::Current().IsChainTrackingGamePlayTutStep)
        QuorUtils::LogGamePlayTut(QuorUtils::GamePlayTutStep::ReceivedRewardCar);
    FollowHide();
    RefreshCarScreen();
}

Task<> PopupCarRewardLayer::FollowHide() {
    EventManager::OnStopAnimRewardCar.Raise();
    EventManager::OnShowGarageReward.Raise(true);
    EventManager::OnShowOnlyCameraBase.CallIfSet();
    EventManager::OnHidePopupRewardCar.Raise();
    ShowHideElements(false);
    const auto onHidden = std::exchange(action, {});
    co_await NextFrame();
    onHidden();
}

/// The car screen beneath shows the player's own car again.
Task<> PopupCarRewardLayer::RefreshCarScreen() {
    if (!LayerManager::Instance()->GetShowingLayerType().Contains(LayerType::UpgradeCarLayer)) co_return;

    co_await WaitFrames(2);
    EventManager::OnUpdateCarTurning.CallIfSet(DataManagerStatic::CarDataEquip());
}

Task<bool> ShowPopupCarRewardLayer(Shared<CarData> carData, Action<> onHidePopup, Action<> onDone,
                                   ShowLayerType showLayerType) {
    const PopupCarRewardData shown{std::move(carData), std::move(onHidePopup)};
    return OpenLayer<PopupCarRewardLayer>(
        ShowLayerData::Build(LayerType::PopupCarRewardLayer, showLayerType),
        [shown](PopupCarRewardLayer& popup) { popup.SetupData(shown); }, std::move(onDone));
}

}  // namespace menu
