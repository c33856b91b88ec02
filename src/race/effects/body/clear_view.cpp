/*
 * Tests in each frame whether this vehicle blocks the view of the player's car, moves the opacity
 * one step towards the wanted value and writes it to the renderers. Disabling it restores full
 * opacity at once.
 */
#include "race/effects/body/clear_view.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/render/camera.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(ClearView, FIELD(_fadedOpacity), FIELD(_fadeSeconds), FIELD(_nearness), FIELD(_halfWidth), FIELD(_reach));

void ClearView::WhenEnabled() {
    _car = FindInParents<BaseCarController>();
    // For a car the list is read anew in `SetOpacity`.
    if (!_car) _renderers = FindAllInChildren<Renderer>(Inactive::Include);
}

void ClearView::LateInFrame() {
    const float wanted = IsInTheWay() ? _fadedOpacity : 1;
    if (wanted == _opacity) return;

    // A full fade takes `_fadeSeconds` at any frame rate: with the defaults, a frame of 0.02 s
    // moves 0.7 * 0.02 / 0.2 = 0.07. The clamp below lands exactly on the goal, which the equality
    // test above relies on.
    const float step = (1 - _fadedOpacity) * Time::Delta() / _fadeSeconds;
    SetOpacity(wanted < _opacity ? std::max(wanted, _opacity - step) : std::min(wanted, _opacity + step));
}

void ClearView::WhenDisabled() {
    if (_opacity < 1) SetOpacity(1);
}

bool ClearView::IsInTheWay() const {
    const auto player = Player::CurrentCar();
    const auto camera = Camera::Main();
    if (!player || !camera || player == _car) return false;

    const Vector3 eye = camera->GetTransform()->Position();
    const Vector3 toPlayer = player->GetTransform()->Position() - eye;
    const Vector3 along = Normalized(Vector3(toPlayer.x, 0, toPlayer.z));
    const auto hides = [&](float part) {
        const Vector3 toPart = GetTransform()->Position() + GetTransform()->Forward() * part - eye;
        // A part hides the player if it is near enough, ahead of the camera and inside the strip.
        // With the player 10 m away, near enough means up to 7.6 m. As `along` has length 1, the
        // cross product is the sideways distance in metres.
        return Length(toPart) <= _nearness * Length(toPlayer) && Dot(toPart, along) > 0 &&
               std::abs(toPart.x * along.z - toPart.z * along.x) < _halfWidth;
    };
    // Tests the middle and both ends, since a long vehicle can block the view with one end alone.
    return hides(0) || hides(_reach) || hides(-_reach);
}

void ClearView::SetOpacity(float opacity) {
    _opacity = opacity;
    // A car gets its model, and changes its parts, while it is there.
    if (_car) {
        const auto shown = _car->Data().GetValue(BlackboardKeys::Renderers);
        _renderers.assign(shown.begin(), shown.end());
    }
    for (const auto& renderer : _renderers) {
        if (renderer) renderer->Opacity = opacity;
    }
}

}  // namespace race
