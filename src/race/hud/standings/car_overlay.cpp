#include "race/hud/standings/car_overlay.h"

#include <cmath>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/text/rich_text.h"
#include "engine/text/strings.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(CarOverlay);

namespace {

constexpr int MostFarOverlays = 2;
constexpr float DepthOfLargestScale = 150;
constexpr float LargestSmoothedChange = 0.0025f;
constexpr int LongestShortName = 7;

}  // namespace

void CarOverlay::Follow(const Camera& camera, float height) {
    if (!TargetCar) return;

    GetTransform()->SetPosition(TargetCar->RocketHolderPos->Position() + Vectors::Up * height);
    GetTransform()->SetForward(camera.GetTransform()->Forward());
    Deep = camera.WorldToScreenPoint(TargetCar->GetTransform()->Position()).z;
}

void CarOverlay::SetScale(float scale) {
    const Vector3 current = GetTransform()->LocalScale();
    const Vector3 wanted = Vectors::One * scale;
    const bool isNear = std::abs(current.x - scale) < LargestSmoothedChange;
    GetTransform()->SetLocalScale(isNear ? SmoothDamp(current, wanted, _velocity, 0.1f, Time::Delta()) : wanted);
}

void CarOverlay::TakePlace(int sibling, float scaleRatio, int& farCount) {
    if (GetObject()->SiblingIndex() != sibling) GetObject()->SetSiblingIndex(sibling);

    const bool isInRange = TargetCar && Deep >= 0 && Deep <= MAX_RANGE_DISTANCE &&
                           (Deep < MIN_RANGE_DISTANCE || ++farCount <= MostFarOverlays);
    SetInRange(isInRange);
    if (isInRange) SetScale(Math::Lerp(0.5f, 7, Deep / DepthOfLargestScale) / scaleRatio);
}

std::string ShortCarName(const std::string& name) {
    return EscapeRichText(
        Strings::Length(name) > LongestShortName ? Strings::Substring(name, 0, LongestShortName) + "..." : name);
}

}  // namespace race
