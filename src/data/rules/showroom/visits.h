#pragma once

#include "data/records/showroom/showroom_data.h"
#include "engine/core/date_time.h"

/// How often a visitor may collect in the showrooms of others. Days are those of UTC.
namespace data::Rules {

struct VisitorsTurn {
    enum class Limit {
        None,
        Day,       ///< Enough for today.
        Pause,     ///< An hour must lie between two showrooms.
        ShowRoom,  ///< Each gives once a day.
    };
    Limit Reached = Limit::None;
    int MinutesToWait = 0;  ///< Whole ones, for the pause.
    DateTime LastHere;      ///< When the visitor last took a share here.
};

/// `times` are the visitor's collections so far, and `mostADay` is their own showroom's limit.
VisitorsTurn CheckVisitorsTurn(const List<Shared<ReceiveIncomeTime>>& times, const String& ownerId, int mostADay,
                               DateTime now);

}  // namespace data::Rules
