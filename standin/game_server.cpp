#include "standin/game_server.h"

#include <algorithm>

#include <fmt/core.h>

#include "data/records/api/http_response.h"
#include "engine/core/log.h"
#include "engine/platform/files.h"
#include "engine/text/strings.h"
#include "standin/ladder.h"
#include "standin/matchmaking/matchmaker.h"
#include "standin/routes/routes.h"
#include "standin/showroom/ranking.h"
#include "standin/showroom/showrooms.h"
#include "standin/social/social_server.h"

namespace standin {
namespace {

using namespace std::chrono_literals;

constexpr std::size_t MaxRequestIdLength = 100;

std::map<std::string, Route> AllRoutes() {
    std::map<std::string, Route> routes;
    for (const auto domain :
         {AccountRoutes, DesignRoutes, ProfileRoutes, FriendRoutes, MailRoutes, ProgressRoutes, RaceRoutes, ShopRoutes,
          ChestRoutes, BattleChestRoutes, CarRoutes, AccessoryRoutes, QuestRoutes, EventRoutes, DeveloperRoutes,
          RankRoutes, MarketRoutes, ShowRoomRoutes, EmptyRoutes}) {
        for (const auto& route : domain()) routes.emplace(Strings::ToLower(route.Path), route);
    }
    return routes;
}

HttpAnswer InEnvelope(ReturnCode code, Json data = {}) {
    return {.JsonText = HttpResponse<>(code, nullptr, std::move(data)).ToJsonText()};
}

HttpAnswer RefusalOf(const Route& route, ReturnCode code, Json data = {}) {
    const bool isStatus = route.Form == ReplyForm::Bare || code == ReturnCode::TokenExpired;
    if (!isStatus) return InEnvelope(code, std::move(data));
    // The game's own codes lie beyond those of HTTP.
    const auto status = code < ReturnCode::InternalServerError ? code : ReturnCode::BadRequest;
    return {.Status = static_cast<int>(status), .JsonText = InEnvelope(code).JsonText};
}

}  // namespace

GameServer::GameServer(ServerOptions options)
    : _options(std::move(options)),
      _database(_options.IsForgetful ? Files::Path() : _options.DataFolder / "server.sqlite"),
      _design(_options, _database),
      _routes(AllRoutes()),
      _matches({.MaxMatches = _options.MostMatches,
                .Host = _options.Host,
                .DataFolder = _options.DataFolder / "matches",
                .Launch = _options.LaunchMatch}),
      _fronts(Fronts::Open(_options)) {
    _design.PublishBundles(Url() + "/bundles");
    auto social = std::make_unique<SocialServer>(_options, _database, _tokens);
    auto matchmaker = std::make_unique<Matchmaker>(_options, _database, _tokens, _matches);
    social->Admits = [&rooms = *matchmaker](int roomId, const auto& inviterId, const auto& inviteeId) {
        return rooms.Invite(roomId, inviterId, inviteeId);
    };
    _roomOf = [&rooms = *matchmaker](const std::string& accountId) { return rooms.RoomOf(accountId); };
    _fronts.Links->Add(std::move(social));
    _fronts.Links->Add(std::move(matchmaker));
    if (_options.IsForDevelopers) OpenFileServer();
}

void GameServer::OpenFileServer() {
    const std::string gameFolder = "tessaloon";
    const FileLogin login{"tester", NewSecret()};
    const auto folder = _options.DataFolder / "files";
    std::filesystem::create_directories(folder / gameFolder / "Config");
    _fileServer.emplace(folder, login);

    const Json settings = Json::Members{{"Port", _fileServer->Port()},
                                        {"GameAcronymName", gameFolder},
                                        {"User", login.User},
                                        {"Password", login.Password}};
    Files::Write(_options.DataFolder / "file_server.json", settings.ToString());
}

GameServer::Fronts GameServer::Fronts::Open(const ServerOptions& options) {
    // A port that is free for one protocol may be taken for the other.
    constexpr int MostAttempts = 20;
    for (int attempt = 1;; ++attempt) {
        auto http = std::make_unique<HttpFront>(options.Host, options.Port, options.Bundles());
        try {
            auto links = std::make_unique<LinkFront>(options.Host, http->Port());
            return {std::move(http), std::move(links)};
        } catch (const IoError&) {
            if (options.Port != 0 || attempt == MostAttempts) throw;
        }
    }
}

std::string GameServer::Url() const {
    return fmt::format("http://{}:{}", _options.Host, Port());
}

void GameServer::Serve(std::chrono::microseconds patience) {
    using Clock = std::chrono::steady_clock;
    const auto answer = [this](const HttpCall& http) { return Proxy ? Proxy(http) : Answer(http); };
    const auto end = Clock::now() + patience;
    while (true) {
        Guarded("The matches", [this] { _matches.Service(); });
        Guarded("The links", [this] { _fronts.Links->Serve(); });
        // Nothing wakes this for a packet, so it looks for them often while players are connected.
        const std::chrono::microseconds pause(_fronts.Links->HasPeers() ? 1000 : 10000);
        const auto left = std::chrono::duration_cast<std::chrono::microseconds>(end - Clock::now());
        if (_fronts.Http->AnswerNext(std::clamp(left, 0us, pause), answer) || left <= 0us) return;
    }
}

HttpAnswer GameServer::Answer(const HttpCall& http) {
    const auto bearer = _tokens.Find(http.Token);
    if (!bearer) return Execute(http);

    // By these a device notices that its account has changed without it.
    const auto& account = bearer->AccountId;
    std::optional<AccountCounts> earlier;  // A repeat gets what the first reply said.
    std::optional<std::int64_t> before, after;
    Guarded("An account's changes", [&] {
        earlier = _database.ChangesBy(account, http.RequestId);
        before = earlier ? earlier->Before : _database.ChangesOf(account);
    });
    auto answer = Execute(http);
    Guarded("An account's changes", [&] { after = earlier ? earlier->After : _database.ChangesOf(account); });
    if (before && after) answer.AccountChanges = fmt::format("{}-{}", *before, *after);
    return answer;
}

HttpAnswer GameServer::Execute(const HttpCall& http) {
    const auto found = _routes.find(Strings::ToLower(http.Route));
    if (found == _routes.end()) return InEnvelope(NotImplemented);

    const auto& route = found->second;
    try {
        auto data = Run(route, http);
        if (route.Form == ReplyForm::Bare) return {.JsonText = data.ToString()};
        return InEnvelope(ReturnCode::OK, std::move(data));
    } catch (const RefusalWithData& refusal) {
        return RefusalOf(route, refusal.Code, refusal.Data);
    } catch (const Refusal& refusal) {
        return RefusalOf(route, refusal.Code);
    } catch (const Error& error) {
        // Bytes that do not decode, a missing part of the request, an index out of range. What a decoder says may
        // quote the request, and so a secret.
        Log::Warning("A malformed call of {}: {}", route.Path, route.Needs == Access::Open ? "" : error.what());
        return RefusalOf(route, ReturnCode::BadRequest);
    } catch (const std::exception&) {
        Log::Exception(route.Path);
        return {.Status = static_cast<int>(ReturnCode::InternalServerError)};
    }
}

Json GameServer::Run(const Route& route, const HttpCall& http) {
    Json data;
    _database.InTransaction([&] {
        if (route.Needs == Access::Open) {
            Call call{http, _options, _database, _tokens, _design};
            data = route.Run(call);
        } else {
            const auto bearer = _tokens.Find(http.Token);
            Require(bearer.has_value(), ReturnCode::TokenExpired);
            data = RunOnce(route, http, *bearer);
        }
    });
    return data;
}

Json GameServer::RunOnce(const Route& route, const HttpCall& http, const Bearer& bearer) {
    const auto earlier =
        route.Form == ReplyForm::Fresh ? std::nullopt : _database.ReplyTo(bearer.AccountId, http.RequestId);
    if (earlier) return Json::Parse(*earlier);

    Call call{http, _options, _database, _tokens, _design, bearer.DeviceId, _database.Load(bearer.AccountId)};
    Require(static_cast<bool>(call.Caller), ReturnCode::TokenExpired);
    Require(route.Needs != Access::Developer || _options.IsForDevelopers, ReturnCode::NotAllowed);
    Require(http.RequestId.size() <= MaxRequestIdLength, ReturnCode::InvalidArguments);

    const int changesBefore = _database.ChangeCount();
    const auto countBefore = _database.ChangesOf(bearer.AccountId);
    call.Caller->ForgetFuture();
    call.Caller->RenewQuests();
    Ladder::Renew(_database, *call.Caller);
    auto data = route.Run(call);
    if (call.Caller) {
        ShowRooms::MailIncome(_database, *call.Caller);
        ShowRoomRanking::Enter(_database, *call.Caller);
        _database.Save(call.Caller);
    }

    // A call that has only read can be answered anew when it is repeated, so its reply is not kept.
    const bool hasWritten = _database.ChangeCount() != changesBefore;
    if (hasWritten && !http.RequestId.empty() && route.Form != ReplyForm::Secret && route.Form != ReplyForm::Fresh)
        _database.KeepReply(bearer.AccountId, http.RequestId, data.ToString(),
                            {countBefore, _database.ChangesOf(bearer.AccountId)});
    return data;
}

}  // namespace standin
