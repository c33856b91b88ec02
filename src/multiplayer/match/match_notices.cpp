/*
 * Runs two race displays: a notice that asks the player to wait and then counts down to the start,
 * and a readout of the connection. Broker events drive the notice: a loaded level brings up the
 * request, the start of the game replaces it with the count, and a finish can bring it back. The
 * readout polls the client's connection each frame instead.
 */
#include "multiplayer/match/match_notices.h"

#include "common/events/static_event_broker.h"
#include "common/text/ui_text_content.h"
#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/text/strings.h"
#include "multiplayer/match/client_network_manager.h"
#include "multiplayer/match/network_updater.h"
#include "race/session/game_play_manager.h"
#include "race/vehicle/base_car_controller.h"
#include "services/race/game_static.h"

namespace multiplayer {

DESCRIBE(MultiplayNoticeUI, FIELD(_text));
DESCRIBE(NetworkPingUI, FIELD(_pingText));

namespace {

std::string TermOr(std::string_view term, std::string_view fallback) {
    const std::string text = UITextContent::GetI2(term);
    return text.empty() ? std::string(fallback) : text;
}

}  // namespace

void MultiplayNoticeUI::WhenCreated() {
    Broker().OnLoadedInLevel += Bind(this, &MultiplayNoticeUI::Display);
    Broker().OnStartGameMultiplay += Bind(this, &MultiplayNoticeUI::OnStartGame);
    // A second after the finish, together with the call of the place.
    Broker().OnFinishRaceLocalPvP += Bind(this, &MultiplayNoticeUI::AskToWaitForFinishes);
    // The subscriptions above outlast the hiding, and `Show` activates the object again when one
    // of them needs it.
    GetObject()->SetActive(false);
}

void MultiplayNoticeUI::WhenDestroyed() {
    Broker().OnLoadedInLevel -= Bind(this, &MultiplayNoticeUI::Display);
    Broker().OnStartGameMultiplay -= Bind(this, &MultiplayNoticeUI::OnStartGame);
}

void MultiplayNoticeUI::AskToWait() {
    Show(TermOr("ui_waitall", "Waiting for everyone to start the match"));
}

void MultiplayNoticeUI::AskToWaitForFinishes() {
    const auto manager = ClientNetworkManager::Instance();
    // An ended match leaves nobody to wait for. With no manager, the cars alone decide.
    if (manager && manager->HasEnded()) return;
    const auto& cars = race::GamePlayManager::Instance()->Cars;
    if (!cars.All([](const auto& car) { return car->FinishedRace(); })) AskToWait();
}

void MultiplayNoticeUI::Show(std::string_view text) {
    _text->SetText(std::string(text));
    GetObject()->SetActive(true);
}

void MultiplayNoticeUI::Display() {
    constexpr float LongestWaitSeconds = 15;
    Log::Info("[MultiplayNoticeUI] Display Notice UI call");
    // After the start, the test stops at `_started`. Before it, the exchange marks the request as
    // made, so a second call within the wait ends here.
    if (_started || std::exchange(_displayed, true)) return;
    Log::Info("[MultiplayNoticeUI] Display Notice UI display");
    if (GetObject()->IsActiveSelf() || GameStatic::Network() != GameMode::PvP || _count <= 1) return;

    AskToWait();
    // If no start comes within 15 seconds, this hides the notice and clears `_displayed`, so that
    // a later call can ask again.
    Helper::Delay(this, LongestWaitSeconds, Bind(this, [this] {
                      if (_started) return;  // The countdown hides it.
                      _displayed = false;
                      GetObject()->SetActive(false);
                  }));
}

void MultiplayNoticeUI::OnStartGame() {
    Log::Info("[MultiplayNoticeUI] OnStartGame");
    _started = true;
    _count = 3;
    ShowCount();
    // Without this, a repeated start would leave two routines lowering the same `_count`.
    _countDown.Stop();
    _countDown = StartRoutine(CountDown());
}

void MultiplayNoticeUI::ShowCount() {
    // Trimming keeps a term that ends in a space from putting two before the number.
    Show(fmt::format("{} {}", Strings::TrimEnd(TermOr("ui_gamestart", "The match starts in")), _count));
}

Routine MultiplayNoticeUI::CountDown() {
    // `OnStartGame` has already shown 3, so the wait comes first: 2 appears after one second, 1
    // after two, and the notice goes after three.
    for (co_await WaitSeconds(1); _count > 1; co_await WaitSeconds(1)) {
        --_count;
        ShowCount();
    }
    GetObject()->SetActive(false);
}

// A ping of 99 is excellent, 100 to 299 good, and 300 or more poor. The -1 of a lost connection
// would pass as excellent, so `EachFrame` checks the connection first.
ConnectionQuality NetworkPingUI::EvaluateConnectionQuality(int ping) {
    return ping < 100 ? ConnectionQuality::EXCELLENT : ping < 300 ? ConnectionQuality::GOOD : ConnectionQuality::POOR;
}

Color NetworkPingUI::GetColorFromQuality(ConnectionQuality quality) {
    switch (quality) {
        case ConnectionQuality::POOR: return Color(1, 0, 0);
        case ConnectionQuality::FAIR: return Color(1, 0.647f, 0);
        case ConnectionQuality::GOOD: return Color(1, 0.92156863f, 0.015686275f);
        case ConnectionQuality::EXCELLENT: return Color(0, 1, 0);
    }
    return Colors::White;
}

void NetworkPingUI::WhenCreated() {
    if (GameStatic::Network() == GameMode::PvE) GetObject()->SetActive(false);
}

void NetworkPingUI::EachFrame() {
    const auto manager = ClientNetworkManager::Instance();
    const bool isConnected = manager && manager->IsConnected();
    const int ping =
        isConnected ? Math::RoundToInt(static_cast<float>(manager->Connection().RoundTripSeconds() * 1000)) : -1;
    // Raised before the check of the text, so listeners get the ping, or -1 when offline, even
    // while the text is disabled.
    Broker().OnSetPingImageIngame.Raise(ping);
    if (!_pingText->IsEnabled()) return;

    auto text = isConnected ? fmt::format("{}ms", ping) : UITextContent::GetI2("Popups/Offline");
    if (NetworkUpdater::Instance()->IsReconnecting) text += "\n" + UITextContent::GetI2("Match/CatchingUp");
    _pingText->SetText(text);
    _pingText->SetColor(isConnected ? GetColorFromQuality(EvaluateConnectionQuality(ping)) : Color(0.5f, 0.5f, 0.5f));
}

}  // namespace multiplayer
