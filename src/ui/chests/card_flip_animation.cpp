#include "ui/chests/card_flip_animation.h"

#include "data/config/game_flags.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/platform/input.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/analytics/value_names.h"
#include "services/events/screen_events.h"
#include "services/user/user_data.h"
#include "ui/layers/layer_manager.h"

namespace ui {
namespace {

constexpr float QuarterTurnSeconds = 0.4f;
constexpr int AbovePopupOrder = 3000;

/// Lets one detail popup open in half a second, whichever cards are tapped.
struct PopupThrottle {
    static constexpr double GapSeconds = 0.5;

    bool Admits() {
        if (Time::PreciseUnscaledNow() - LastOpened < GapSeconds) return false;
        LastOpened = Time::PreciseUnscaledNow();
        return true;
    }

    double LastOpened = -GapSeconds;
};

}  // namespace

DESCRIBE(CardFlipAnimation, FIELD(_content), FIELD(_flipCard));
DESCRIBE(CardFlipAnimation_Accessory, FIELD(_rewardItemAccessory));
DESCRIBE(CardFlipAnimation_Car, FIELD(_rewardItemCar));
DESCRIBE(CardFlipAnimation_Other);

void CardFlipAnimation::WhenCreated() {
    Control::WhenCreated();
    EventManager::OnHidePopupPackInfo += Bind(this, &CardFlipAnimation::OnHidePopupPackInfo);
}

void CardFlipAnimation::WhenDestroyed() {
    EventManager::OnHidePopupPackInfo -= Bind(this, &CardFlipAnimation::OnHidePopupPackInfo);
    Control::WhenDestroyed();
}

void CardFlipAnimation::WhenEnabled() {
    Control::WhenEnabled();
    ResetCardRotation();
    _content->GetObject()->SetActive(false);
    _flipCard->GetObject()->SetActive(true);
    CurrentStep = CardFlipStep::FlipCard;
}

void CardFlipAnimation::ResetCardRotation() {
    _turn.Kill();
    _content->SetLocalEulerAngles({0, -90, 0});
    _flipCard->SetLocalEulerAngles({0, 0, 0});
}

void CardFlipAnimation::OnPointerClick(const PointerEvent&) {
    using namespace FirebaseManager;
    if (!AcceptsInput()) return;

    if (CurrentStep == CardFlipStep::FlipCard) {
        if (ConfigData::Flags().IsInMacth)
            UILogEvent(EventName::UI_INGAME, ValueName::UI_INGAME_ENDGAME_OPEN_CRATE_FLIP_SLOT);
        StartCardFlip();
    } else if (CurrentStep == CardFlipStep::ShowPopup && Global<PopupThrottle>().Admits()) {
        DisplayPopup();
    }
}

Task<> CardFlipAnimation::StartCardFlip() {
    if (CurrentStep != CardFlipStep::FlipCard) co_return;

    CurrentStep = CardFlipStep::None;
    _content->GetObject()->SetActive(true);
    co_await Action();
    if (!IsAlive()) co_return;

    _turn = Tweens::Sequence(this)
                .Append(Tweens::RotateLocal(_flipCard, Vector3(0, 90, 0), QuarterTurnSeconds).With(Ease::InOutQuad))
                .Append(Tweens::RotateLocal(_content, Vector3(0, 0, 0), QuarterTurnSeconds).With(Ease::InOutQuad))
                .OnComplete(Bind(this, &CardFlipAnimation::OnFlipComplete));
    SoundFxPlay(FlipCardClip);
    if (const auto reward = Find<RewardItemView>()) reward->Shine();
    co_await _turn;
}

void CardFlipAnimation::OnFlipComplete() {
    CurrentStep = CardFlipStep::ShowPopup;
    _flipCard->GetObject()->SetActive(false);
    EventManager::OnCardOpenDone.CallIfSet();
}

void CardFlipAnimation::SoundFxPlay(Weak<AudioClip> clip) const {
    if (!AudioSource) return;

    AudioSource->SetVolume(UserData::SettingData()->SoundFx);
    AudioSource->PlayOneShot(clip);
}

void CardFlipAnimation::LiftAbovePopup() {
    _canvas = GetObject()->FindOrAdd<Canvas>();
    _canvas->SetOverridesSorting(true);
    _canvas->SetSortingOrder(AbovePopupOrder);
}

void CardFlipAnimation::OnHidePopupPackInfo() {
    if (_canvas) _canvas->SetOverridesSorting(false);
}

void CardFlipAnimation_Accessory::DisplayPopup() {
    if (Input::PointerCount() > 1 || !CardPopups::ShowPopupPackDetailAccessory) return;

    LiftAbovePopup();
    CardPopups::ShowPopupPackDetailAccessory(_rewardItemAccessory->AccessoryData, Find<RectTransform>());
}

void CardFlipAnimation_Car::DisplayPopup() {
    constexpr float ScalePanel = 0.8f;
    if (!CardPopups::ShowPopupPackDetailCar) return;

    LiftAbovePopup();
    CardPopups::ShowPopupPackDetailCar(_rewardItemCar->CarData, Find<RectTransform>(), ScalePanel);
}

void CardFlipAnimation_Other::DisplayPopup() {
    const auto card = Find<IRewardItemOther>();
    if (!card || !CardPopups::ShowPopupPackDetailReward) return;

    LiftAbovePopup();
    CardPopups::ShowPopupPackDetailReward(card->RewardItem, Find<RectTransform>());
}

Task<> CardFlipAnimation_Car::Action() {
    const auto car = _rewardItemCar->CarData;
    if (car->Quality != Quality::Legendary || !LayerManager::Instance() || !CardPopups::ShowPopupCarRewardLayerInShop)
        return {};

    EventManager::OnHidePopupPackInfo.Raise();  // A card whose details are open would lie over the car.
    const TaskCompletion<> closed;
    CardPopups::ShowPopupCarRewardLayerInShop(car, [closed] { closed.Complete(); });
    return closed.GetTask();
}

}  // namespace ui
