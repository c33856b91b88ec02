#pragma once

#include <string>
#include <utility>

#include "data/records/account/account.h"
#include "data/wire/any_record.h"
#include "engine/core/date_time.h"
#include "engine/core/handler.h"
#include "engine/tasks/task.h"
#include "net/http/api_call.h"
#include "net/layer.h"
#include "services/events/slots.h"

/// The only client of the game server. This header has the choice of server and the access token; the endpoints are in
/// the "*_calls.h" beside it. Main thread only.
namespace net::ApiManager {

/// The preference that chooses a `Server`, from the next start on.
inline constexpr std::string_view ServerPreferenceKey = "SERVER";
enum class Server { Local = 1, Dev = 2, Publish = 3, PublishSG = 4 };

/// Reads the chosen server's settings and drops the token. Throws `RangeError` when the preference names no server.
void ChooseServer();
/// With its closing slash.
std::string ServerUrl();
/// The host and port of that address. The local stand-ins for chat and matchmaking listen there too, for UDP.
std::pair<std::string, int> ServerEndPoint();

DateTime GetTimeNow();
/// Whether the device reports no network. Nothing is sent.
bool IsNotConnected();
bool IsUnauthorized(int statusCode);

/// The server is there, but has no such account. Raised once in a run.
inline constexpr services::Multicast<> OnAccountUnknown;
bool IsAccountUnknown();

/// The server has begun or started again, or the last token was too old.
inline constexpr services::Multicast<> OnNewToken;
/// Asks for a new token; after a failure none is held. Does nothing offline, and for 5 s of game time after a failure.
Task<> GetAccessToken();
/// A token for another of the player's accounts, for `Endpoint::As`, or the server's refusal.
ApiCall<String> GetAccessTokenOf(String accountId);
/// The token, or empty. It lasts no longer than the `AccountTerm`.
std::string GetAccessTokenLocal();
void ForgetAccessToken();
/// The server has carried out a call with the present token.
void NoteService();
/// Whether a token is held. If so, it first replays the calls that were queued offline.
Task<bool> CheckAccessToken();
/// The same without the replay.
bool CheckAccessToken2();

// These send a queued call, and never start a replay themselves. True when an envelope came back, whatever its code.

Task<bool> GetApiAsync(String route);
Task<bool> PostApiAsync(AnyRecord request, String route);

}  // namespace net::ApiManager
