#pragma once

#include <vector>

#include "engine/gui/graphics/image.h"
#include "ui/layer.h"

namespace ui {

/// Lets a light run along a row of images, again and again.
class ArrowEffectSequence : public Component {
public:
    DESCRIBED(ArrowEffectSequence);

private:
    void WhenCreated() override;

    std::vector<Weak<Image>> images;
    float timeSequence = 1;
    float timeDelay = 0;  ///< The rest after each pass.
};

}  // namespace ui
