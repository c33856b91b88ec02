#include "data/rules/cars/rule_sources.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_index_remote.h"
#include "engine/core/global.h"

namespace data {

CarRuleSources& CarRuleSources::Current() {
    return Global<CarRuleSources>();
}

Shared<CarIndexRemote> CarRuleSources::RemoteOverrideOf(int carId) {
    try {
        return Current().GetCarIndexRemote(carId);
    } catch (const Error&) {
        return nullptr;  // The design values serve.
    }
}

List<Shared<AccessoryData>> CarRuleSources::EquippedOn(const String& carInstanceId) {
    return Current().GetEquippedAccessories(carInstanceId);
}

}  // namespace data
