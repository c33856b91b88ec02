#pragma once

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/enums/progression_enums.h"
#include "engine/gui/graphics/image.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "services/events/slots.h"
#include "ui/layer.h"

namespace ui {

/// The photograph of an owned car under an image key, if one has been taken. The garage's camera fills it.
inline constexpr Provider<Task<Weak<Sprite>>(std::string)> LoadStoredCarPicture;

/// Sets whatever the load gives, even nothing, if the image is still there.
Task<> ShowWhenLoaded(Weak<Image> image, Task<Weak<Sprite>> load);
/// For a cell that is filled again and again: the image shows only what was asked for last, and is off until then.
void ShowLatest(Weak<Image> image, std::string key, CancellationSource& latestLoad);

}  // namespace ui

// The pictures of cars, accessories and chests. Those named for the market are at full size. A getter gives nothing for
// a picture that the content lacks, and every setter ignores an absent image.
namespace data::QuorUtils {

Task<Weak<Sprite>> GetCarSpriteFromCar(Shared<Car> car);
Task<Weak<Sprite>> GetCarSpirteFromCarData(Shared<CarData> carData);
Task<Weak<Sprite>> GetCarSpriteFromCarMarket(Shared<Car> car);
Task<Weak<Sprite>> GetCarSpriteFromCarMarket(Shared<CarData> carData);
/// Of the car that it fits.
Task<Weak<Sprite>> GetCarSpriteFromAccessory(Shared<AccessoryData> accessory);
Task<Weak<Sprite>> GetAccessoryIconSprite(Shared<AccessoryData> accessory);

inline Task<> SetCarSpriteFromCar(Weak<Image> image, Shared<Car> car) {
    return ui::ShowWhenLoaded(image, GetCarSpriteFromCar(car));
}
inline Task<> SetCarSpirteFromCarData(Weak<Image> image, Shared<CarData> carData) {
    return ui::ShowWhenLoaded(image, GetCarSpirteFromCarData(carData));
}
inline Task<> SetCarSpriteFromCarMarket(Weak<Image> image, Shared<Car> car) {
    return ui::ShowWhenLoaded(image, GetCarSpriteFromCarMarket(car));
}
inline Task<> SetCarSpriteFromCarMarket(Weak<Image> image, Shared<CarData> carData) {
    return ui::ShowWhenLoaded(image, GetCarSpriteFromCarMarket(carData));
}
inline Task<> SetCarSpriteFromAccessory(Weak<Image> image, Shared<AccessoryData> accessory) {
    return ui::ShowWhenLoaded(image, GetCarSpriteFromAccessory(accessory));
}
inline Task<> SetAccessoryIconSprite(Weak<Image> image, Shared<AccessoryData> accessory) {
    return ui::ShowWhenLoaded(image, GetAccessoryIconSprite(accessory));
}
/// The image is switched off while it waits.
Task<> SetCarSpriteFromCarMarketOptimize(Weak<Image> image, Shared<Car> car);

// The car's own photograph, or else its design's picture.
Task<> LoadCarIconToImg(Weak<Image> image, Shared<CarData> carData);
Task<> LoadFullCarIconToImg(Weak<Image> image, Shared<CarData> carData);

void SetChestSpriteToImgAsync(Weak<Image> chestImg, const String& chestId);
void SetChestDoorSpriteToImgAsync(Weak<Image> doorImg, const String& chestId);
/// The best chest that a race of that difficulty can give the equipped car.
void UpdateBattleChestEndGameSpriteVer2(Weak<Image> chestImg, DifficultType difficulty);

}  // namespace data::QuorUtils
