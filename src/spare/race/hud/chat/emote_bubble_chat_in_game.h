#pragma once

#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/layer.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

/// A mount for an emote on the car itself, which stays upright however the car tumbles.
class EmoteBubbleChatInGame : public Component {
public:
    DESCRIBED(EmoteBubbleChatInGame);

    void StartRotatingBubble() { startRotating = true; }
    void StopRotatingBubble() { startRotating = false; }

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void EachFrame() override;
    void OnAssignCar(Weak<BaseCarController> car);

    Weak<Transform> emoteSection;
    int FramerateCheckFrequently = 4;
    bool ManuallyActive = false;  ///< It is only righted between the two calls above.
    float BubbleHeightOwnCar = 1;
    float BubbleHeightOpponentCar = 3;

    bool startRotating = false;
    int frameCounter = 0;
};

}  // namespace race
