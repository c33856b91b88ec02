#include "menu/stand/pictures/screen_shot_camera.h"

#include <algorithm>
#include <map>

#include "common/loading/loading_helper.h"
#include "data/config/car_queries.h"
#include "data/rules/player/new_account.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/platform/preferences.h"
#include "engine/render/encoded_texture.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene.h"
#include "engine/tasks/workers.h"
#include "engine/text/base64.h"
#include "menu/shared/events/car_events.h"
#include "menu/stand/cameras/car_gara_camera.h"
#include "menu/stand/holder/car_garage_holder.h"
#include "net/store/menu_slots.h"
#include "net/store/player.h"
#include "race/effects/rendering/texture_utility.h"
#include "services/events/screen_events.h"
#include "services/events/store_events.h"
#include "services/user/user_data.h"
#include "ui/icons/item_pictures.h"

namespace menu {
namespace {

constexpr std::string_view FolderName = "ScreenShots";
constexpr std::string_view FullCarKey = "_FullCar";

/// The pictures that have been loaded or taken in this run, by key.
struct PictureCache {
    std::map<std::string, Weak<Sprite>, std::less<>> Sprites;

    /// Keeps the file, since the pixels of each car would take a megabyte. A picture that is taken again changes
    /// wherever it is shown.
    Weak<Sprite> Keep(const std::string& key, const Picture& picture, Bytes file) {
        const PictureSize size{picture.Width(), picture.Height()};
        const auto read = [file = std::move(file)] { return file; };
        auto& sprite = Sprites[key];
        if (!sprite) return sprite = Sprite::Create(Asset::Create<EncodedTexture>(size, read));

        sprite->Area = {0, 0, static_cast<float>(size.Width), static_cast<float>(size.Height)};
        sprite->Source.As<EncodedTexture>()->Replace(picture, read);
        return sprite;
    }
};

/// Puts the light before a camera for as long as it lives.
class LightAtCamera {
public:
    LightAtCamera(Weak<Transform> light, const Camera& camera)
        : _light(light),
          _parent(light->Parent()),
          _position(light->LocalPosition()),
          _rotation(light->LocalRotation()) {
        Place(camera.GetTransform());
    }
    LightAtCamera(const LightAtCamera&) = delete;
    ~LightAtCamera() { Place(_parent); }

private:
    void Place(Weak<Transform> parent) const {
        _light->SetParent(parent);
        _light->SetLocalPosition(_position);
        _light->SetLocalRotation(_rotation);
    }

