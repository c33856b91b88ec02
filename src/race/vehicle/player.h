#pragma once

#include "common/variables/variable_object.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

/// A component that stays switched off until it is given its car.
class CarDependant : public Component {
public:
    DESCRIBED(CarDependant);

    virtual void Init(Weak<BaseCarController> player) = 0;
    void Setup() { SetEnabled(false); }
};

/// The way to the local player's car.
class Player : public CarDependant {
public:
    DESCRIBED(Player);

    /// Absent outside a race.
    static Weak<Player> Ins();
    /// Also absent until the car has been assigned.
    static Weak<BaseCarController> CurrentCar() { return Ins() ? Ins()->Car : nullptr; }

    /// Makes the car the player's, and gives it the controls.
    void Init(Weak<BaseCarController> car) override;
    void ForceRespawn();

    Weak<BaseCarController> Car;
    Event<Weak<BaseCarController>> OnAssignCar;  ///< Before the car has the player's attachments.
    Event<int> OnPlayerChangeLap;
    bool IsInTutorial = false;
    int NetWorkId = 0;

private:
    void WhenCreated() override;
    void EachFrame() override;
    void OnChangeLap(int lap) { OnPlayerChangeLap.Raise(lap); }
    void OnFinish();

    std::vector<Weak<Attachment>> _attachments;
    Weak<FloatVariable> _traveledDistance;
    Event<> _onFinishRace;  ///< Only in a local race.
    bool _recordTravelDistance = false;
};

}  // namespace race
