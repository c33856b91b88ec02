#pragma once

#include <vector>

#include "race/camera/finish/finish_camera_modes.h"

namespace race {

/// Takes over from the driving camera at the finish: it chases the player's car into its parking place, and then flies
/// around behind the results.
class FinishCamera : public Component {
public:
    DESCRIBED(FinishCamera);

    /// With the player's car, and the cars that have reached the finish line, which must include it.
    void StartFinishCam(Weak<BaseCarController> car, std::vector<Weak<BaseCarController>> cars);

    /// Goes from following or watching a car to chasing it into its parking place.
    void OnCarFinish();
    /// Follows the leading opponent that still races, or else goes on to the flights.
    void FollowNextCar();
    void HandleCarFinish(Weak<BaseCarController> car) { Show(car, EndCameraState::Follow); }
    Weak<BaseCarController> GetNextCar() const { return LeadingRacer(_cars, false); }

    Weak<FinishCameraStateController> StateController;
    Weak<FinishCamera_Dynamic> DynamicCamera;
    Weak<FinishCamera_Rotate> RotateCamera;
    Weak<FinishCamera_Follow> FollowingCamera;
    Weak<FinishCamera_Fixed> FixedCamera;

private:
    void HandlePlayerFinish(Weak<BaseCarController> car);
    void HandleNoNextCar();
    void StartFlights();
    void Show(Weak<BaseCarController> car, EndCameraState state);

    /// Holds the flights' points. It is put on the parked car, so that one set of flights suits every track.
    Weak<Transform> _sectionParent;
    std::vector<Weak<BaseCarController>> _cars;
    Weak<BaseCarController> _currentCar;
};

}  // namespace race
