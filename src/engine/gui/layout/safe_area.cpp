#include "engine/gui/layout/safe_area.h"

#include "engine/core/describe.h"
#include "engine/platform/screen.h"

namespace engine {

DESCRIBE(SafeArea);

void SafeArea::WhenEnabled() {
    Screen::OnResized() += Bind(this, &SafeArea::Follow);
    Follow();
}

void SafeArea::WhenDisabled() {
    Screen::OnResized() -= Bind(this, &SafeArea::Follow);
}

void SafeArea::Follow() {
    const Rect safe = Screen::SafeArea();
    GetRectTransform()->SetAnchors(safe.Min() / Screen::Size(), safe.Max() / Screen::Size());
}

}  // namespace engine
