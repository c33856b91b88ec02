#pragma once

#include <map>
#include <set>

#include "common/components/singleton.h"
#include "data/display/profile_views.h"
#include "data/records/accessories/accessory.h"
#include "data/records/customisation/body_kit.h"
#include "menu/stand/model/car_garage_holder_data.h"

namespace menu {

/// The views of a car model that the scene itself holds.
struct CameraGaraStateCar {
    DESCRIBED(CameraGaraStateCar);

    std::string CarModel;
    Weak<CameraGarageStateCar> CameraGaraState;
};

/// The car on the garage's stand: it loads a model on first need, keeps it, and dresses it in its parts and paint.
///
/// Screens change the car through the event bus; docs/menu.md has a table. Of changes that overlap, the last one holds,
/// and an earlier one ends without showing anything.
class CarGarageHolder : public SingleInstance<CarGarageHolder> {
public:
    DESCRIBED(CarGarageHolder);

    // Set these two before another player's car is shown, and put them back afterwards.
    bool IsLocalPlayer = true;
    Shared<CarDetailData> OtherPlayerCarData;

    /// The owned car that stands there in full dress; absent while a change is under way.
    Shared<CarData> ShownCar() const { return IsChanging() ? nullptr : _currentCarData; }
    bool IsChanging() const { return _isChanging; }
    /// Whether that car stands in view with nothing tried on.
    bool ShowsAsOwned(const String& carInstanceId) const;
    /// Dresses the shown car anew, in nothing but its own parts and paint.
    Task<> ResetCarModel();

    /// What the camera opens over the engine of the shown car.
    Weak<Transform> GetCarCarboByType(CarboType type) const;
    Weak<Transform> GetCarHeadLight() const;
    Weak<CarAppearance> GetCarAppearance(const String& modelName) const;
    Weak<VehiclePainter> GetVehiclePainter(const String& modelName) const;
    Weak<CarMaterialSetup> GetCarMaterialSetup(const String& modelName) const;
    bool CanChangeCarColor(const String& modelName) const { return !!GetCarMaterialSetup(modelName); }
    Weak<CameraGarageStateCar> GetCarGaraCameraState(const String& modelName) const;
    /// Takes the views on and below this object as the scene's own, each under the name of its object.
    void ImportCarState();

    // Surfaces and decals of the shown car, as a preview. A negative surface is the car's own, and a decal of 0 or less
    // the one that it wears.

    void SetupColor(int surfaceId);
    void SetupRimColor(int surfaceId);
    void SetupGlassColor(int surfaceId);
    /// A livery brings surfaces of its own. One that is worn goes off for a paint that is tried, as it does for good
    /// when the player takes that.
    Task<> SetupDecal(int decalId, int surfaceId);

    /// Shows an accessory in its slot. From the collection, it is fitted anew even if the car has it on.
    Task<> OnSelectUpgradeAccessoryItem(Shared<Accessory> accessory, bool isFromCollection);
    /// Fits the car's stock part again.
    Task<> OnResetCarGarageEquipAccessory(AccessoryType type);

private:
    using EquippedParts = Dictionary<AccessoryType, Shared<AccessoryData>>;

    /// Surfaces and decal, by id. A decal of 0 is none.
    struct Finish {
        bool operator==(const Finish&) const = default;

        int Body = -1;
        int Rim = -1;
        int Glass = -1;
        int Decal = 0;
    };

    void WhenCreated() override;
    void ProvideCars();
    void ProvideParts();
    void ProvideSurfaces();

    // The ways to change the car.
    Task<> ChangeCar(Shared<CarData> carData);
    Task<> ChangeCarByCarDataObject(String modelName, int carId, GarageTurningTab tab);
    Task<> ChangeCarById(int carId);

    /// Loads and dresses the model out of sight, then shows it. False when a later change has taken over.
    Task<bool> ShowCurrentCar();
    Task<> InitCarModel(std::string modelName, Shared<Car> design);
    void HideCarGarage() { carSpawnParent->GetObject()->SetActive(false); }

    /// Whether the car on the stand wears `OtherPlayerCarData`.
    bool IsOtherPlayersCar() const;
    void ShowNameOnPlate() const;

    // Dressing, in car_dressing.cpp.
    EquippedParts PartsOfShownCar() const;
    Dictionary<AccessoryType, String> StockModels() const;
    Task<> SetupAccessories(EquippedParts equipped);
    Task<> SetupCarAccessory(AccessoryType type, std::string model, bool isFromCollection);
    Task<bool> Mount(AccessoryType type, std::string model);
    void SetupCarTransformer() const;
    Finish OwnFinish() const;
    Finish FinishWith(int decalId) const;
    bool WearsOwnParts() const;
    bool IsOnStand(const String& carInstanceId) const;

    /// Of the shown model; absent before it has been loaded.
    Weak<CarGarageHolderData> Model() const { return ModelOf(_currentCarName); }
    Weak<CarGarageHolderData> ModelOf(const String& modelName) const;

    std::vector<CameraGaraStateCar> cameraGaraStateCars;
    Weak<Transform> carSpawnParent;  ///< Hidden while the car changes.
    Weak<Transform> tempPlace;       ///< Where a part is made before it is fitted.

    std::string _currentCarName;
    Shared<Car> _currentCarInfo;
    Shared<CarData> _currentCarData;  ///< Absent when the car is only a design.
    int _currentDecalId = -1;
    Finish _shownFinish;
    int _latestChange = 0;
    bool _isChanging = false;

    std::map<std::string, Weak<SceneObject>, std::less<>> _cars;  ///< By model name; they are kept.
    /// The part models that each car model wears, also while another one is shown.
    std::map<std::string, std::map<AccessoryType, std::string>, std::less<>> _accessoryEquip;
    /// Their designs, which decide the sets. Absent for a stock part.
    std::map<AccessoryType, Shared<Accessory>> _accessoryDataEquipped;
};

}  // namespace menu
