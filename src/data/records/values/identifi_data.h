#pragma once

#include "data/records/record.h"
#include "data/records/values/price.h"

namespace data {

/// A named entry of a catalogue: an avatar, border, region or language.
struct IdentifiData {
    DESCRIBED(IdentifiData);

    int Id{};
    String Name{};
    String Description{};  ///< A term. For an entry that is earned, it takes the name of the rank or car.
    String ImagePath{};
    Shared<data::Price> Price{};
    int LevelUnlock{};
    int CarId{};    ///< Owning this car grants the entry.
    String Code{};  ///< A region's code.
    int RankId{};   ///< Reaching this rank grants the entry.
};

}  // namespace data
