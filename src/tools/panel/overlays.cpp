/*
 * Three readouts that sample the engine each frame and write what they find into GUI labels. The
 * frame rate meter keeps running sums, so each frame costs the same however long it has run. The
 * frame times overlay lets a report stand for a while before it takes the next, and the selection
 * overlay follows what the pointer router has selected.
 */
#include "tools/panel/overlays.h"

#include <algorithm>
#include <span>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/input/pointer_router.h"
#include "tools/panel/device_account_tool.h"

namespace tools {

DESCRIBE(FrameRateMeter, FIELD(label));
DESCRIBE(FrameTimesOverlay, FIELD(phases), FIELD(components), FIELD(_dearest), FIELD(_secondsShown));
DESCRIBE(SelectedObjectOverlay, FIELD(_board), FIELD(label));

void FrameRateMeter::EachFrame() {
    // A frame without elapsed time is skipped, since its rate would be a division by zero.
    if (Time::UnscaledDelta() > 0) Measure(1 / Time::UnscaledDelta());
}

void FrameRateMeter::Measure(float rate) {
    constexpr std::size_t window = 10;
    lastTenFrames.push_back(rate);
    _sumLast10FPS += rate;
    _sumFPS += rate;
    // The eleventh rate makes the size 11, so the oldest leaves both the deque and the sum. The
    // two must change together, because the deque's size is the divisor below.
    if (lastTenFrames.size() > window) {
        _sumLast10FPS -= lastTenFrames.front();
        lastTenFrames.pop_front();
    }
    ++_countFPS;
    _minFPS = std::min(_minFPS, rate);
    _maxFPS = std::max(_maxFPS, rate);
    label->SetText(fmt::format("Current: {:.0f} fps \nMin: {:.0f} fps \nMax: {:.0f} fps \nAverage: {:.0f} fps",
                               _sumLast10FPS / static_cast<float>(lastTenFrames.size()), _minFPS, _maxFPS,
                               _sumFPS / _countFPS));
}

void FrameTimesOverlay::EachFrame() {
    _age += Time::UnscaledDelta();
    if (_age < _secondsShown) return;
    _age = 0;

    const auto lines = [](std::span<const FrameTimes::Cost> costs) {
        std::string text;
        for (const auto& [name, milliseconds] : costs) text += fmt::format("{:.2f}  {}\n", milliseconds, name);
        return text;
    };
    const auto report = FrameTimes::Take();
    phases->SetText(lines(report.Phases));
    // `first` must not ask for more than there is: with 5 types and `_dearest` at 12, it takes 5.
    components->SetText(
        lines(std::span(report.Components).first(std::min<std::size_t>(_dearest, report.Components.size()))));
}

void SelectedObjectOverlay::EachFrame() {
    const auto selected = PointerRouter::Selected();
    _board->SetActive(static_cast<bool>(selected));
    // Losing the selection leaves `_selectObject` as it was, so selecting the same object again
    // brings the board back with the text it already has.
    if (!selected || selected == _selectObject) return;
    _selectObject = selected;
    label->SetText(GetFullPath(selected));
}

}  // namespace tools
