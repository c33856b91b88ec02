#include "spare/ui/fitters/rescale_background.h"

#include <cmath>

#include "engine/core/describe.h"
#include "engine/platform/screen.h"

namespace ui {

DESCRIBE(RescaleBackground, METHOD(Rescale));

void RescaleBackground::Rescale() {
    const float ratio = Screen::Size().x / Screen::Size().y;
    if (ratio <= 1) return;
    const float scale = std::ceil(ratio * 10) / 10;
    GetTransform()->SetLocalScale({scale, scale, 1});
}

}  // namespace ui
