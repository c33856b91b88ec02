/*
 * Runs the whole game headless on a virtual clock, for tests that press, drag and type as a player
 * would. Input is posted first and then takes effect in `RunFrames`, which also lets the witnesses
 * look after a frame. A wait that runs out throws at once, while a broken truth becomes an error
 * in the log, which the hook collects and `CheckLog` turns into a `Failure`. A server may live in
 * the same program, and `ServersTurn` lends it its own time while it works. `Restart` replaces the
 * engine but keeps that server, the collected errors and the clock's lead.
 */
#include "tests/driver/driver.h"

#include <algorithm>
#include <chrono>
#include <cmath>

#include "app/match_server.h"
#include "app/programs/server_content.h"
#include "data/config/config_store.h"
#include "data/records/api/api_list.h"
#include "data/records/roots/car_config.h"
#include "engine/content/content.h"
#include "engine/core/application.h"
#include "engine/core/log.h"
#include "engine/gui/screen_reader.h"
#include "engine/math/random.h"
#include "engine/net/inner_server.h"
#include "engine/net/link.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "engine/platform/input.h"
#include "engine/platform/platform.h"
#include "engine/platform/preferences.h"
#include "engine/platform/uuid.h"
#include "engine/render/graphics.h"
#include "engine/tasks/waiting_work.h"
#include "engine/text/encoding.h"
#include "engine/text/strings.h"
#include "net/http/request_id.h"
#include "net/http/web_utilities.h"
#include "services/notifications/local_notification_service.h"
#include "standin/game_server.h"
#include "tests/driver/onlooker.h"
#include "tests/driver/truths/time_truths.h"
#include "tests/standin/matchmaking/quiet_match.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/usual_start.h"

