#pragma once

#include <vector>

#include "data/records/enums/car_enums.h"
#include "data/records/enums/economy_enums.h"
#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "services/events/slots.h"
#include "ui/layer.h"

namespace ui {

/// Sends one reward, by its type and id, flying from a rectangle to the garage button. The menu fills it.
inline constexpr Provider<void(Weak<Transform>, RewardType, int)> PlayRewardEffect;

/// What shines behind the card of a thing of that quality.
struct QualityLight {
    DESCRIBED(QualityLight);

    data::Quality Quality = data::Quality::None;
    Weak<SceneObject> Light;
};

/// The base of the cards that show what a chest gave. A subclass's `Setup` leaves the card large and unseen, and
/// `Activate` drops it into place. Cards are set up again for the next reward.
class RewardItemView : public Component {
public:
    DESCRIBED(RewardItemView);

    void Activate();
    /// For a card that turns over: the light of its quality bursts out, and stays.
    void Shine() const;
    /// Sends the reward to the garage, except in a race.
    virtual void TriggerEffect() {}

protected:
    /// The blur lifts `blurLingerSeconds` of real time after the card has landed.
    explicit RewardItemView(float blurLingerSeconds) : _blurLingerSeconds(blurLingerSeconds) {}

    static constexpr float BlurLinger = 0.05f;

    void Conceal();
    void SetQuality(data::Quality quality) { _quality = quality; }
    /// Marks the first of its kind that the player has.
    void SetNew(bool isNew) const;
    void FlyToGarage(RewardType type, int id) const;
    /// Leaves the image alone when it is absent or the car is unknown.
    static void SetCarIcon(Weak<Image> image, int carId);

private:
    void SetTouchable(bool isTouchable);

    Weak<CanvasGroup> canvasGroup;
    Weak<Image> blurImage;
    std::vector<QualityLight> lights;
    Weak<SceneObject> newLabel;  ///< Optional.
    data::Quality _quality = data::Quality::None;
    float _blurLingerSeconds;
    Tween _reveal;
    Tween _blurLift;
};

}  // namespace ui
