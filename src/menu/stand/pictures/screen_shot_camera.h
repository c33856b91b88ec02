#pragma once

#include <filesystem>
#include <optional>

#include "common/components/singleton.h"
#include "common/flow/async_task_queue.h"
#include "data/records/cars/car_data.h"
#include "engine/render/camera.h"
#include "engine/render/lighting.h"
#include "engine/render/sprite.h"
#include "menu/layer.h"

namespace menu {

/// A camera's local pose and lens.
struct CameraPose {
    static CameraPose Of(const Camera& camera);
    void Setup(Camera& camera) const;
    bool operator==(const CameraPose&) const = default;

    Vector3 Position;
    Quaternion Rotation;
    float FieldOfView = 60;
};

/// The pose for the cars of one type.
struct CameraScreenShotByType : CameraPose {
    DESCRIBED(CameraScreenShotByType);

    data::CarType CarType = data::CarType::All;
};

/// The pose for one car model.
struct CameraScreenShotByCar : CameraPose {
    DESCRIBED(CameraScreenShotByCar);

    int CarId = 0;
};

/// Photographs the car on the stand, for the lists that show the player's cars as they really look. A car has two
/// pictures: one for its row, under its instance id, and a full-size one. They are kept in a folder of the account.
class ScreenShotCamera : public SingleInstance<ScreenShotCamera> {
public:
    DESCRIBED(ScreenShotCamera);

    /// Takes both pictures of the owned car with this instance id. One car is taken at a time. Nothing happens unless
    /// that car stands there as the player owns it, or when nothing can draw.
    Task<> SaveImage(std::string key, bool reloadImage);

    // These do not need a camera.

    /// Absent when there is no such picture, or a damaged one.
    static Task<Weak<Sprite>> LoadImage(std::string key, CancellationToken token = {});
    /// Deletes the files of the account's pictures. Those that have been loaded still show.
    static void ClearPersistentDataPath();
    /// Absent when the account or the key cannot be part of a path.
    static std::optional<std::filesystem::path> GetScreenShotPath(const std::string& key);

    // For whoever arranges the pictures of the rows. An import keeps the camera's present pose for the cars of
    // `_carType` or the car `_carId`, and an export puts the camera at theirs.

    void ImportInstanceData();
    void ExportInstanceData();
    void ImportScreenShotByCarData();
    void ExportScreenShotByCarData();

private:
    void WhenCreated() override;
    /// By a first picture of one pixel, as soon as a car stands there. Otherwise the player's first picture holds up a
    /// frame.
    Task<> CompileShadersAhead();
    Task<> TakePictures(std::string key, bool reloadImage);
    Task<> SaveImageHandle(std::vector<std::string> keys, CameraPose pose);
    Weak<Texture> TakePicture(int side) const;
    CameraPose ThumbnailPose() const;
    CameraPose FullCarPose() const;
    CameraPose PoseByType(const std::vector<CameraScreenShotByType>& poses) const;
    static bool IsOnStand(const std::string& key);

    Weak<Camera> _camera;
    int _resolution = 512;
    std::vector<CameraScreenShotByType> _cameraScreenShotTypes;
    std::vector<CameraScreenShotByCar> _cameraScreenShotCars;
    std::vector<CameraScreenShotByType> _fullBodyScreenShotSetting;
    CarType _carType{};
    int _carId = 0;
    Weak<Lighting> directionLight;  ///< Keeps its place relative to the camera, whatever the pose.

    CameraPose _originCamera;
    AsyncTaskQueue _saves;
};

}  // namespace menu
