#pragma once

#include <vector>

#include "common/components/singleton.h"
#include "engine/cameras/virtual_camera.h"
#include "race/loop/game_core.h"

namespace race {

class BaseCarController;
class FinishCamera;

enum class EndCameraState { None, Follow, Rotate, Dynamic, Fixed };
DESCRIBED_ENUM(EndCameraState);

/// The base of the four finish cameras. Each is on the object of its virtual camera, which is enabled only while its
/// state runs.
class IFinishCamera : public Component {
public:
    DESCRIBED(IFinishCamera);

    EndCameraState CameraState() const { return _cameraState; }
    Weak<BaseCarController> CurrentCar() const { return _currentCar; }
    /// An absent car is ignored.
    void SetCarTarget(Weak<BaseCarController> car);

    void SetUp();
    virtual void EnterState() = 0;
    /// Once a frame after the cars have moved, or online once a tick.
    virtual void LateUpdateState() {}
    /// Also ends the runner's routine.
    void ExitState();
    virtual void DisableAllCamera();

    Action<EndCameraState> OnChangeState;  ///< Through which it asks for another state.

protected:
    explicit IFinishCamera(EndCameraState state) : _cameraState(state) {}

    /// The frame's length, or online the tick's.
    static float StepSeconds();
    Vector3 CarPosition() const;
    void GoLive();

    Weak<VirtualCamera> _virtualCamera;

private:
    EndCameraState _cameraState;
    Weak<BaseCarController> _currentCar;
};

/// Runs one finish camera at a time.
class FinishCameraStateController : public SingleInstance<FinishCameraStateController>, public ICore {
public:
    DESCRIBED(FinishCameraStateController);

    /// A state without a camera leaves none running, and `CurrentState` as it was.
    void ChangeCameraState(EndCameraState cameraState);
    Weak<IFinishCamera> GetFinishCamera(EndCameraState cameraState) const;
    EndCameraState CurrentState() const { return _currentState; }
    void DisableAllCamera() const;

    void TickUpdate(float dt) override;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenDestroyed() override;
    void LateInFrame() override;

    Weak<FinishCamera> _finishCamera;
    std::vector<Weak<IFinishCamera>> _cameras;
    Weak<IFinishCamera> _currentCamera;
    EndCameraState _currentState = EndCameraState::None;
    bool _manualUpdate = false;  ///< The race's ticks drive it, not the frames.
};

/// Hosts the finish cameras' routines, one at a time.
class FinishCameraCoroutineRunner : public MonoSingleton<FinishCameraCoroutineRunner> {
public:
    DESCRIBED(FinishCameraCoroutineRunner);

    // Without a runner in the scene these do nothing.
    static void StartNew(Routine routine);
    static void StopAll();
};

}  // namespace race
