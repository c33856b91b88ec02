/*
 * Loads the pictures of cars, accessories and chests by key and puts them on images. The getters
 * go from an owned record to its design and from the design to a key, while the setters wait for
 * the load or hand the image over to the loader. An image can disappear during a load, so code
 * that resumes after a wait tests it again before touching it.
 */
#include "ui/icons/item_pictures.h"

#include "common/loading/loading_helper.h"
#include "common/loading/shown_sprite.h"
#include "data/display/icon_keys.h"
#include "data/display/item_facts.h"
#include "data/rules/chests/chest_facts.h"
#include "net/store/garage/cars.h"

namespace ui {

Task<> ShowWhenLoaded(Weak<Image> image, Task<Weak<Sprite>> load) {
    const auto sprite = co_await load;
    if (image) image->SetSprite(sprite);
}

void ShowLatest(Weak<Image> image, std::string key, CancellationSource& latestLoad) {
    // The image must exist at the call; the test in the callback covers only what happens later.
    // One that already shows this key stays on, so refilling a cell with the same item does not
    // make it blink.
    if (!LoadingHelper::IsShown(*image, key)) image->SetEnabled(false);
    // Each request takes a fresh token from the cell's source. If A is asked for and then B, a
    // late A finds its token cancelled and is dropped instead of covering B.
    LoadingHelper::LoadSpriteAsync(std::move(key), [image, token = latestLoad.Restart()](Weak<Sprite> sprite) {
        if (!image || !sprite || token.IsCancelled()) return;
        image->SetSprite(sprite);
        image->SetEnabled(true);
    });
}

}  // namespace ui

namespace data::QuorUtils {
namespace {

using LoadingHelper::AssetBundleLoadDataByKeyAsync;

// Tries the photograph under `imageKey` first, and asks `keyOfDesign` for a key only when there is
// none. With neither a photograph nor a known design, the image is left as it was.
Task<> ShowOwnedCar(Weak<Image> image, Shared<CarData> carData, std::string imageKey,
                    std::string (*keyOfDesign)(const Car&)) {
    if (!image) co_return;

    const auto photograph = co_await ui::LoadStoredCarPicture.CallIfSet(imageKey);
    // The wait above may have outlasted the image.
    if (!image) co_return;

    if (photograph) {
        image->SetSprite(photograph);
    } else if (const auto car = GetCarByCarData(carData)) {
        LoadingHelper::LoadSpriteAsync(image, keyOfDesign(*car));
        image->SetEnabled(true);
    }
}

}  // namespace

Task<Weak<Sprite>> GetCarSpriteFromCar(Shared<Car> car) {
    co_return co_await AssetBundleLoadDataByKeyAsync<Sprite>(IconKeys::OfCar(*car));
}

Task<Weak<Sprite>> GetCarSpirteFromCarData(Shared<CarData> carData) {
    return GetCarSpriteFromCar(GetCarByCarData(carData));
}

Task<Weak<Sprite>> GetCarSpriteFromCarMarket(Shared<Car> car) {
    co_return co_await AssetBundleLoadDataByKeyAsync<Sprite>(IconKeys::OfFullCar(*car));
}

Task<Weak<Sprite>> GetCarSpriteFromCarMarket(Shared<CarData> carData) {
    return GetCarSpriteFromCarMarket(GetCarByCarData(carData));
}

Task<Weak<Sprite>> GetCarSpriteFromAccessory(Shared<AccessoryData> accessory) {
    return GetCarSpriteFromCar(GetCarFromAccessory(accessory));
}

Task<Weak<Sprite>> GetAccessoryIconSprite(Shared<AccessoryData> accessory) {
    const auto design = GetAccessoryFromAccessoryData(accessory);
    return AssetBundleLoadDataByKeyAsync<Sprite>(design ? IconKeys::OfAccessory(*design) : "");
}

Task<> SetCarSpriteFromCarMarketOptimize(Weak<Image> image, Shared<Car> car) {
    if (!image) co_return;

    // Hides the previous picture during the wait. The image is switched on again afterwards
    // whatever the load gave.
    image->SetEnabled(false);
    co_await SetCarSpriteFromCarMarket(image, car);
    if (image) image->SetEnabled(true);
}

Task<> LoadCarIconToImg(Weak<Image> image, Shared<CarData> carData) {
    // The photograph's key and the design's key function must be of the same kind, here the icon
    // and below the full picture, or the fallback would differ in size.
    return ShowOwnedCar(image, carData, TUtilitis::GetCarImageKey(carData), IconKeys::OfCar);
}

Task<> LoadFullCarIconToImg(Weak<Image> image, Shared<CarData> carData) {
    return ShowOwnedCar(image, carData, TUtilitis::GetFullCarImageKey(carData), IconKeys::OfFullCar);
}

void SetChestSpriteToImgAsync(Weak<Image> chestImg, const String& chestId) {
    if (chestImg) LoadingHelper::LoadSpriteAsync(chestImg, IconKeys::OfChest(chestId));
}

void SetChestDoorSpriteToImgAsync(Weak<Image> doorImg, const String& chestId) {
    if (doorImg) LoadingHelper::LoadSpriteAsync(doorImg, IconKeys::OfChestDoor(chestId));
}

void UpdateBattleChestEndGameSpriteVer2(Weak<Image> chestImg, DifficultType difficulty) {
    const auto car = net::DataManagerStatic::GetCarEquipInfo();
    // The tier comes from the equipped car. Without a car, or without a chest for that tier and
    // difficulty, the image keeps what it shows.
    const auto chestId = car ? GetBattleChestId(difficulty, car->TierId) : String();
    if (!chestId.IsNullOrEmpty()) SetChestSpriteToImgAsync(chestImg, chestId);
}

}  // namespace data::QuorUtils
