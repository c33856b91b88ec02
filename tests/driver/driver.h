#pragma once

#include <chrono>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/game.h"
#include "engine/math/vector.h"
#include "engine/platform/key.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene_object.h"
#include "tests/driver/moments.h"
#include "tests/driver/truths/account_truth.h"
#include "tests/driver/truths/truth.h"

namespace data {
struct CarConfig;
}
namespace standin {
class GameServer;
}

namespace driver {

using namespace app;

/// An expectation that did not hold.
class Failure : public Error {
public:
    using Error::Error;
};

struct DriverOptions {
    GameOptions Game;
    std::uint64_t Seed = 1;
    int FramesPerSecond = 60;
    std::optional<DateTime> Start;      ///< Where its clock begins: otherwise where every test's does.
    std::function<void()> BeforeFrame;  ///< Called ahead of every frame.
    /// `InCopy` may be called. The data folder has to be a relative path then, and the working folder the driver's own.
    bool CanBeCopied = false;
};

/// The whole game, headless and on a virtual clock, with the galleries mounted too. It is touched only as a player
/// would touch it. Whatever does not go as asked throws `Failure`. A `Witness` looks on everywhere: a truth that is
/// broken is an error in the log.
///
/// A target is an object's name, the end of its path ("Shop/Buy"), or else a text that it shows.
class Driver {
public:
    static constexpr double DefaultTimeout = 30;

    /// No scene is loaded yet: call `StartGame` or load one.
    explicit Driver(DriverOptions options);
    ~Driver();

    /// Quits the game and readies it again on the same data folder.
    void Restart();
    /// Starts a stand-in for the game server inside this program, with its accounts beside the game's data, and readies
    /// the game again for it. It shares the game's clock.
    void StartServer(bool isForDevelopers = false);
    /// Throws without `StartServer`.
    standin::GameServer& Server();
    /// Has an `Onlooker` in the game from now on, after each restart too.
    void Watch();

    void RunFrames(int count = 1);
    void RunSeconds(double seconds);
    /// One frame, after which the game and the server that was started find so much time gone.
    void SkipHours(double hours);
    /// The game goes to the background and gets no frames, while the time of day and the server go on. A sleep of more
    /// than some seconds costs it its links.
    void Sleep(double seconds);
    /// Sets the device's clock, and not that of the server that was started.
    void MoveClock(double hours);
    /// What the game's calls meet on their way.
    CallNetwork& Calls() { return _calls; }
    /// `what` names the condition in the failure.
    void WaitUntil(std::string_view what, const std::function<bool()>& condition, double timeout = DefaultTimeout);

    /// The target if it shows, else absent.
    static Weak<SceneObject> Visible(std::string_view target);
    /// Whether a visible text contains this.
    static bool Shows(std::string_view text);

    /// Waits until a press would reach the target, and gives the place in pixels.
    Vector2 PlaceOf(std::string_view target, double timeout = DefaultTimeout);
    void Tap(std::string_view target) { Hold(PlaceOf(target), 0); }
    void Hold(Vector2 place, double seconds);
    void Drag(Vector2 from, Vector2 to, double seconds);
    /// So many fingers come down side by side, and leave again.
    void TouchWith(int fingers);
    void PressKey(Key key);
    void PressBack() { PressKey(Key::Escape); }
    void Type(std::string text);

    static void Screenshot(const std::filesystem::path& file);

    /// Logged errors that contain this are no failure, and one must come.
    void ExpectError(std::string text);
    /// The same, but none need come.
    void AllowError(std::string text) { _expectedErrors.push_back({.Text = std::move(text), .HasCome = true}); }
    /// The unexpected errors that have been logged since the last call.
    std::vector<std::string> TakeErrors();
    /// Fails if there are any.
    void CheckLog();
    /// Quits the game, after a minute online if it does not agree with the driver's own server before. Then fails if an
    /// expected error never came or another did.
    void Finish();

    const DriverOptions& Options() const { return _options; }

private:
    class ServersTurn;

    /// Has the server that was started handle what has arrived.
    void Serve(std::chrono::microseconds patience);
    void WatchAccount(double seconds);
    void AwaitAgreement();

    struct ExpectedError {
        std::string Text;
        bool HasCome = false;
    };

    DriverOptions _options;
    std::mutex _logMutex;
    std::vector<std::string> _errors;
    std::vector<ExpectedError> _expectedErrors;
    int _logHook;
    int _restarts = 0;
    bool _isWatched = false;
    std::unique_ptr<standin::GameServer> _server;
    Shared<data::CarConfig> _serversDesign;
    CallNetwork _calls{_options.Seed};
    TimeSpan _clockIsAhead;  ///< Of the server's.
    std::optional<Engine> _engine;
    Witness _witness;
    AccountWitness _accountWitness;
};

}  // namespace driver
