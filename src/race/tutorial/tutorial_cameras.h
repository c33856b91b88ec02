#pragma once

#include "engine/core/dictionary.h"
#include "engine/render/camera.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace engine {
class VirtualCamera;
}

namespace race {

class CameraShake;

enum class VirtualCameraName {
    Start,
    Main,
    PreviousTarget,
    BehindTarget,
    OilTarget,
    ComprehensiveGroup,
    BotLaucherRocket,
    Rockets,
    RocketExplosion,
    Comprehensive,
    BotTarget,
};
DESCRIBED_ENUM(VirtualCameraName);

enum class TargetVCDirection { Left, Right };
DESCRIBED_ENUM(TargetVCDirection);

/// Switches between the tutorial's virtual cameras, and shakes them.
class TutorialCameraController : public Component {
public:
    DESCRIBED(TutorialCameraController);

    /// Shows the opening view of the player's car.
    void Init(Weak<Transform> playerTrans);
    void ChangeToVC(VirtualCameraName vcName);
    /// Puts a camera on that side of the target, without showing it.
    void SetTargetVC(Weak<Transform> target, VirtualCameraName nameVC, TargetVCDirection direction);
    void SetCameraBotFire(Weak<Transform> target) { Watch(VirtualCameraName::BotTarget, target); }

    void RocketExplosionShake();
    /// It lasts until it is stopped.
    void RockFallShake();
    void RockFallStopShake();

private:
    using Offsets = Dictionary<VirtualCameraName, Dictionary<TargetVCDirection, Vector3>>;

    Weak<VirtualCamera> Watch(VirtualCameraName name, Weak<Transform> target);

    Dictionary<VirtualCameraName, Weak<VirtualCamera>> _virtualCamera;
    Offsets _folowOffsets;    ///< In the target's space, as are the next.
    Offsets _trackedOffsets;  ///< Of the point that is looked at.
    Weak<CameraShake> _rocketExplosionShakeMain;
    Weak<CameraShake> _rocketExplosionShake2;
};

/// A twin of the main camera, which draws some layers again for a prompt to show above its dim.
class CameraRawTutorial : public Component {
public:
    DESCRIBED(CameraRawTutorial);

private:
    void WhenCreated() override { Deactivate(); }
    void WhenEnabled() override { Listen(true); }
    void WhenDisabled() override { Listen(false); }

    void Listen(bool isListening);
    void Activate(LayerMask layers);
    void Deactivate() { _thisCamera->SetEnabled(false); }
    void LateInFrame() override;

    /// Make it this camera's parent too: it moves after the late callbacks, and a mere copy would lag a frame.
    Weak<Camera> _mainCamera;
    Weak<Camera> _thisCamera;
};

}  // namespace race
