#pragma once

#include "data/records/record.h"
#include "engine/core/handler.h"

namespace data {

struct AccessoryData;
struct CarIndexRemote;

/// What the car rules need to know from higher layers, which fill these slots. An empty slot answers nothing.
struct CarRuleSources {
    /// The remote override of a car model, if it has one now.
    Handler<Shared<CarIndexRemote>(int carId)> GetCarIndexRemote;
    /// The accessories on one of the player's cars, at most one of each type.
    Handler<List<Shared<AccessoryData>>(String carInstanceId)> GetEquippedAccessories;

    static CarRuleSources& Current();

    /// Absent also when the slot fails.
    static Shared<CarIndexRemote> RemoteOverrideOf(int carId);
    static List<Shared<AccessoryData>> EquippedOn(const String& carInstanceId);
};

}  // namespace data
