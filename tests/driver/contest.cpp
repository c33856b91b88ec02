/*
 * Sums up, frame by frame, how near the rivals were to the player and how the lead changed hands,
 * and gives the result as JSON. Observe relies on the list being in race order, leader first.
 */
#include "tests/driver/contest.h"

#include <limits>

#include "engine/core/frame_time.h"

namespace driver {

void Contest::Observe(const List<Weak<BaseCarController>>& order) {
    const int place = order.FindIndex([](const auto& car) { return car->IsPlayerCar; });
    if (place < 0) return;

    // Stays this large when no rival races any more, so such a frame counts as one alone.
    float nearest = std::numeric_limits<float>::max();
    for (const auto& car : order) {
        if (!car->IsPlayerCar && car->CurrentState == RacerState::Race)
            nearest = std::min(nearest, std::abs(car->CurrentDistance() - order[place]->CurrentDistance()));
    }
    ++_frames;
    _framesWithin30 += nearest < 30;
    _framesWithin60 += nearest < 60;
    _framesAloneInFront += place == 0 && nearest >= 60;
    _secondsAlone = nearest < 60 ? 0 : _secondsAlone + Time::Delta();
    _longestSecondsAlone = std::max(_longestSecondsAlone, _secondsAlone);
    // The first frame has no earlier place to compare with.
    _changesOfPlace += _frames > 1 && place != _place;
    _place = place;

    const auto& leader = order[0];
    if (leader->CurrentState != RacerState::Race) return;

    _distance = leader->CurrentDistance();
    if (leader != _leader) _distanceAtChangeOfLead = _distance;
    _leader = leader;
    // Keeps the divisor from nearing zero: a second car 30 m behind is 1.5 s away at 20 m/s, but 3
    // s at 2 m/s, not 15.
    constexpr float SlowestChase = 10;
    if (order.Count() > 1)
        _marginSeconds = (_distance - order[1]->CurrentDistance()) / std::max(SlowestChase, order[1]->ForwardSpeed());
}

Json Contest::ToJson() const {
    return Json::Members{{"within_30_m", Share(_framesWithin30)},
                         {"within_60_m", Share(_framesWithin60)},
                         {"alone_in_front", Share(_framesAloneInFront)},
                         {"longest_alone_s", _longestSecondsAlone},
                         {"changes_of_place", _changesOfPlace},
                         {"last_change_of_lead", _distance > 0 ? _distanceAtChangeOfLead / _distance : 0},
                         {"margin_s", _marginSeconds}};
}

}  // namespace driver
