/*
 * Runs the link to the social server: each frame it takes the waiting events and passes packets to
 * the handler registered for their code. `_client` stays for the life of the component, while
 * `_server` is replaced with each attempt and is null after a loss. A failed attempt or a loss
 * leads to `StartReconnect`, which waits and calls `ConnectToServer` again, so the two take turns
 * until a connection holds.
 */
#include "social/chat_lite_net_lib_manager.h"

#include <algorithm>

#include "data/config/config_store.h"
#include "data/device/config.h"
#include "data/packets/social_packets.h"
#include "engine/core/describe.h"
#include "engine/platform/preferences.h"
#include "net/api/session.h"
#include "net/store/player.h"
#include "services/settings/deployment.h"

namespace social {
namespace {

// Caps the wait between attempts at 1000 << 6 = 64000 ms.
constexpr int MostDoublings = 6;

}  // namespace

DESCRIBE(ChatLiteNetLibManager, FIELD(OnConnected), FIELD(OnDisconnected));

bool ChatLiteNetLibManager::IsConnectedServer() {
    const auto link = Instance();
    // `_server` is set as soon as an attempt begins, so its state has to be looked at too.
    return link && link->_server && link->_server->State() == LinkState::Connected;
}

void ChatLiteNetLibManager::WhenStarted() {
    if (Config::Current().IsPlayed) InitializeChatServer();
}

void ChatLiteNetLibManager::WhenDestroyed() {
    _server = nullptr;
    _client.reset();
    MonoSingleton::WhenDestroyed();
}

void ChatLiteNetLibManager::InitializeChatServer() {
    // A second call must not start a second chain of attempts beside the running one.
    if (_client) return;
    _client.emplace();
    ConnectToServer();
}

ChatLiteNetLibManager::ConnectionData ChatLiteNetLibManager::GetConnectionData() {
    using enum ApiManager::Server;
    const auto server = static_cast<ApiManager::Server>(
        Preferences::GetInt(ApiManager::ServerPreferenceKey, static_cast<int>(Publish)));
    // The suffix picks the settings: none for `Publish`, "SG" for `PublishSG`, and "Dev" for any
    // other value, as in "SocialPortDev".
    const std::string suffix = server == Publish ? "" : server == PublishSG ? "SG" : "Dev";

    ConnectionData data{Deployment::Get("SocialAddress" + suffix), Deployment::GetInt("SocialPort" + suffix),
                        Deployment::Get("SocialKey" + suffix)};
    const auto [gameServer, gamePort] = ApiManager::ServerEndPoint();
    // Address and port fall back to the game server's independently of each other. The key has no
    // fallback.
    if (data.Address.empty()) data.Address = gameServer;
    if (data.Port == 0) data.Port = gamePort;
    return data;
}

Task<> ChatLiteNetLibManager::ConnectToServer() {
    const bool canConnect = DataManagerStatic::PlayerData() && !ConfigData::NoInternet();
    if (canConnect && !ApiManager::CheckAccessToken2()) co_await ApiManager::GetAccessToken();
    // The component may have been destroyed while the token was on its way.
    if (!IsAlive()) co_return;
    // The token is checked again, since asking for it may have failed. That counts as a failed
    // attempt and waits like one.
    if (!canConnect || !ApiManager::CheckAccessToken2()) {
        StartReconnect();
        co_return;
    }

    // Read anew for each attempt, so a changed server preference takes effect at the next one.
    const auto data = GetConnectionData();
    NetDataWriter greeting;
    greeting.Put(SocialPackets::Greeting{data.Key, ApiManager::GetAccessTokenLocal()});
    _server = _client->Connect(data.Address, data.Port, greeting.Data());
}

Task<> ChatLiteNetLibManager::StartReconnect() {
    ++reconnectAttempts;
    // The counter has just been raised, so the first wait is 1000 << 1 = 2000 ms, the second 4000
    // ms, and from the sixth on 64000 ms. The counter itself may grow further; `std::min` keeps
    // the shift in range.
    const int delay = 1000 << std::min(reconnectAttempts, MostDoublings);
    Log::Info("Trying to connect to server... after {0}ms", delay);
    co_await WaitSeconds(static_cast<float>(delay) / 1000, DestructionToken());
    co_await ConnectToServer();
}

void ChatLiteNetLibManager::EachFrame() {
    // The link can outlive a short time without the Internet. Everybody then asks for what they have missed.
    if (_hasMissedNews && !ConfigData::NoInternet()) {
        _hasMissedNews = false;
        OnConnected.Raise();
    }
    // Empties the queue within one frame. `_client` is tested before each poll, because
    // `WhenDestroyed` resets it and may run while an event is handled.
    while (_client) {
        const auto event = _client->Poll();
        if (!event) return;
        Guarded("The social link", [&] { Handle(*event); });
    }
}

void ChatLiteNetLibManager::Handle(const LinkEvent& event) {
    switch (event.Type) {
        case LinkEvent::Connected: return OnConnectedToServer();
        case LinkEvent::Disconnected: return OnDisconnectToServer(event);
        case LinkEvent::Received: return OnGetDataFromServer(event.Data);
        default: return;
    }
}

void ChatLiteNetLibManager::OnConnectedToServer() {
    Log::Info("Connected to server chat: {}", EnumName(_server->State()));
    reconnectAttempts = 0;
    OnConnected.Raise();
}

void ChatLiteNetLibManager::OnDisconnectToServer(const LinkEvent& event) {
    // From here on `Send` drops packets, also those that the listeners of `OnDisconnected` try to
    // send.
    _server = nullptr;
    // After a restart, the server knows none of the tokens that it gave out before.
    if (event.Reason == DisconnectReason::Refused) ApiManager::ForgetAccessToken();
    // Two devices with the same account would otherwise take the connection from each other every other second.
    if (event.Text == SocialPackets::PlaysElsewhere) reconnectAttempts = MostDoublings;
    OnDisconnected.Raise();
    StartReconnect();
}

void ChatLiteNetLibManager::On(LiteNetServerInOutType code, Handler<void(NetDataReader&)> handler) {
    // There is one handler for each code: a later registration replaces the earlier one.
    _handlers[code] = std::move(handler);
}

void ChatLiteNetLibManager::OnGetDataFromServer(const Bytes& packet) {
    if (ConfigData::NoInternet()) {
        _hasMissedNews = true;
        return;
    }

    NetDataReader reader(packet);
    const auto code = reader.Get<LiteNetServerInOutType>();
    const auto found = _handlers.find(code);
    // A code without a handler is passed over in silence.
    if (found == _handlers.end()) return;
    try {
        found->second(reader);
    } catch (const std::exception& error) {
        Log::Warning("A packet {} of the social server is dropped: {}", EnumName(code), error.what());
    }
}

}  // namespace social