namespace driver {
namespace {

/// How long a finger stays down in a tap.
constexpr int TapFrames = 2;

// An empty complaint means that all is well. A real one does not throw here: it goes through the
// log hook into `_errors`, so `ExpectError` and `AllowError` apply to it too.
void Complain(const std::string& complaint) {
    if (!complaint.empty()) Log::Error("{}", complaint);
}

/// What the server answers to a call that has not gone over a socket.
std::optional<Http::Response> AnswerInside(standin::GameServer& server, const Http::Request& request) {
    const auto root = server.Url() + "/";
    // Nothing is answered for an address outside the server's `api/`, which leaves that request to
    // the caller.
    if (!request.Url.starts_with(root + "api/")) return std::nullopt;

    const auto header = [&](std::string_view name) {
        const auto found = request.Headers.find(std::string(name));
        return found == request.Headers.end() ? std::string() : found->second;
    };
    constexpr std::string_view scheme = "Bearer ";
    const auto way = request.Url.substr(root.size());
    const auto authorization = header("Authorization");
    // The route has neither the root nor the query: what follows the root in "api/x?y=1" becomes
    // "api/x". Without a '?' `find` gives `npos`, and the whole of it stays.
    standin::HttpCall call{.Route = way.substr(0, way.find('?')),
                           .Token = authorization.empty() ? "" : authorization.substr(scheme.size()),
                           .Body = request.Body,
                           .HasWireBody = header("Content-Type") == "application/octet-stream",
                           .RequestId = header(RequestId::Header)};
    for (const auto& [name, values] : UniTaskWebRequest::ParseQueryString(request.Url))
        call.Query[name] = PercentDecode(values.First()).value_or("");
    // Keeps what the server allocates out of the counts that tests take of the game's own frames.
    const test::UncountedAllocations serving;
    const auto answer = server.Proxy ? server.Proxy(call) : server.Answer(call);
    return Http::Response{.Status = answer.Status, .Body = answer.JsonText};
}

}  // namespace

/// While there is one, the time is the server's. So is the design, as long as the game has none: calls that have waited
/// on the device may come before it.
class Driver::ServersTurn {
public:
    // The lead is copied, so the destructor moves the clock forward by exactly what was taken off
    // here. After `MoveClock(2)` the server works two hours earlier than the device, and then the
    // game has its two hours back.
    explicit ServersTurn(const Driver& driver)
        : _ahead(driver._clockIsAhead), _isDesignLent(!ConfigData::GetConfigData()) {
        Engine::MoveUtcClock(-_ahead);
        if (_isDesignLent) ConfigData::Install(driver._serversDesign);
    }
    ServersTurn(const ServersTurn&) = delete;
    ~ServersTurn() {
        // Takes away a design that was lent and leaves alone one that the game had installed
        // itself.
        if (_isDesignLent) ConfigData::Install(nullptr);
        Engine::MoveUtcClock(_ahead);
    }

private:
    const TimeSpan _ahead;
    const bool _isDesignLent;
};

// The hook may be called as soon as it is added, so `_logMutex` and `_errors` have to be declared
// before `_logHook` in the class. It is there before `Restart`, so that errors from the first
// start are collected as well.
Driver::Driver(DriverOptions options)
    : _options(std::move(options)), _logHook(Log::AddHook([this](LogLevel level, std::string_view message) {
          const std::scoped_lock lock(_logMutex);
          if (level == LogLevel::Error) _errors.emplace_back(message);
      })) {
    try {
        Restart();
    } catch (...) {
        // A constructor that throws gets no destructor call, and the hook would go on pointing to
        // a driver that is gone.
        Log::RemoveHook(_logHook);
        throw;
    }
}

Driver::~Driver() {
    // The engine goes first, while the server and the hooks that it may still use are there. Those
    // hooks hold `this`, so they have to be gone before the members are.
    _engine.reset();
    Workers::SetWaitingWork({});
    Http::SetInnerServer({});
    Log::RemoveHook(_logHook);
}

void Driver::Restart() {
    // Somebody else's server runs on the real clock, so this one starts from there.
    const auto usual = _options.Game.Server.empty() ? test::UsualStart() : DateTime::UtcNow();
    // A restart goes on from the old engine's present moment, which must be read before the engine
    // is destroyed. `Start` counts for the first engine alone.
    const auto start = _engine ? DateTime::UtcNow() : _options.Start.value_or(usual);
    _engine.reset();
    _witness = {};
    _accountWitness = {};
    _engine.emplace(Engine::Options{.VirtualStart = start});

    // Each restart gets another seed, and the same one when the run is repeated. With seed 1 the
    // first start takes 1 and the second 4294967297, so restarts do not run into the small seeds
    // of neighbouring runs.
    const auto seed = _options.Seed + (std::uint64_t{1} << 32) * _restarts++;
    Random::Seed(seed);
    Uuid::Seed(seed);
    // A match server gets none of what follows: no test content, no preset answers and no
    // `Onlooker`.
    if (IsMatchServer(_options.Game)) return StartMatchServer(_options.Game);
    // Beneath the game's own content, since some galleries have stand-ins for its screens.
    Content::Mount(Platform::ReadOnlyFolder() / "test_content");
    PrepareGame(_options.Game);

    // Otherwise the phone's question about notifications would hold up whoever is at the game's first start.
    const auto permission = Platform::PersistentFolder() / LocalNotificationService::FileName;
    // Written if absent, so an answer that a test has stored outlasts the restart.
    if (!Files::Exists(permission)) Files::Write(permission, R"({"IsAllowed": true})");
    // The testers' comparison of the balances asks the server now and then, which no journey expects.
    constexpr std::string_view comparison = "CheckCashAndGold";
    if (!Preferences::HasKey(comparison)) Preferences::SetInt(comparison, 0);
    // Has the service read that file now, since a test may delete what is on the device.
    INotificationService::Current();
    // The earlier `Onlooker` was in the engine that has just been destroyed.
    if (_isWatched) Onlooker::Join();
}

void Driver::StartServer(bool isForDevelopers) {
    // This stops a second call too, since the address is filled in further down.
    if (!_options.Game.Server.empty()) throw Failure("The game has a server already");

    standin::ServerOptions options{.DataFolder = Platform::PersistentFolder() / "server"};
    ReadServerContent(options);
    options.IsForDevelopers = isForDevelopers;
    if (_options.CanBeCopied) {
        options.IsForgetful = true;
        // Copies would have to share the process of a match server.
        options.LaunchMatch = [](const auto&, const auto& records) {
            return std::make_unique<standin::QuietMatch>(records);
        };
    }
    _server = std::make_unique<standin::GameServer>(options);
    _server->InstallDesign();  // Until the restart below.
    // Held here beyond the restart, so that `ServersTurn` can lend it while the new game has no
    // design yet.
    _serversDesign = ConfigData::GetConfigData();
    // Game and server share a program, so the server gets its turn whenever the game waits for
    // something. Without that, the game could wait for an answer that nobody is giving.
    Workers::SetWaitingWork([this](auto patience) {
        const test::UncountedAllocations serving;
        Serve(patience);
        // A match server's process starts by the real clock, which the frames would outrun.
        while (_server->IsStartingMatch() && !_options.CanBeCopied) Serve(std::chrono::milliseconds(1));
    });
    if (_options.CanBeCopied) {
        // A game that can be copied has its calls answered by a plain function call, without a
        // socket.
        Http::SetInnerServer([this](const Http::Request& request) {
            const ServersTurn turn(*this);
            return AnswerInside(*_server, request);
        });
    }
    _options.Game.Server = _server->Url();
    // Tells the game the way to the testers' file server.
    if (isForDevelopers)
        std::filesystem::copy_file(options.DataFolder / "file_server.json",
                                   Platform::PersistentFolder() / "file_server.json",
                                   std::filesystem::copy_options::overwrite_existing);
    // Comes last, because the new game takes the server's address from the options and may call at
    // once, when the hooks have to be in place.
    Restart();
}

standin::GameServer& Driver::Server() {
    if (!_server) throw Failure("This needs the command 'server' first");
    return *_server;
}

void Driver::Watch() {
    // The exchange makes a second call harmless: it adds no further `Onlooker`.
    if (!std::exchange(_isWatched, true)) Onlooker::Join();
}

void Driver::RunFrames(int count) {
    for (int frame = 0; frame < count; ++frame) {
        if (_options.BeforeFrame) _options.BeforeFrame();
        // The real time that this frame may take, 16666 microseconds at 60 frames a second. It
        // matters to the loop at the end, while a match is running.
        const auto end =
            std::chrono::steady_clock::now() + std::chrono::microseconds(1'000'000 / _options.FramesPerSecond);
        _engine->RunFrame(1.0 / _options.FramesPerSecond);
        // The game's clock may have been moved, so the lead comes off: at 14:00 on a device two
        // hours ahead, 12:00 is noted.
        if (_server) NoteServerTime(DateTime::UtcNow() - _clockIsAhead);
        _witness.Watch(1.0 / _options.FramesPerSecond);
        if (_server) WatchAccount(1.0 / _options.FramesPerSecond);
        // A match server goes by the real clock, and would take a game that hurries for one that has fallen silent.
        while (_server && _server->HasMatch() && !_options.CanBeCopied && std::chrono::steady_clock::now() < end)
            Serve(std::chrono::milliseconds(1));
    }
}

void Driver::Serve(std::chrono::microseconds patience) {
    const ServersTurn turn(*this);
    _server->Serve(patience);
}

void Driver::WatchAccount(double seconds) {
    const test::UncountedAllocations watching;
    // A game that cannot load its player again has no way to put right what it has missed.
    const auto held = [this] { return _calls.IsRefused(ApiList::GetPlayerData) ? Json() : HeldPlayer(); };
    // `held` is passed as a function, so the player is read at the moment the witness calls it.
    Complain(_accountWitness.Watch(*_server, seconds, held));
}

void Driver::RunSeconds(double seconds) {
    // Rounds to whole frames: at 60 a second, 0.5 s gives 30 frames and 0.001 s gives none.
    RunFrames(static_cast<int>(std::lround(seconds * _options.FramesPerSecond)));
}

void Driver::SkipHours(double hours) {
    // This throws when the server is another's, whose clock cannot be moved.
    if (!_options.Game.Server.empty()) Server();
    // Two hours are a single frame of 7200 seconds. It goes straight to the engine, so
    // `BeforeFrame` is not called and the witnesses do not look until the next `RunFrames`.
    _engine->RunFrame(TimeSpan::FromHours(hours).TotalSeconds());
}

void Driver::Sleep(double seconds) {
    Application::SetFocused(false);
    Application::SetPaused(true);
    // Several games take their frames in turn, and this one lets its own go by.
    for (auto left = std::lround(seconds * _options.FramesPerSecond); left > 0 && _options.BeforeFrame; --left)
        _options.BeforeFrame();
    Engine::Sleep(TimeSpan::FromSeconds(seconds));
    // Happens before the game wakes, so that it comes back to links that are already silent.
    if (seconds > Link::PatienceSeconds) Link::FallSilent();
    Application::SetPaused(false);
    Application::SetFocused(true);
    RunFrames();
}

void Driver::MoveClock(double hours) {
    const auto by = TimeSpan::FromHours(hours);
    // The lead adds up over calls, and a negative one puts the device behind. It has to change
    // together with the engine's clock, or the server would get a wrong time in `ServersTurn`.
    _clockIsAhead = _clockIsAhead + by;
    Engine::MoveUtcClock(by);
}

void Driver::WaitUntil(std::string_view what, const std::function<bool()>& condition, double timeout) {
    // The condition is tested before the first frame, so one that holds already costs no time. The
    // timeout counts the game's seconds: 30 at 60 frames a second allow 1800 frames, however long
    // they really take.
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
        // An object that shows but has no point to press counts as out of reach, and the wait goes
        // on. The place is worked out anew after every frame, so it is right for things that move.
        place = object ? ScreenReader::PressPoint(object) : std::nullopt;
        return place.has_value();
    };
    WaitUntil(fmt::format("'{}' to be within reach", target), isWithinReach, timeout);
    return *place;
}

