#pragma once

#include "app/layer.h"
#include "engine/json/json.h"
#include "race/vehicle/base_car_controller.h"

namespace driver {

using namespace app;

/// How close a race was for its player, from the start signal to their finish. Rivals are the other cars that still
/// race.
class Contest {
public:
    /// Once a frame, with the cars in their order.
    void Observe(const List<Weak<BaseCarController>>& order);
    Json ToJson() const;

private:
    float Share(int frames) const {
        return _frames == 0 ? 0 : static_cast<float>(frames) / static_cast<float>(_frames);
    }

    int _frames = 0;
    int _framesWithin30 = 0;
    int _framesWithin60 = 0;
    int _framesAloneInFront = 0;
    float _secondsAlone = 0;  ///< With no rival within 60 m.
    float _longestSecondsAlone = 0;

    int _place = 0;
    int _changesOfPlace = 0;
    Weak<BaseCarController> _leader;
    float _distanceAtChangeOfLead = 0;
    float _distance = 0;       ///< The leader's.
    float _marginSeconds = 0;  ///< The leader's, as long as they race.
};

}  // namespace driver
