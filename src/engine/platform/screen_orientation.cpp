#include "engine/platform/screen_orientation.h"

#include <optional>

#include "engine/core/describe.h"
#include "engine/core/frame_system.h"
#include "engine/core/global.h"
#include "engine/platform/screen.h"

namespace engine {

DESCRIBE_ENUM(ScreenOrientation, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight);

namespace {

class ScreenTurner : public FrameSystem {
public:
    ScreenTurner() : FrameSystem({FramePhase::Window}) {}

    ScreenOrientation Current = ScreenOrientation::Portrait;
    std::optional<ScreenOrientation> Requested;
    Event<> Turned;

private:
    void Run(FramePhase) override {
        if (!Requested) return;

        Current = *Requested;
        Requested.reset();
        const bool isUpright = Screen::Height() >= Screen::Width();
        if (isUpright == IsPortrait(Current)) return;  // A player may have given the window that shape already.

        Screen::Resize(Screen::Height(), Screen::Width());
        Turned.Raise();
    }
};

}  // namespace

ScreenOrientation Screen::Orientation() {
    return Global<ScreenTurner>().Current;
}

void Screen::RequestOrientation(ScreenOrientation orientation) {
    Global<ScreenTurner>().Requested = orientation;
}

Event<>& Screen::OnTurned() {
    return Global<ScreenTurner>().Turned;
}

}  // namespace engine
