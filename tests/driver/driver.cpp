#include "tests/driver/driver.h"

#include <algorithm>
#include <cmath>

#include "engine/content/content.h"
#include "engine/core/log.h"
#include "engine/gui/screen_reader.h"
#include "engine/math/random.h"
#include "engine/platform/files.h"
#include "engine/platform/input.h"
#include "engine/platform/platform.h"
#include "engine/platform/uuid.h"
#include "engine/render/graphics.h"
#include "engine/text/strings.h"

namespace driver {
namespace {

/// How long a finger stays down in a tap.
constexpr int TapFrames = 2;

}  // namespace

Driver::Driver(DriverOptions options)
    : _options(std::move(options)), _logHook(Log::AddHook([this](LogLevel level, std::string_view message) {
          const std::scoped_lock lock(_logMutex);
          if (level == LogLevel::Error) _errors.emplace_back(message);
      })) {
    try {
        Restart();
    } catch (...) {
        Log::RemoveHook(_logHook);
        throw;
    }
}

Driver::~Driver() {
    _engine.reset();
    Log::RemoveHook(_logHook);
}

void Driver::Restart() {
    // Servers run on the real clock, so the virtual one starts from there.
    const auto start = DateTime::UtcNow();
    _engine.reset();
    _engine.emplace(Engine::Options{.VirtualStart = start});

    const auto seed = _options.Seed + (std::uint64_t{1} << 32) * _restarts++;
    Random::Seed(seed);
    Uuid::Seed(seed);
    PrepareGame(_options.Game);
    Content::Mount(Platform::ReadOnlyFolder() / "test_content");
}

void Driver::RunFrames(int count) {
    for (int frame = 0; frame < count; ++frame) _engine->RunFrame(1.0 / _options.FramesPerSecond);
}

void Driver::RunSeconds(double seconds) {
    RunFrames(static_cast<int>(std::lround(seconds * _options.FramesPerSecond)));
}

void Driver::WaitUntil(std::string_view what, const std::function<bool()>& condition, double timeout) {
    for (int frame = 0; !condition(); ++frame) {
        if (frame >= timeout * _options.FramesPerSecond) {
            CheckLog();  // An error is the likelier cause.
            throw Failure(fmt::format("Waited {} s in vain for {}. The screen reads: {}", timeout, what,
                                      Strings::Join(" | ", ScreenReader::VisibleTexts())));
        }
        RunFrames();
    }
}

Weak<SceneObject> Driver::Visible(std::string_view target) {
    const auto named = ScreenReader::Find(target);
    return named ? named : ScreenReader::FindText(target);
}

bool Driver::Shows(std::string_view text) {
    return std::ranges::any_of(ScreenReader::VisibleTexts(),
                               [&](const auto& shown) { return Strings::Contains(shown, text); });
}

Vector2 Driver::PlaceOf(std::string_view target, double timeout) {
    std::optional<Vector2> place;
    const auto isWithinReach = [&] {
        const auto object = Visible(target);
        place = object ? ScreenReader::PressPoint(object) : std::nullopt;
        return place.has_value();
    };
    WaitUntil(fmt::format("'{}' to be within reach", target), isWithinReach, timeout);
    return *place;
}

void Driver::Hold(Vector2 place, double seconds) {
    Input::PostPointerDown(place);
    RunFrames(TapFrames);
    RunSeconds(seconds);
    Input::PostPointerUp(place);
    RunFrames();
}

void Driver::Drag(Vector2 from, Vector2 to, double seconds) {
    Input::PostPointerDown(from);
    RunFrames();
    const int frames = std::max(1, static_cast<int>(seconds * _options.FramesPerSecond));
    for (int frame = 1; frame <= frames; ++frame) {
        Input::PostPointerMove(Lerp(from, to, static_cast<float>(frame) / frames));
        RunFrames();
    }
    Input::PostPointerUp(to);
    RunFrames();
}

void Driver::PressBack() {
    Input::PostKeyDown(Key::Escape);
    RunFrames();
    Input::PostKeyUp(Key::Escape);
    RunFrames();
}

void Driver::Type(std::string text) {
    Input::PostText(std::move(text));
    RunFrames();
}

void Driver::Screenshot(const std::filesystem::path& file) {
    Files::Write(file, Graphics::Screenshot().EncodePng());
}

void Driver::ExpectError(std::string text) {
    _expectedErrors.push_back({std::move(text)});
}

void Driver::CheckLog() {
    const std::scoped_lock lock(_logMutex);
    for (const auto& error : std::exchange(_errors, {})) {
        const auto expected = std::ranges::find_if(
            _expectedErrors, [&](const ExpectedError& each) { return Strings::Contains(error, each.Text); });
        if (expected == _expectedErrors.end()) throw Failure("Unexpected error in the log: " + error);
        expected->HasCome = true;
    }
}

void Driver::Finish() {
    _engine.reset();
    CheckLog();
    for (const auto& expected : _expectedErrors) {
        if (!expected.HasCome) throw Failure("No error in the log contains: " + expected.Text);
    }
}

}  // namespace driver