    Weak<Transform> _light;
    Weak<Transform> _parent;
    Vector3 _position;
    Quaternion _rotation;
};

/// Shows nothing of the garage while its pictures are taken.
struct GarageOutOfView {
    GarageOutOfView() { EventManager::OnShowOnlyCameraBase.CallIfSet(); }
    GarageOutOfView(const GarageOutOfView&) = delete;
    ~GarageOutOfView() {
        Guarded("Showing the garage again", [] { EventManager::OnShowOnlyCamera3D.Raise(); });
    }
};

template <class Pose, class Key>
void KeepPose(std::vector<Pose>& poses, Key Pose::* key, Key value, const Camera& camera) {
    std::erase_if(poses, [&](const Pose& pose) { return pose.*key == value; });
    poses.push_back({CameraPose::Of(camera), value});
}

template <class Pose, class Key>
void ShowPose(const std::vector<Pose>& poses, Key Pose::* key, Key value, Camera& camera) {
    const auto pose = std::ranges::find(poses, value, key);
    if (pose != poses.end()) pose->Setup(camera);
}

Bytes StoredPicture(const std::string& key) {
    if (const auto path = ScreenShotCamera::GetScreenShotPath(key); path && Files::Exists(*path)) {
        return Files::ReadBytes(*path);
    }
    return FromBase64(Preferences::GetString(key));  // Where earlier versions kept it.
}

}  // namespace

DESCRIBE(CameraScreenShotByType, FIELD(CarType), FIELD(Position), FIELD(Rotation), FIELD(FieldOfView));
DESCRIBE(CameraScreenShotByCar, FIELD(CarId), FIELD(Position), FIELD(Rotation), FIELD(FieldOfView));
DESCRIBE(ScreenShotCamera, FIELD(_camera), FIELD(_resolution), FIELD(_cameraScreenShotTypes),
         FIELD(_cameraScreenShotCars), FIELD(_fullBodyScreenShotSetting), FIELD(_carType), FIELD(_carId),
         FIELD(directionLight), METHOD(ImportInstanceData), METHOD(ExportInstanceData),
         METHOD(ImportScreenShotByCarData), METHOD(ExportScreenShotByCarData));

CameraPose CameraPose::Of(const Camera& camera) {
    const auto place = camera.GetTransform();
    return {place->LocalPosition(), place->LocalRotation(), camera.FieldOfView};
}

void CameraPose::Setup(Camera& camera) const {
    camera.GetTransform()->SetLocalPosition(Position);
    camera.GetTransform()->SetLocalRotation(Rotation);
    camera.FieldOfView = FieldOfView;
}

void ScreenShotCamera::WhenCreated() {
    Current() = this;
    _camera->SetEnabled(false);
    _originCamera = CameraPose::Of(*_camera);
    ui::LoadStoredCarPicture.Set([](std::string key) { return LoadImage(std::move(key)); });
    MenuSlots::LoadCarImage.Set([](String key) { LoadImage(key.Str()); });
    MenuSlots::ClearCarImages.Set(&ScreenShotCamera::ClearPersistentDataPath);
    CompileShadersAhead();
}

Task<> ScreenShotCamera::CompileShadersAhead() {
    const auto hasCar = [] { return CarGarageHolder::Instance() && CarGarageHolder::Instance()->ShownCar(); };
    co_await WaitUntil([this, hasCar] { return !IsAlive() || hasCar(); });
    if (!IsAlive() || !Graphics::CanDraw()) co_return;

    const GarageOutOfView outOfView;
    ThumbnailPose().Setup(*_camera);
    Destroy(TakePicture(1));
}

std::optional<std::filesystem::path> ScreenShotCamera::GetScreenShotPath(const std::string& key) {
    const auto account = DataManagerStatic::AccountID();
    if (!Files::IsPlainFileName(account) || !Files::IsPlainFileName(key)) return std::nullopt;
    return Platform::PersistentFolder() / FolderName / account.Str() / (key + ".png");
}

void ScreenShotCamera::ClearPersistentDataPath() {
    if (const auto anyPicture = GetScreenShotPath("any")) {
        Guarded("Deleting the pictures of cars", [&] { Files::DeleteFolder(anyPicture->parent_path()); });
    }
}

Task<Weak<Sprite>> ScreenShotCamera::LoadImage(std::string key, CancellationToken token) {
    if (key.empty()) {
        Log::Warning("Sprite key cannot be null or empty.");
        co_return nullptr;
    }
    const auto& loaded = Global<PictureCache>().Sprites;
    const auto find = [&] { return loaded.contains(key) ? loaded.find(key)->second : nullptr; };
    if (const auto sprite = find()) co_return sprite;

    try {
        auto file = StoredPicture(key);
        if (file.empty()) co_return nullptr;
        const auto picture = co_await RunOnWorker([file] { return Picture::Decode(file); });
        token.ThrowIfCancelled();
        if (const auto sprite = find()) co_return sprite;  // A newer one has been taken, or another load was quicker.
        co_return Global<PictureCache>().Keep(key, picture, std::move(file));
    } catch (const CancelledError&) {
        throw;
    } catch (const std::exception& error) {
        Log::Warning("Failed to load image data from file: {} ({})", key, error.what());
    }
    co_return nullptr;
}

bool ScreenShotCamera::IsOnStand(const std::string& key) {
    const auto stand = CarGarageHolder::Instance();
    return stand && stand->ShowsAsOwned(key);
}

Task<> ScreenShotCamera::SaveImage(std::string key, bool reloadImage) {
    return _saves.Enqueue(Bind(this, [this, key, reloadImage] { return TakePictures(key, reloadImage); }));
}

Task<> ScreenShotCamera::TakePictures(std::string key, bool reloadImage) {
    const auto stand = CarGarageHolder::Instance();
    if (key.empty() || !stand || !Graphics::CanDraw()) co_return;

    co_await WaitUntil([stand] { return !stand || !stand->IsChanging(); });
    if (!IsAlive()) co_return;  // A race has begun meanwhile.

    const GarageOutOfView outOfView;
    const std::string fullKey = key + std::string(FullCarKey);
    std::vector keys{key};
    const bool isOnePicture = IsOnStand(key) && ThumbnailPose() == FullCarPose();
    if (isOnePicture) keys.push_back(fullKey);
    if (IsOnStand(key)) co_await SaveImageHandle(keys, ThumbnailPose());
    if (reloadImage) EventManager::ReloadScreenShotImg.Raise(key);
    if (!isOnePicture && IsOnStand(key)) co_await SaveImageHandle({fullKey}, FullCarPose());
    Log::Info("Save image {} success", Rules::PublicInstanceId(key).Str());
}

Task<> ScreenShotCamera::SaveImageHandle(std::vector<std::string> keys, CameraPose pose) {
    Weak<Texture> shot;
    {
        pose.Setup(*_camera);
        const LightAtCamera light(directionLight->GetTransform(), *_camera);
        const ShutCar shut(Scenes::Find<CarGaraCamera>());  // An engine is fitted with the bonnet open.
        shot = TakePicture(_resolution);
    }
    co_await NextFrame();  // Taking it fills a frame.
    const auto picture = shot->Pixels();
    Destroy(shot);
    const auto file = co_await RunOnWorker([picture] { return picture.EncodePng(); });
    std::vector<std::filesystem::path> paths;
    for (const auto& key : keys) {
        Global<PictureCache>().Keep(key, picture, file);
        if (const auto path = GetScreenShotPath(key)) paths.push_back(*path);
    }
    co_await RunOnWorker([file, paths] {
        for (const auto& path : paths) Files::Write(path, file);
    });
    co_await NextFrame();
}

Weak<Texture> ScreenShotCamera::TakePicture(int side) const {
    return TextureUtility::GetScreenShotTexture(*_camera, side, side, Backdrop::Color, Colors::Clear,
                                                UserData::GetSettingQuality());
}

void ScreenShotCamera::ImportInstanceData() {
    KeepPose(_cameraScreenShotTypes, &CameraScreenShotByType::CarType, _carType, *_camera);
}

void ScreenShotCamera::ExportInstanceData() {
    ShowPose(_cameraScreenShotTypes, &CameraScreenShotByType::CarType, _carType, *_camera);
}

void ScreenShotCamera::ImportScreenShotByCarData() {
    KeepPose(_cameraScreenShotCars, &CameraScreenShotByCar::CarId, _carId, *_camera);
}

void ScreenShotCamera::ExportScreenShotByCarData() {
    ShowPose(_cameraScreenShotCars, &CameraScreenShotByCar::CarId, _carId, *_camera);
}

CameraPose ScreenShotCamera::ThumbnailPose() const {
    const int carId = CarGarageHolder::Instance()->ShownCar()->Id;
    const auto own = std::ranges::find(_cameraScreenShotCars, carId, &CameraScreenShotByCar::CarId);
    if (own != _cameraScreenShotCars.end()) return *own;
    return PoseByType(_cameraScreenShotTypes);
}

CameraPose ScreenShotCamera::FullCarPose() const {
    return PoseByType(_fullBodyScreenShotSetting);
}

CameraPose ScreenShotCamera::PoseByType(const std::vector<CameraScreenShotByType>& poses) const {
    const auto type = ConfigData::GetCarTypeById(CarGarageHolder::Instance()->ShownCar()->Id);
    const auto found = std::ranges::find(poses, type, &CameraScreenShotByType::CarType);
    if (found != poses.end()) return *found;
    return _originCamera;
}

}  // namespace menu
