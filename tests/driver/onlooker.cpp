#include "tests/driver/onlooker.h"

#include <algorithm>
#include <array>

#include <glm/geometric.hpp>

#include "engine/cameras/camera_brain.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/gui/canvas.h"
#include "engine/gui/layout/layout.h"
#include "engine/gui/text/text.h"
#include "engine/math/rotation.h"
#include "engine/platform/screen.h"
#include "engine/render/camera.h"
#include "engine/scene/scene.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

constexpr float SecondsBetweenLooks = 0.25f;
constexpr int LooksThatCount = 4;  // What passes sooner is part of an animation.
constexpr float SecondsBetweenTries = 2;
constexpr int TriesThatCount = 5;  // Longer than the menu's blockers may stay up.

constexpr std::array LooksAtLayout{4, 6};  // Those after which the layout is judged, while the screen rests.

constexpr float TeleportSpeed = 150;  // Metres a second; no car drives as fast.
constexpr float JoltSpeed = 45;       // The most by which the camera's speed may change in one frame.
constexpr float FastestTurn = 270;    // Degrees a second, as is the next.
constexpr float CrashTurn = 150;      // A car that turns faster has been knocked round.
constexpr float ShoveSpeed = 25;      // One whose speed changes by more in one frame has been pushed out of another.
constexpr float SecondsToCatchUp = 0.5f;  // With a car that has been put elsewhere or knocked round.

/// That of a phone held upright, or of a tablet.
bool HasUsualShape(Vector2 screen) {
    return screen.x < 0.8f * screen.y && screen.y > 600;
}

const CommandSet onlookerCommands{
    {"watch", "",
     "from now on, fail on a text that is cut, covered, crossed or a term's key, a missing picture, a button that is "
     "covered or out of reach, a blocker that stays up, or a camera jump",
     [](Driver& driver, Words&) { driver.Watch(); }},
};

}  // namespace

void Onlooker::Join() {
    Scenes::KeepAcrossLoads(SceneObject::Create("Onlooker")->Add<Onlooker>());
}

void Onlooker::EachFrame() {
    WatchCamera();
    if (!HasUsualShape(Screen::Size())) return;

    _untilNextLook -= Time::UnscaledDelta();
    _untilNextTry -= Time::UnscaledDelta();
    if (_untilNextLook <= 0) {
        _untilNextLook = SecondsBetweenLooks;
        Layout::Flush();
        _visible.Collect(VisibleGraphics::Purpose::Drawing);
        Note(FindBlemishesToSee(_visible), _seen, LooksThatCount);
        WatchLayout();
    }
    if (_untilNextTry <= 0) {
        _untilNextTry = SecondsBetweenTries;
        Note(FindBlemishesToTouch(), _felt, TriesThatCount);
    }
}

void Onlooker::Note(const std::vector<Blemish>& findings, Sightings& sightings, int countsFrom) {
    Sightings now;
    for (const auto& finding : findings) {
        // A paused race keeps what was on its way across the HUD where it was.
        if (Time::Scale() == 0 && finding.What.starts_with("Hud/")) continue;

        const auto [sighting, isNew] = now.emplace(finding.What, sightings[finding.What] + 1);
        if (isNew && sighting->second == countsFrom) Report(finding);
    }
    sightings = std::move(now);
}

void Onlooker::WatchLayout() {
    std::vector<Weak<Graphic>> texts;
    for (const auto& sheet : _visible.Sheets()) {
        if (sheet.Root->Space() == DrawSpace::World) continue;
        for (const auto& item : _visible.ItemsOf(sheet)) {
            if (item.Source.As<Text>()) texts.push_back(item.Source);
        }
    }
    _looksAtRest = std::exchange(_texts, texts) == texts ? _looksAtRest + 1 : 0;
    if (std::ranges::count(LooksAtLayout, _looksAtRest) > 0)
        Note(FindBlemishesOfLayout(), _laidOut, LooksAtLayout.size());
}

void Onlooker::WatchCamera() {
    const auto camera = Camera::Main();
    const auto car = race::Player::CurrentCar();
    if (!camera || !car || car->CurrentState != RacerState::Race || Time::Scale() != 1) return _lastPose.reset();

    // Another camera means a cut that was meant.
    const auto brain = camera->Find<CameraBrain>();
    if (std::exchange(_liveCamera, brain->LiveCamera()) != brain->LiveCamera()) _lastPose.reset();

    const auto eye = camera->GetTransform();
    const auto last = _lastPose;
    _lastPose = Pose{.Camera = eye->Position(),
                     .Rotation = eye->Rotation(),
                     .Car = car->GetTransform()->Position(),
                     .CarRotation = car->GetTransform()->Rotation()};
    if (!last) {
        _cameraExcusedUntil = Time::Now() + SecondsToCatchUp;
        return;
    }

    auto& now = *_lastPose;
    now.CameraStep = now.Camera - last->Camera;
    now.CarStep = now.Car - last->Car;
    const float jolt = glm::distance(now.CameraStep, last->CameraStep) / Time::Delta();
    const float turn = Angle(now.Rotation, last->Rotation) / Time::Delta();
    const bool hasJumped = jolt > JoltSpeed || turn > FastestTurn;
    const bool hasCarJumped = Length(now.CarStep) > TeleportSpeed * Time::Delta() ||
                              glm::distance(now.CarStep, last->CarStep) > ShoveSpeed * Time::Delta() ||
                              Angle(now.CarRotation, last->CarRotation) > CrashTurn * Time::Delta();

    if (hasJumped && !hasCarJumped && Time::Now() > _cameraExcusedUntil) {
        Log::Error("The camera jumped {:.0f} m along the lap: by {:.0f} m/s, turning {:.0f} degrees a second",
                   car->DistanceOnPath(), jolt, turn);
    }
    if (hasJumped || hasCarJumped) _cameraExcusedUntil = Time::Now() + SecondsToCatchUp;
}

}  // namespace driver
