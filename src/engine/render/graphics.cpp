#include "engine/render/graphics.h"

#include <algorithm>
#include <utility>

#include "engine/core/frame_system.h"
#include "engine/core/global.h"
#include "engine/platform/screen.h"
#include "engine/platform/window/window.h"
#include "engine/render/device_probe.h"
#include "engine/render/frame_painter.h"

namespace engine {

namespace {

constexpr float SmallestRenderScale = 0.1f;
constexpr int LongestHold = 6;

class DrawingSystem : public FrameSystem {
public:
    DrawingSystem() : FrameSystem({FramePhase::Drawing}) {}

    Event<std::vector<PlacedDrawList>&> OnCollect;
    DrawStatistics Statistics;
    int DrawnFrames = 0;
    int Quality = Graphics::BestQuality;
    float RenderScale = 1;
    int Interval = 1;
    bool DrawsWithoutWindow = false;
    bool PassesForHardware = false;
    bool IsAskedToHold = false;

private:
    void Run(FramePhase) override {
        Window::FinishPresenting();
        if (!Window::IsShown() && !DrawsWithoutWindow) return;
        if (++_framesSinceDrawing < Interval) return;
        _framesSinceDrawing = 0;

        auto* const painter = FramePainter::Start();
        if (!painter) return;

        DeviceProbe::BeginFrame();
        Draw(*painter);
        DeviceProbe::EndFrame();
    }

    void Draw(FramePainter& painter) {
        // Several samples a pixel would cost a software rasteriser its frame rate.
        const bool canSmooth = !Graphics::IsSoftware();
        if (Window::IsShown()) {
            Statistics = painter.PaintScreen({0, Screen::Width(), Screen::Height()}, canSmooth, true);
            if (IsHeldBack()) return;
            Window::BeginPresenting();
        } else {
            Statistics = painter.PaintScreen(painter.OffscreenTarget(), canSmooth, true);
        }
        ++DrawnFrames;
        // A software rasteriser fills the last pixels on other threads, while the next frame is under way.
        Graphics::IsSoftware() ? glFlush() : Window::FinishPresenting();
    }

    /// A screen that comes back may have to wait for its backdrop. The one before it stays in the window so long.
    bool IsHeldBack() {
        const bool isWhole = !std::exchange(IsAskedToHold, false) && Statistics.MissingTextures == 0;
        _heldFrames = isWhole ? 0 : _heldFrames + 1;
        return _heldFrames > 0 && _heldFrames <= LongestHold;
    }

    int _framesSinceDrawing = 0;
    int _heldFrames = 0;
};

DrawingSystem& Drawing() {
    return Global<DrawingSystem>();
}

}  // namespace

void Graphics::OpenWindow(const std::string& title) {
    Window::Open(title);
    Drawing();
}

Event<std::vector<PlacedDrawList>&>& Graphics::OnCollectDrawLists() {
    return Drawing().OnCollect;
}

bool Graphics::CanDraw() {
    return FramePainter::Start() != nullptr;
}

bool Graphics::IsSoftware() {
    const auto* const device = GlDevice::Running();
    return device && device->IsSoftware() && !Drawing().PassesForHardware;
}

void Graphics::SetPassesForHardware(bool passes) {
    Drawing().PassesForHardware = passes;
}

Picture Graphics::Screenshot() {
    auto* const painter = FramePainter::Start();
    if (!painter) throw InvalidOperationError("There is no graphics device to take a screenshot with");

    const GlTarget& target = painter->OffscreenTarget();
    Drawing().Statistics = painter->PaintScreen(target, true, false);

    Picture picture = target.Read();
    if (Window::IsShown()) painter->DropTargets();  // With smooth edges they take 20 MB.
    const auto bytes = picture.Data();
    for (std::size_t alpha = 3; alpha < bytes.size(); alpha += 4) bytes[alpha] = 255;
    return picture;
}

void Graphics::SetDrawsWithoutWindow(bool draws) {
    Drawing().DrawsWithoutWindow = draws;
}

void Graphics::SetDryRun(bool isDry) {
    if (auto* const device = GlDevice::Start()) device->IsDryRun = isDry;
}

const DrawStatistics& Graphics::Statistics() {
    return Drawing().Statistics;
}

std::size_t Graphics::PictureBytes() {
    const auto* const device = GlDevice::Running();
    return device ? device->PictureBytes() : 0;
}

void Graphics::HoldPicture() {
    Drawing().IsAskedToHold = true;
}

int Graphics::DrawnFrameCount() {
    return Drawing().DrawnFrames;
}

int Graphics::QualityLevel() {
    return Drawing().Quality;
}

void Graphics::SetQualityLevel(int level) {
    Drawing().Quality = std::clamp(level, 0, BestQuality);
}

float Graphics::RenderScale() {
    return Drawing().RenderScale;
}

void Graphics::SetRenderScale(float scale) {
    Drawing().RenderScale = std::clamp(scale, SmallestRenderScale, 1.0f);
}

int Graphics::DrawInterval() {
    return Drawing().Interval;
}

void Graphics::SetDrawInterval(int frames) {
    Drawing().Interval = std::max(frames, 1);
}

Vector2 Graphics::DecalBias() {
    const auto* const device = GlDevice::Start();
    return device ? device->DecalBias : Vector2();
}

void Graphics::SetDecalBias(Vector2 bias) {
    if (auto* const device = GlDevice::Start()) device->DecalBias = bias;
}

}  // namespace engine
