#include "net/api/session.h"

#include <optional>

#include "data/config/config_store.h"
#include "data/device/config.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/platform/preferences.h"
#include "engine/text/parse.h"
#include "engine/text/regex.h"
#include "net/api/account_term.h"
#include "net/api/call_sequence.h"
#include "net/api/connection.h"
#include "net/offline/local_account.h"
#include "net/offline/pending_calls.h"
#include "net/offline/pending_queue.h"
#include "services/settings/deployment.h"
#include "services/time/server_clock.h"

namespace net::ApiManager {
namespace {

/// For a game without a server: no call gets through, so it plays offline.
constexpr std::string_view NobodysAddress = "http://127.0.0.1:1/";

constexpr int TokenTimeoutSeconds = 15;
constexpr float TokenBackOffSeconds = 5;

struct SessionState {
    std::string ServerUrl;
    std::string ClientId;
    std::string SecretKey;

    std::string AccessToken;
    int TokenTerm = 0;  ///< The `AccountTerm` in which it was asked for.
    std::optional<float> LastTokenFailure;
    std::string UnknownAccountId;  ///< The device's account when the server did not know it.
    bool HasServed = false;        ///< A call with this token has been carried out.
};

/// What the names of a server's settings end in.
std::string SettingSuffixOf(Server server) {
    switch (server) {
        case Server::Local: return "Local";
        case Server::Dev: return "Dev";
        case Server::Publish: return "";
        case Server::PublishSG: return "SG";
    }
    throw RangeError(fmt::format("There is no server {}", static_cast<int>(server)));
}

SessionState& Session() {
    if (Global<SessionState>().ServerUrl.empty()) ChooseServer();
    return Global<SessionState>();
}

/// What every request for a token says of the device.
GetAccessTokenRequestData DescribeDevice() {
    const auto& device = Config::Current();
    return {
        .deviceId = device.DeviceId,
        .accountId = device.AccountID,
        .googleId = device.GoogleId,
        .gameCenterId = device.GameCenterId,
        .clientId = Session().ClientId,
        .secretKey = Session().SecretKey,
    };
}

Shared<String> DecodeAccessToken(std::string_view json) {
    return New<String>(FromJson<String>(json));
}

Task<UniTaskWebRequest::Result<String>> RequestToken(GetAccessTokenRequestData request) {
    const auto endpoint = PostProtobuf(ApiList::GetToken, New<GetAccessTokenRequestData>(std::move(request)));
    return UniTaskWebRequest::PostByteAsync({ServerUrl() + endpoint.Route, "", TokenTimeoutSeconds}, endpoint.Body,
                                            &DecodeAccessToken);
}

/// Whether the server is there for other calls.
Task<bool> IsServing() {
    const auto question = Get(ApiList::GetCurrentExp);
    const auto answer = co_await UniTaskWebRequest::GetAsync<ReplyStatus>(
        {ServerUrl() + question.Route, GetAccessTokenLocal(), question.TimeoutSeconds},
        [](std::string_view json) -> Shared<ReplyStatus> { return HttpResponse<>::Parse(json); });
    if (!answer.Value || !answer.Value->IsSuccess()) co_return false;
    NoteAnswer();  // The queued call may have made the device count as offline.
    co_return true;
}

Task<bool> SendQueuedCall(Endpoint endpoint) {
    const auto outcome = co_await Exchange(endpoint.With(TokenStep::FetchWithoutReplay));
    const auto& reply = outcome.Reply;
    const bool isRouteMissing = reply && reply->returnCode == MissingRoute;
    if (isRouteMissing || (outcome.HasFailed && co_await IsServing()))
        throw LocalDatabaseManager::ServerFault(isRouteMissing);
    if (reply && !reply->IsSuccess()) LocalDatabaseManager::OnCallGivenUp.Raise();
    // The server will never take a malformed call, so that one is done with. But a server that has taken no call yet
    // may be at fault itself.
    co_return reply && (reply->returnCode != ReturnCode::BadRequest || Session().HasServed);
}

}  // namespace

void ChooseServer() {
    const auto server =
        static_cast<Server>(Preferences::GetInt(ServerPreferenceKey, static_cast<int>(Server::Publish)));
    const auto setting = [suffix = SettingSuffixOf(server)](const std::string& name) {
        const auto own = Deployment::Get(name + suffix);
        return own.empty() ? Deployment::Get(name) : own;
    };

    auto& session = Global<SessionState>();
    session = {};
    session.ServerUrl = setting(std::string(Deployment::ServerUrl));
    if (session.ServerUrl.empty()) session.ServerUrl = NobodysAddress;
    if (!session.ServerUrl.ends_with('/')) session.ServerUrl += '/';
    session.ClientId = setting("ClientId");
    session.SecretKey = setting("SecretKey");
}

std::string ServerUrl() {
    return Session().ServerUrl;
}

std::pair<std::string, int> ServerEndPoint() {
    const auto parts = Regex(R"(^(https?)://(\[.*\]|[^/:]*)(?::(\d+))?/)").Match(ServerUrl());
    if (!parts) throw FormatError("The game server's address is none");
    const auto& scheme = parts->at(1);
    const auto& port = parts->at(3);
    if (port.empty()) return {parts->at(2), scheme == "https" ? 443 : 80};
    return {parts->at(2), ToNumber<int>(port)};
}

DateTime GetTimeNow() {
    return RequestResponeHandler::UtcNow();
}

bool IsNotConnected() {
    return ConfigData::NoInternet();
}

bool IsUnauthorized(int statusCode) {
    return statusCode == UniTaskWebRequest::StatusUnauthorized;
}

Task<> GetAccessToken() {
    auto& session = Session();
    if (IsNotConnected()) co_return;
    if (session.LastTokenFailure && Time::Now() - *session.LastTokenFailure < TokenBackOffSeconds) co_return;

    auto request = DescribeDevice();
    request.isNew = LocalDatabaseManager::IsNewAccount();
    request.dataLocal = LocalDatabaseManager::GetNewDataLocal();
    const auto serverUrl = session.ServerUrl;
    const int term = AccountTerm();
    const float begunAt = Time::UnscaledNow();
    const auto answer = co_await RequestToken(request);
    const auto& token = answer.Value;
    if (session.ServerUrl != serverUrl || term != AccountTerm()) co_return;
    if (answer.Contact == UniTaskWebRequest::Contact::Silent) NoteSilence(begunAt);

    session.AccessToken = token ? token->Str() : "";
    session.HasServed = false;
    session.TokenTerm = term;
    if (!token) {
        session.LastTokenFailure = Time::Now();
        Log::Info("No reply to {}: {}", ApiList::GetToken, answer.Trouble);
    }
    if (answer.Refusal == ReturnCode::NotFound && !IsAccountUnknown()) {
        Log::Warning("{} does not know this device's account; the game goes on offline", serverUrl);
        session.UnknownAccountId = request.accountId.Str();
        Guarded("An unknown account", [] { OnAccountUnknown.Raise(); });
    }
    if (token) session.UnknownAccountId.clear();
    if (token) Guarded("A new token", [] { OnNewToken.Raise(); });

    if (request.isNew && !session.AccessToken.empty()) {
        LocalDatabaseManager::SetAccountId();
        LocalDatabaseManager::ClearGetNewDataLocal();
    }
}

ApiCall<String> GetAccessTokenOf(String accountId) {
    auto request = DescribeDevice();
    request.accountId = std::move(accountId);
    auto answer = co_await RequestToken(request);
    // As with all that a player taps for, a lost answer is asked for again. After a time-out nobody waits any more.
    for (const float pause : {1, 2, 4}) {
        const bool isSilent = answer.Contact == UniTaskWebRequest::Contact::Silent;
        if (!answer.MayBeDone || isSilent || IsNotConnected()) break;
        co_await WaitRealSeconds(pause);
        answer = co_await RequestToken(request);
    }
    if (answer.Value) co_return New<HttpResponse<String>>(ReturnCode::OK, nullptr, *answer.Value);
    if (answer.Refusal == ReturnCode()) co_return nullptr;
    co_return New<HttpResponse<String>>(answer.Refusal, nullptr, String());
}

bool IsAccountUnknown() {
    const auto& unknown = Session().UnknownAccountId;
    return !unknown.empty() && unknown == Config::Current().AccountID;
}

std::string GetAccessTokenLocal() {
    auto& session = Session();
    // The token is not that of an account which the device has just made, either: the server does not know it yet.
    if (session.TokenTerm != AccountTerm() || LocalDatabaseManager::IsNewAccount()) ForgetAccessToken();
    return session.AccessToken;
}

void ForgetAccessToken() {
    Session().AccessToken.clear();
}

void NoteService() {
    Session().HasServed = true;
}

Task<bool> CheckAccessToken() {
    if (!CheckAccessToken2()) co_return false;
    co_await LocalDatabaseManager::SendLocalData2();
    co_return true;
}

bool CheckAccessToken2() {
    return !GetAccessTokenLocal().empty();
}

Task<bool> GetApiAsync(String route) {
    return SendQueuedCall(Get(route));
}

Task<bool> PostApiAsync(AnyRecord request, String route) {
    const auto body = request ? ToJsonValue(request.Type(), request.Value()) : Json();
    return SendQueuedCall(PostFullJson(route, body).EvenOffline());
}

}  // namespace net::ApiManager
