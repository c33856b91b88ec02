/*
 * Builds the vehicle record of the player's own car by passing the store's nickname, equipped car
 * and equipped accessories to the overload that takes them.
 */
#include "net/store/garage/own_vehicle_info.h"

#include "data/rules/cars/net_vehicle_info_support.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"

namespace data::NetVehicleInfoSupport {

Shared<NetVehicleInfo> GetNetVehicleInfo() {
    using namespace net::DataManagerStatic;
    return GetNetVehicleInfo(NickName(), CarDataEquip(), GetListAccessoryDataEquip().Values());
}

}  // namespace data::NetVehicleInfoSupport
