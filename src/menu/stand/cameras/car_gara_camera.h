#pragma once

#include <map>

#include "engine/animation/tweens.h"
#include "engine/core/string.h"
#include "engine/render/camera.h"
#include "menu/stand/model/camera_garage_state_car.h"
#include "ui/layers/layer_type.h"

namespace ui {
struct ShowLayerData;
}

namespace menu {

/// The pivot about which the garage's camera turns. It moves the camera to the view of each tab, lets a drag turn it,
/// and opens the part over the engine on the engine's tab.
class CarGaraCamera : public Component {
public:
    DESCRIBED(CarGaraCamera);

    /// Shows the car from its first tab. With `isChangeCar` the camera jumps there.
    void OnChangeCar(String carName, bool isChangeCar);
    void OnChangeCarAndLoadAccessoryTab(String carName, GarageTurningTab tab);
    void ChangeTab(GarageTurningTab tab, bool isChangeCar);
    /// Opens the part over the engine on the engine's tab, and closes it on the others. With `isChangeCar` it is closed
    /// at once.
    void OpenCloseCarbo(bool isChangeCar);

    /// While it is locked, no drag turns the view.
    void OnLockRotaCamGara(bool isLock) { _lockRota = isLock; }

    /// Turns a pop-up head light out on the bonnet's tab, and in on the others.
    void OpenHeadLight(Weak<Transform> headLight, bool isChangeCar) const;

    Weak<Transform> GetCarboByType(CarboType type) const;
    /// The part over the engine; absent on a car where none opens.
    Weak<Transform> PartOverEngine() const;
    Weak<Transform> CarHeadLight() const;

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void WhenDestroyed() override;
    void EachFrame() override;

    void SetupDataBeforeChangeCar(const String& carName);
    const CameraGaraState* FindState(GarageTurningTab tab) const;
    void OnUpdateCameraState();
    void OnShowPopupReward();
    void ActiveCarConatiner(bool isActive);
    void RestoreTurns();

    void TurnFreely(Vector2 moved);
    void Orbit(Vector2 moved);
    /// How far the finger has moved since the last frame; nothing in the first frame of a press.
    Vector2 TakeMovement();

    bool RotaCamera = true;  ///< A drag turns the pivot. Otherwise it turns the car and the room the other way.
    Weak<Transform> carTrans;
    Weak<Transform> garageTrans;
    Weak<Transform> cameraTrans;
    float changeTabSpeed = 1;  ///< Seconds.
    std::vector<CameraGaraState> cameraGaraStates;
    Weak<Camera> cameraMain;
    Ease moveEase = Ease::InOutQuad;
    float _rotaSpeed = 30;  ///< Degrees for each pixel, times the frame's seconds.
    float _speedRota = 4;   ///< The share of a pending turn that is made in a second.
    std::vector<LayerType> _rotaCamLayer{LayerType::UpgradeCarLayer,
                                         LayerType::UpgradeCarLayerMultiPlay,
                                         LayerType::ShowRoomLayer,
                                         LayerType::PopupBlueprintPreview,
                                         LayerType::PopupCarDetailLayer,
                                         LayerType::PopupCarPackInfoLayer,
                                         LayerType::PopupGalleryCarDetailPreview,
                                         LayerType::ProfileCarIntapDetailLayer,
                                         LayerType::MainPvPLayer};  ///< Where a drag turns the view.

    CameraGaraState _default;
    Quaternion _carRotationOrigin;
    Quaternion _garageRotationOrigin;
    std::map<std::string, Weak<CameraGarageStateCar>, std::less<>> _cameraGarageStateCar;
    Weak<CameraGarageStateCar> _currentCameraGarageStateCar;
    GarageTurningTab _currentTab = GarageTurningTab::None;
    Tween _changeTabSequence;
    Tween _openCloseCarboSequence;

    bool _isPressing = false;
    bool _lockRota = false;
    bool _isInLayerRotate = false;
    std::optional<Vector2> _lastPosition;  ///< Absent while nothing is pressed.
    float _pendingTurn = 0;                ///< Degrees.
};

/// Shuts whatever the garage has opened on the car, for as long as it lives.
class ShutCar {
public:
    explicit ShutCar(Weak<CarGaraCamera> garage);
    ShutCar(const ShutCar&) = delete;
    ~ShutCar();

private:
    struct Part {
        Weak<Transform> Hinge;
        Vector3 Position;
        Quaternion Rotation;
    };
    std::vector<Part> _parts;
};

}  // namespace menu
