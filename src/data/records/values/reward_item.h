#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"

namespace data {

struct AccessoryData;
struct CarData;

/// One line of a reward, from a race, chest, quest, mail, level-up or the shop.
struct RewardItem {
    DESCRIBED(RewardItem);

    /// A line of a fixed quantity, which is also both ends of its range.
    static Shared<RewardItem> Granted(data::RewardType type, int itemId, int quantity, String objectId = {},
                                      Shared<data::CarData> car = {}, Shared<data::AccessoryData> accessory = {},
                                      int quality = 0);

    /// The same line without `RewardFromChest` and `Base`. It shares the car and the accessory with this one.
    Shared<RewardItem> Copy() const;
    /// Only the kind, the item and the quantities, which are divided by `scale` and truncated.
    Shared<RewardItem> DividedBy(float scale) const;
    /// A deep copy of everything.
    Shared<RewardItem> Clone() const;

    data::RewardType RewardType{};
    int ItemId{};  ///< Within its kind: a currency id, a car id and so on.
    int QuantityMin{};
    int QuantityMax{};
    int Quantity{};  ///< What was really given; the range is design data.
    bool RewardFromChest{};
    Dictionary<int, float> Base{};
    String ObjectID{};  ///< The instance id of the object that the reward creates.
    Shared<data::CarData> CarData{};
    Shared<data::AccessoryData> AccessoryData{};
    int Quality{};  ///< The number of a `Quality`.
};

}  // namespace data
