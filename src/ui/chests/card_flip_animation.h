#pragma once

#include "engine/audio/audio_source.h"
#include "engine/gui/controls/control.h"
#include "engine/gui/rect_transform.h"
#include "engine/tasks/task.h"
#include "ui/layer.h"
#include "ui/rewards/reward_items.h"

namespace services::EventManager {

/// A card's face is up.
inline constexpr Provider<> OnCardOpenDone;

}  // namespace services::EventManager

namespace ui {

/// The popups that a card opens. Each provider shows its popup on the menu's stack, or in a race through
/// `LayerGamePlayUIHelper`; the rectangle is the card's.
namespace CardPopups {
inline constexpr Provider<void(Shared<AccessoryData>, Weak<RectTransform>)> ShowPopupPackDetailAccessory;
/// The number is the scale of the popup's panel.
inline constexpr Provider<void(Shared<CarData>, Weak<RectTransform>, float)> ShowPopupPackDetailCar;
inline constexpr Provider<void(Shared<RewardItem>, Weak<RectTransform>)> ShowPopupPackDetailReward;
/// Only in the menu. The action runs when the popup closes.
inline constexpr Provider<void(Shared<CarData>, Action<>)> ShowPopupCarRewardLayerInShop;
}  // namespace CardPopups

/// A reward that lies face down. A tap turns it over, and another opens its details.
class CardFlipAnimation : public Control, public IClickHandler {
public:
    DESCRIBED(CardFlipAnimation);
    CardFlipAnimation() : Control(Colors::White) {}

    enum class CardFlipStep {
        None,       ///< Turning.
        FlipCard,   ///< Face down.
        ShowPopup,  ///< Face up.
    };

    void PlayShowCardSound() const { SoundFxPlay(ShowCardClip); }
    /// Ends when the face is up, after raising `EventManager::OnCardOpenDone`; at once unless the card is face down.
    Task<> StartCardFlip();
    void OnPointerClick(const PointerEvent&) override;

    CardFlipStep CurrentStep = CardFlipStep::FlipCard;

    // The screen that deals the card sets these.
    Weak<engine::AudioSource> AudioSource;
    Weak<AudioClip> ShowCardClip;
    Weak<AudioClip> FlipCardClip;

protected:
    /// What happens before the card turns.
    virtual Task<> Action() { return {}; }
    virtual void DisplayPopup() {}
    /// Draws the card over its popup, until that closes.
    void LiftAbovePopup();

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDestroyed() override;
    void ResetCardRotation();
    void OnFlipComplete();
    void OnHidePopupPackInfo();
    void SoundFxPlay(Weak<AudioClip> clip) const;

    Weak<RectTransform> _content;   ///< The face.
    Weak<RectTransform> _flipCard;  ///< The back.
    Weak<Canvas> _canvas;
    Tween _turn;
};

class CardFlipAnimation_Accessory : public CardFlipAnimation {
public:
    DESCRIBED(CardFlipAnimation_Accessory);

private:
    void DisplayPopup() override;

    Weak<RewardItemAccessory> _rewardItemAccessory;
};

/// In the menu, a legendary car is presented in a popup before its card turns.
class CardFlipAnimation_Car : public CardFlipAnimation {
public:
    DESCRIBED(CardFlipAnimation_Car);

private:
    Task<> Action() override;
    void DisplayPopup() override;

    Weak<RewardItemCar> _rewardItemCar;
};

/// For the fragments of a car, which have no details, and for what a car wears.
class CardFlipAnimation_Other : public CardFlipAnimation {
public:
    DESCRIBED(CardFlipAnimation_Other);

private:
    void DisplayPopup() override;
};

}  // namespace ui
