#pragma once

#include "data/records/enums/economy_enums.h"
#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "services/events/slots.h"
#include "ui/layer.h"

namespace ui {

/// Sends one reward, by its type and id, flying from a rectangle to the garage button. The menu fills it.
inline constexpr Provider<void(Weak<Transform>, RewardType, int)> PlayRewardEffect;

/// The base of the cards that show what a chest gave. A subclass's `Setup` leaves the card large and unseen, and
/// `Activate` drops it into place. Cards are set up again for the next reward.
class RewardItemView : public Component {
public:
    DESCRIBED(RewardItemView);

    void Activate();
    /// Sends the reward to the garage, except in a race.
    virtual void TriggerEffect() {}

protected:
    /// The blur lifts `blurLingerSeconds` of real time after the card has landed.
    explicit RewardItemView(float blurLingerSeconds) : _blurLingerSeconds(blurLingerSeconds) {}

    static constexpr float BlurLinger = 0.05f;

    void Conceal();
    void FlyToGarage(RewardType type, int id) const;
    /// Leaves the image alone when it is absent or the car is unknown.
    static void SetCarIcon(Weak<Image> image, int carId);

private:
    void SetTouchable(bool isTouchable);

    Weak<CanvasGroup> canvasGroup;
    Weak<Image> blurImage;
    float _blurLingerSeconds;
    Tween _reveal;
    Tween _blurLift;
};

}  // namespace ui
