#pragma once

#include <string>
#include <utility>

#include "data/records/matchmaking/net_vehicle_info.h"
#include "engine/gui/graphics/image.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// The picture of another racer's car, in the paint that it wears on the track. It sits on the picture, which has the
/// paint's above it.
class RacerCarIcon : public Component {
public:
    DESCRIBED(RacerCarIcon);

    /// Does nothing for the car that it shows already: a room shows all its members anew whenever one has changed.
    void Show(const NetVehicleInfo& car);

private:
    Task<> Paint(std::string model, int surfaceId, CancellationToken token);

    Weak<Image> carPaint;

    std::pair<std::string, int> _shown;  ///< The model, and its paint.
    CancellationSource _latest;
};

}  // namespace menu
