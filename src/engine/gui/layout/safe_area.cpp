/*
 * Turns the screen's safe area into anchor fractions, again at each resize while enabled, after
 * trimming any width beyond the aspect limit.
 */
#include "engine/gui/layout/safe_area.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/platform/screen.h"

namespace engine {

DESCRIBE(SafeArea, FIELD(widestAspect));

void SafeArea::SetWide(bool isWide) {
    _isWide = isWide;
    Follow();
}

void SafeArea::WhenEnabled() {
    Screen::OnResized() += Bind(this, &SafeArea::Follow);
    Follow();
}

void SafeArea::WhenDisabled() {
    Screen::OnResized() -= Bind(this, &SafeArea::Follow);
}

void SafeArea::Follow() {
    Rect safe = Screen::SafeArea();
    const bool isLimited = widestAspect > 0 && !_isWide;
    // On a 2000 by 1000 screen that is safe throughout, 0.75 allows 750, so 625 go from each side.
    const float spare = isLimited ? std::max(safe.width - widestAspect * Screen::Size().y, 0.0f) : 0;
    safe = Rect{safe.x + spare / 2, safe.y, safe.width - spare, safe.height};
    GetRectTransform()->SetAnchors(safe.Min() / Screen::Size(), safe.Max() / Screen::Size());
}

}  // namespace engine
