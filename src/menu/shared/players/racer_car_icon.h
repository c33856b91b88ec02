#pragma once

#include <string>
#include <utility>

#include "data/records/cars/car_data.h"
#include "data/records/matchmaking/net_vehicle_info.h"
#include "engine/gui/graphics/image.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// The picture of a car, in the paint that it wears on the track. It sits on the picture, which has the paint's above
/// it.
class RacerCarIcon : public Component {
public:
    DESCRIBED(RacerCarIcon);

    /// Does nothing for the car that it shows already: a room shows all its members anew whenever one has changed.
    void Show(const NetVehicleInfo& car);
    /// The photograph under that key comes first, if this device has taken it.
    Task<> Show(Shared<CarData> car, std::string photographKey);
    bool IsShown() const { return _isShown; }

private:
    Task<> ShowDesign(std::string model, int surfaceId);
    void ShowPicture(Weak<Sprite> sprite);

    Weak<Image> carPaint;

    std::pair<std::string, int> _shown;  ///< The model, and its paint.
    bool _isShown = false;
    CancellationSource _latest, _latestCar;
};

}  // namespace menu
