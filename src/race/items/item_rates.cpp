#include "race/items/item_rates.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE_ENUM(RankPosition, Top, Mid, Bot);
DESCRIBE(RatioItemRank, FIELD(RatioItem));
DESCRIBE(ItemRateRankName, FIELD(Name), FIELD(RatioItem));
DESCRIBE(VehiclesOfName, FIELD(RankPositionVehicles));
DESCRIBE(ItemRatePvp, FIELD(ItemRateRankName), FIELD(VehiclesOfName), FIELD(UsePvpItemRate));
DESCRIBE(BotRatioItemState, FIELD(StateName), FIELD(RatioItemRanks));
DESCRIBE(BotRatioItem, FIELD(BotRatioItemStates));
DESCRIBE(LevelItemRange, FIELD(LevelMin), FIELD(LevelMax));
DESCRIBE(LevelItemByRankBot, FIELD(LevelItemRangeByRank));
DESCRIBE(ItemBox, FIELD(Id), FIELD(Level));

ItemOdds ItemRatePvp::GetItemRateRankPosition(RankPosition position) const {
    return ItemRateRankName.FindLast([&](const auto& entry) { return entry.Name == position; }).RatioItem.RatioItem;
}

}  // namespace race
