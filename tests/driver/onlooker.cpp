#include "tests/driver/onlooker.h"

#include <algorithm>

#include <glm/geometric.hpp>

#include "engine/cameras/camera_brain.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/layout/layout.h"
#include "engine/gui/text/text.h"
#include "engine/math/rotation.h"
#include "engine/render/camera.h"
#include "engine/scene/scene.h"
#include "engine/text/regex.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

constexpr float SecondsBetweenLooks = 0.25f;
constexpr int LooksThatCount = 4;  // What passes sooner is part of an animation.
constexpr float Leeway = 4;        // Units.

constexpr float TeleportSpeed = 150;      // Metres a second; no car drives as fast.
constexpr float JoltSpeed = 45;           // The most by which the camera's speed may change in one frame.
constexpr float FastestTurn = 270;        // Degrees a second, as is the next.
constexpr float CrashTurn = 150;          // A car that turns faster has been knocked round.
constexpr float SecondsToCatchUp = 0.5f;  // With a car that has been put elsewhere or knocked round.

std::string_view TextBlemish(Text& text, const VisibleGraphics::Item& item, bool isOnScreen) {
    static const Regex keyOrGap(R"(^\w+_\w+$|^[A-Z]\w*[a-z]/[A-Z][a-z]\w+$|\{\w*\}|</?(color|b|size|sprite))");
    const auto words = text.PlainText();
    if (words.empty()) return text.Term().empty() ? "" : "has no text for its term";
    if (keyOrGap.IsMatch(words)) return "shows a key or a placeholder";

    const Rect box = text.GetRectTransform()->LocalRect();
    const auto& lines = text.CurrentLayout().Lines();
    float height = 0;
    for (const auto& line : lines) {
        height += line.Height;
        if (line.IsCut) return "is cut short";
        if (line.Width > box.width + Leeway) return "is wider than its box";

        const auto along = [&](float x) { return (item.ToSheet * Vector4(box.x + line.Origin.x + x, 0, 0, 1)).x; };
        const bool isOut = along(0) < item.Window.x - Leeway || along(line.Width) > item.Window.Max().x + Leeway;
        const bool isIn = along(line.Width) > item.Window.x && along(0) < item.Window.Max().x;
        if (isOnScreen && isOut && isIn) return "is clipped";
    }
    return lines.size() > 1 && height > box.height + Leeway ? "has more lines than fit" : "";
}

/// An image without its picture is a plain white box.
bool LacksPicture(const Image& image, const VisibleGraphics::Item& item) {
    const Vector2 size = image.GetRectTransform()->Size();
    return !image.GetSprite() && !image.GetTexture() && !image.GetMaterial() && image.Radius() == 0 &&
           image.GetColor() * item.Tint == Colors::White && image.GetGradient() == CornerColors() &&
           std::min(size.x, size.y) > 4 * Leeway;
}

std::string Blemish(const VisibleGraphics::Item& item, bool isOnScreen) {
    if (item.Source->Alpha() <= 0) return {};
    if (const auto image = item.Source.As<Image>()) return LacksPicture(*image, item) ? "has no picture" : "";

    const auto text = item.Source.As<Text>();
    return text ? std::string(TextBlemish(*text, item, isOnScreen)) : "";
}

const CommandSet onlookerCommands{
    {"watch", "", "from now on, fail on a clipped text, a term's key, a missing picture or a camera jump",
     [](Driver&, Words&) { Onlooker::Join(); }},
};

}  // namespace

void Onlooker::Join() {
    Scenes::KeepAcrossLoads(SceneObject::Create("Onlooker")->Add<Onlooker>());
}

void Onlooker::EachFrame() {
    WatchCamera();
    _untilNextLook -= Time::UnscaledDelta();
    if (_untilNextLook > 0) return;

    _untilNextLook = SecondsBetweenLooks;
    LookAtScreen();
}

void Onlooker::LookAtScreen() {
    Layout::Flush();
    _visible.Collect(VisibleGraphics::Purpose::Drawing);

    std::map<std::string, int> sightings;
    for (const auto& sheet : _visible.Sheets()) {
        for (const auto& item : _visible.ItemsOf(sheet)) {
            const auto blemish = Blemish(item, sheet.Root->Space() != DrawSpace::World);
            if (blemish.empty()) continue;

            const auto finding = fmt::format("{} {}", item.Source->GetObject()->Path(), blemish);
            const auto [sighting, isNew] = sightings.emplace(finding, _sightings[finding] + 1);
            if (!isNew || sighting->second != LooksThatCount) continue;

            const auto text = item.Source.As<Text>();
            Log::Error("{}{}", finding, text ? ": " + text->GetText() : "");
        }
    }
    _sightings = std::move(sightings);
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
    _lastPose =
        Pose{eye->Position(), {}, eye->Rotation(), car->GetTransform()->Position(), car->GetTransform()->Rotation()};
    if (!last) {
        _cameraExcusedUntil = Time::Now() + SecondsToCatchUp;
        return;
    }

    auto& now = *_lastPose;
    now.CameraStep = now.Camera - last->Camera;
    const float jolt = glm::distance(now.CameraStep, last->CameraStep) / Time::Delta();
    const float turn = Angle(now.Rotation, last->Rotation) / Time::Delta();
    const bool hasJumped = jolt > JoltSpeed || turn > FastestTurn;
    const bool hasCarJumped = glm::distance(now.Car, last->Car) > TeleportSpeed * Time::Delta() ||
                              Angle(now.CarRotation, last->CarRotation) > CrashTurn * Time::Delta();

    if (hasJumped && !hasCarJumped && Time::Now() > _cameraExcusedUntil) {
        Log::Error("The camera jumped {:.0f} m along the lap: by {:.0f} m/s, turning {:.0f} degrees a second",
                   car->DistanceOnPath(), jolt, turn);
    }
    if (hasJumped || hasCarJumped) _cameraExcusedUntil = Time::Now() + SecondsToCatchUp;
}

}  // namespace driver
