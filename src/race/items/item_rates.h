#pragma once

#include <vector>

#include "engine/core/asset.h"
#include "race/basics/ratio_item_rank.h"

namespace race {

/// The chance of each item, in percent. A roll walks it in its order.
using ItemOdds = Dictionary<Ability::Identity, float>;

enum class RankPosition { Top, Mid, Bot };
DESCRIBED_ENUM(RankPosition);

struct ItemRateRankName {
    DESCRIBED(ItemRateRankName);

    RankPosition Name{};
    RatioItemRank RatioItem;
};

/// For one size of field: how many ranks in a row take the odds of each position.
struct VehiclesOfName {
    DESCRIBED(VehiclesOfName);

    Dictionary<RankPosition, int> RankPositionVehicles;
};

/// The item odds of online races.
class ItemRatePvp : public Asset {
public:
    DESCRIBED(ItemRatePvp);

    /// Null for a position that has none.
    ItemOdds GetItemRateRankPosition(RankPosition position) const;

    List<race::ItemRateRankName> ItemRateRankName;
    List<race::VehiclesOfName> VehiclesOfName;  ///< Entry 0 is for a race of one car.
    bool UsePvpItemRate = false;                ///< Otherwise online races have the campaign's odds.
};

struct BotRatioItemState {
    DESCRIBED(BotRatioItemState);

    std::string StateName;
    List<RatioItemRank> RatioItemRanks;
};

/// The bots' item odds, for each profile that a player may have.
class BotRatioItem : public Asset {
public:
    DESCRIBED(BotRatioItem);

    List<BotRatioItemState> BotRatioItemStates;
};

struct LevelItemRange {
    DESCRIBED(LevelItemRange);

    int LevelMin = 0;
    int LevelMax = 0;
};

/// The levels of an online bot's items, by its rank id from 1.
class LevelItemByRankBot : public Asset {
public:
    DESCRIBED(LevelItemByRankBot);

    List<LevelItemRange> LevelItemRangeByRank;
};

/// An entry of a box's own list.
struct ItemBox {
    DESCRIBED(ItemBox);

    Ability::Identity Id{};
    int Level = 1;  ///< From 1, as players see it.
};

}  // namespace race
