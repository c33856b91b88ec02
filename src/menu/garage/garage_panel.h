#pragma once

#include "engine/gui/canvas.h"
#include "menu/layer.h"

namespace menu {

/// What one of the garage's tabs shows.
class GaragePanel : public Component {
public:
    DESCRIBED(GaragePanel);

    /// Showing it fills it anew.
    virtual void SetActive(bool isOn) = 0;
};

}  // namespace menu