void Driver::Hold(Vector2 place, double seconds) {
    Input::PostPointerDown(place);
    // The finger is down for these two frames even when `seconds` is 0, as in `Tap`. The frame
    // after the release lets the game react before the caller goes on.
    RunFrames(TapFrames);
    RunSeconds(seconds);
    Input::PostPointerUp(place);
    RunFrames();
}

void Driver::Drag(Vector2 from, Vector2 to, double seconds) {
    Input::PostPointerDown(from);
    RunFrames();
    // At least one move, even for a drag of no time. Half a second at 60 frames a second gives 30
    // moves, the first a thirtieth of the way and the last exactly at `to`.
    const int frames = std::max(1, static_cast<int>(seconds * _options.FramesPerSecond));
    for (int frame = 1; frame <= frames; ++frame) {
        Input::PostPointerMove(Lerp(from, to, static_cast<float>(frame) / frames));
        RunFrames();
    }
    Input::PostPointerUp(to);
    RunFrames();
}

void Driver::TouchWith(int fingers) {
    // Spreads the fingers evenly at half height: two of them land at 0.25 and 0.75 of the width.
    const auto place = [=](int finger) { return Vector2((finger + 0.5f) / fingers, 0.5f) * Screen::Size(); };
    for (int finger = 0; finger < fingers; ++finger) Input::PostPointerDown(place(finger), finger);
    RunFrames(TapFrames);
    for (int finger = 0; finger < fingers; ++finger) Input::PostPointerUp(place(finger), finger);
    RunFrames();
}

