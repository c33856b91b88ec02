#include "menu/shared/players/tap_popup.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/gui/layout/layout.h"
#include "engine/platform/screen.h"

namespace menu {
namespace {

constexpr float ShareBelowFinger = 0.75f;
constexpr float Margin = 24;

}  // namespace

DESCRIBE(TapPopup, FIELD(_container), FIELD(_background));

void TapPopup::PlaceAt(Vector2 tap) {
    _tap = tap / Screen::Size();
    Place();
}

void TapPopup::WhenEnabled() {
    Screen::OnResized() += Bind(this, &TapPopup::Place);
}

void TapPopup::WhenDisabled() {
    Screen::OnResized() -= Bind(this, &TapPopup::Place);
}

void TapPopup::Place() {
    const bool isOnLeft = _tap.x < 0.5f;
    const auto canvas = _container->ParentRect()->Size();
    const Vector2 finger = _tap * canvas;

    Layout::FlushFor(_container);
    const float height = _container->Height();
    const float lowest = Margin + height * ShareBelowFinger;
    const float highest = canvas.y - Margin - height * (1 - ShareBelowFinger);
    _container->SetPivot({isOnLeft ? 0.0f : 1.0f, ShareBelowFinger});
    _container->SetAnchoredPosition({finger.x, std::clamp(finger.y, lowest, std::max(lowest, highest))});
    _background->SetLocalScale({isOnLeft ? 1.0f : -1.0f, 1, 1});
}

}  // namespace menu
