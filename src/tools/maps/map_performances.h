#pragma once

#include <string>
#include <vector>

#include "engine/gui/controls/button.h"
#include "engine/gui/controls/dropdown.h"
#include "engine/gui/controls/slider.h"
#include "engine/render/camera.h"
#include "tools/layer.h"

namespace race {
class RaceTrack;
}

namespace tools {

/// Rides an object along the loaded map's centre line. Speeds are in shares of the line a second.
class MapPerformancesTrackController : public Component {
public:
    DESCRIBED(MapPerformancesTrackController);

    /// Takes the track that is loaded, and goes back to its start. Without one the object stays where it is.
    void Initialize();
    void CarSpeedAdjustment(bool slowDown);
    void StopCar() { SetSpeed(0); }
    void CarObjectChangeStatus() { carObject->SetActive(!carObject->IsActiveSelf()); }
    void OnChangeCameraFOV(float value);

private:
    void WhenCreated() override;
    void EachFrame() override;

    void SetSpeed(float speed);

    Weak<Transform> myCar;
    Weak<SceneObject> carObject;
    Weak<Camera> myCamera;  ///< The main camera, unless it is set.
    Weak<Text> autoMetterText;
    Weak<Button> acceleratorButton;
    Weak<Button> brakeButton;
    Weak<Button> stopButton;
    Weak<Button> carObjectButton;
    Weak<Slider> FovSlider;
    float defaultCarSpeed = 0.1f;
    float currentCarSpeed = 0.1f;
    float carAcceleration = 0.025f;
    float defaultCameraFOV = 75;
    float currentCameraFOV = 75;
    float PositionInPercent = 0;
    Weak<RaceTrack> _road;
};

/// Loads one map at a time, to see how each of them looks and runs.
class MapPerformancesManager : public Component {
public:
    DESCRIBED(MapPerformancesManager);

    /// Offers the maps that are on the device.
    void InitializeDropdownObtions();
    void OnLoadButtonClicked() { StartRoutine(LoadNewScene()); }

private:
    void WhenCreated() override;
    Routine LoadNewScene();

    Weak<MapPerformancesTrackController> trackController;
    Weak<Button> loadButton;
    Weak<Dropdown> listMapDropdown;
    std::vector<std::string> listRaceMapsNames;
    std::string currentSelectedRaceName;
    std::string lastestSelectedRaceName;
};

/// Takes its object along the whole track in ten seconds, again and again.
class MapPerformancesController : public Component {
public:
    DESCRIBED(MapPerformancesController);

private:
    void WhenEnabled() override;
    void EachFrame() override;

    float PositionInPercent = 0;
    Weak<RaceTrack> _road;
};

}  // namespace tools
