#include "menu/tutorial/mask/tutorial_view.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "services/remote/remote_config.h"
#include "ui/layers/layer_manager.h"

namespace menu {
namespace {

constexpr float Gap = 48;         ///< Between the control and the words.
constexpr float HandReach = 200;  ///< How far the hand hangs down from the middle of the control.
constexpr float Edge = 24;

}  // namespace

DESCRIBE(TutorialView, FIELD(_words), FIELD(_hand).Optional());

bool IsDimOff() {
    return FirebaseManager::Remote().UserRemoteConfig.Lv2DimOff == 0;
}

bool TutorialView::IsCovered() const {
    const auto layers = LayerManager::Instance();
    const auto screen = _target ? _target->FindInParents<LayerBase>() : nullptr;
    return layers && screen &&
           !layers->GetLastStackLayerType().Any([&](LayerType type) { return layers->GetLayer(type) == screen; });
}

void TutorialView::WhenEnabled() {
    Lift();
    Place();
}

/// The hand on the control, and the words above or below, where there is more room. At the foot of the screen the hand
/// reaches down from above, and at the right edge it is a left one.
void TutorialView::Place() {
    if (!_target) return;

    const auto screen = GetRectTransform();
    const Rect room = screen->LocalRect();
    const Rect taken = _target->BoundsIn(*screen);
    const Vector2 middle = taken.Center();
    const bool isAtFoot = middle.y - HandReach < room.y;
    const bool isAtRight = middle.x + HandReach > room.Max().x;
    if (_hand) {
        _hand->SetLocalPosition(Vector3(middle, 0));
        _hand->SetLocalScale({isAtRight ? -1 : 1, isAtFoot ? -1 : 1, 1});
    }

    const Vector2 size = _words->Size();
    const float above = std::max(taken.Max().y, isAtFoot ? middle.y + HandReach : room.y) + Gap + size.y / 2;
    const float below = std::min(taken.y, middle.y - HandReach) - Gap - size.y / 2;
    const float stray = std::max((room.width - size.x) / 2 - Edge, 0.0f);
    const float x = std::clamp(middle.x, room.Center().x - stray, room.Center().x + stray);
    _words->SetLocalPosition({x, middle.y < room.Center().y ? above : below, 0});
}

void TapTutorialView::Lift() {
    _tap = _slot.CallIfSet();
    PointAt(_tap);
    if (!_tap) return MissTarget();

    if (_lifting == Lifting::UnlessDimOff && IsDimOff()) return _tap->OnlyActiveHand(true);
    _tap->HightLight(true);
}

void TapTutorialView::Lower() {
    if (!_tap) return;
    if (_lifting == Lifting::UnlessDimOff && IsDimOff()) return _tap->OnlyActiveHand(false);
    _tap->HightLight(false);
}

}  // namespace menu