void Driver::PressKey(Key key) {
    Input::PostKeyDown(key);
    // Without a frame in between, press and release would reach the game in the same one.
    RunFrames();
    Input::PostKeyUp(key);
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

std::vector<std::string> Driver::TakeErrors() {
    const std::scoped_lock lock(_logMutex);
    // Empties the list under the hook's lock, so an error is handed out once.
    auto errors = std::exchange(_errors, {});
    std::erase_if(errors, [&](const std::string& error) {
        const auto expected = std::ranges::find_if(
            _expectedErrors, [&](const ExpectedError& each) { return Strings::Contains(error, each.Text); });
        if (expected == _expectedErrors.end()) return false;
        // Assigns and returns true, which removes the error from the result. One entry can cover
        // many errors, but an error marks just the first entry that it matches.
        return expected->HasCome = true;
    });
    return errors;
}

void Driver::CheckLog() {
    const auto errors = TakeErrors();
    // The failure names the first error. The others have been taken from the list with it.
    if (!errors.empty()) throw Failure("Unexpected error in the log: " + errors.front());
}

void Driver::AwaitAgreement() {
    // Lifts what a test may have put between game and server, so that the two can come to agree.
    _server->Proxy = {};
    Device::SetNetworkReachability(Reachability::Lan);
    for (double waited = 0; waited <= AccountWitness::SecondsToAgree; ++waited) {
        // Looks before running a frame, so a game that agrees already is not delayed. When the
        // time is up this returns without throwing, and `Finish` finds in the log what the witness
        // complained of.
        Complain(_accountWitness.Look(*_server, HeldPlayer(), 1));
        if (!_accountWitness.IsInDoubt()) return;
        _engine->RunFrame(1);
    }
}

void Driver::Finish() {
    if (_server && _engine) AwaitAgreement();
    // Quitting may log errors too, so the engine goes before the log is checked. `CheckLog` in
    // turn has to precede the loop, because it is what marks the expected errors as come.
    _engine.reset();
    CheckLog();
    for (const auto& expected : _expectedErrors) {
        if (!expected.HasCome) throw Failure("No error in the log contains: " + expected.Text);
    }
}

}  // namespace driver
