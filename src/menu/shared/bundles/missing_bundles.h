#pragma once

#include "engine/core/handler.h"
#include "engine/core/list.h"
#include "engine/core/string.h"
#include "menu/layer.h"

namespace menu {

/// What a screen that may show any car has to download first. `keys` name further bundles that it needs.
List<String> MissingBundlesOfAllCars(const List<String>& keys = {});

/// Those of one car.
List<String> MissingBundlesOfCar(int carId);

/// True, with the offer to download them, while bundles are missing. `goOn` runs after the download, or `goWithout`
/// when the player has closed the offer or the download has failed.
bool OfferDownload(const List<String>& missing, Action<> goOn, Action<> goWithout = {});

/// What a purchase asks first: whether the car is on the device. If not, the player is offered its download, after
/// which `goOn` runs, or is told to go online.
bool CheckCarBundles(int carId, Action<> goOn);

}  // namespace menu
