/*
 * Decides each frame what the real camera shows. A frame system drives the enabled brains. A brain
 * puts a newly wanted camera on top of a stack of layers, ages the layers, drops those that are
 * fully covered, and blends the rest from the bottom up into one pose. The bottom layer is shown
 * as it is, so emptying the stack before adding a layer makes a cut.
 */
#include "engine/cameras/camera_brain.h"

#include "engine/cameras/timeline.h"
#include "engine/core/describe.h"
#include "engine/core/frame_system.h"
#include "engine/core/frame_time.h"
#include "engine/render/camera.h"

namespace engine {

DESCRIBE(CameraBrain, FIELD(BlendSeconds), FIELD(BlendEase), FIELD(UnscaledTime), FIELD(_camera));

namespace {

/// Looks from elsewhere on a level circle round a point, with the point at the same place in the picture.
CameraPose SwungRound(Vector3 centre, float degrees, CameraPose pose) {
    const Quaternion turn = Euler(0, degrees, 0);
    pose.Position = centre + turn * (pose.Position - centre);
    pose.Rotation = turn * pose.Rotation;
    return pose;
}

}  // namespace

class CameraRigs : public FrameSystem {
public:
    CameraRigs() : FrameSystem({FramePhase::CameraRigs}) {}

    std::vector<Weak<CameraBrain>> Brains;

private:
    void Run(FramePhase) override {
        for (const auto& brain : Brains) brain->Drive();
    }
};

Weak<CameraBrain> CameraBrain::Active() {
    const auto& brains = Global<CameraRigs>().Brains;
    return brains.empty() ? nullptr : brains.front();
}

Weak<VirtualCamera> CameraBrain::LiveCamera() const {
    return _layers.empty() ? VirtualCamera::Foremost() : _layers.back().Source;
}

void CameraBrain::WhenEnabled() {
    Global<CameraRigs>().Brains.emplace_back(this);
}

void CameraBrain::WhenDisabled() {
    std::erase(Global<CameraRigs>().Brains, this);
    _layers.clear();
}

void CameraBrain::ChooseCamera() {
    const TimelineShot* const shot = Timeline::CurrentShot();
    const auto wanted = shot ? shot->Camera : VirtualCamera::Foremost();
    // With no layers, `Drive` leaves the real camera alone, and the next camera to appear is shown
    // without a blend.
    if (!wanted) return _layers.clear();
    if (!_layers.empty() && _layers.back().Source == wanted) return;

    if (!_layers.empty() && _layers.back().Source && _layers.back().Source->CutsAway) _layers.clear();
    _layers.push_back({.Source = wanted, .Seconds = shot ? shot->Blend : wanted->BlendSeconds.value_or(BlendSeconds)});
}

CameraPose CameraBrain::Layer::BlendFrom(const CameraPose& before, float t) {
    if (!Source || !Source->BlendAround) return Lerp(before, Pose, t);

    const Vector3 centre = Source->BlendAround->Position();
    // Goes the short way on from last frame's swing: when the difference passes from 179 to -179,
    // the swing becomes 181.
    Swing += Math::DeltaAngle(Swing, EulerAngles(Pose.Rotation).y - EulerAngles(before.Rotation).y);
    // Both poses are brought to the same heading before they are mixed: with a swing of 90 and `t`
    // at 0.5, the old one turns by 45 and the new one by -45.
    return Lerp(SwungRound(centre, Swing * t, before), SwungRound(centre, Swing * (t - 1), Pose), t);
}

void CameraBrain::Drive() {
    ChooseCamera();
    if (_layers.empty()) return;

    const float seconds = UnscaledTime ? Time::UnscaledDelta() : Time::Delta();
    std::ptrdiff_t hidden = 0;
    for (std::ptrdiff_t index = 0; index < std::ssize(_layers); ++index) {
        Layer& layer = _layers[index];
        layer.Elapsed += seconds;
        // The topmost finished layer hides those below it. A blend of 0 seconds is finished at
        // once, so the layers that stay above the bottom one have time left, and the division by
        // `Seconds` below is not by zero.
        if (layer.Elapsed >= layer.Seconds) hidden = index;
    }
    _layers.erase(_layers.begin(), _layers.begin() + hidden);

    CameraPose shown;
    for (Layer& layer : _layers) {
        // One camera can be in two layers, after a change from A to B and back; `Advance` then
        // moves it only once a frame.
        if (layer.Source) layer.Pose = layer.Source->Advance(seconds);
        shown = &layer == &_layers.front() ? layer.Pose
                                           : layer.BlendFrom(shown, Eased(BlendEase, layer.Elapsed / layer.Seconds));
    }
    _camera->GetTransform()->SetPositionAndRotation(shown.Position, shown.Rotation);
    _camera->FieldOfView = shown.FieldOfView;
    _camera->Near = shown.Near;
    _camera->Far = shown.Far;
}

}  // namespace engine
