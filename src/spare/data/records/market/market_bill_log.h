#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"
#include "data/records/values/price.h"

namespace data {

struct AccessoryData;

struct CombatItemBillLog {
    DESCRIBED(CombatItemBillLog);

    int CombatItemId{};
    String CombatItemName{};
    int Level{};
};

struct CarDataBillLog {
    DESCRIBED(CarDataBillLog);

    int CarId{};
    String Name{};
    int TierId{};
    data::Quality Quality{};
    int Level{};
    List<Shared<CombatItemBillLog>> CombatItemBillLogs{};
    List<Shared<AccessoryData>> AttachedAccessories{};
    int CombatPower{};
};

struct AccessoryDataBillLog {
    DESCRIBED(AccessoryDataBillLog);

    int AccessoryId{};
    String Name{};
    data::Quality Quality{};
    int Level{};
};

/// The server's log entry for a completed trade.
struct MarketBillLog {
    DESCRIBED(MarketBillLog);

    data::MarketItemType MarketItemType{};
    Shared<data::CarDataBillLog> CarDataBillLog{};
    Shared<data::AccessoryDataBillLog> AccessoryDataBillLog{};
    Shared<data::Price> Price{};
    String SellerId{};
    String SellerName{};
    DateTime SellDate{};
    String BuyerId{};
    String BuyerName{};
    DateTime BuyDate{};
};

}  // namespace data
