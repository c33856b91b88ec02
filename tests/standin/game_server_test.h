/*
 * Runs a local game server for a test and calls it over HTTP as a signed-in player. The
 * constructor joins the account "me" and keeps its access token. Send puts Token and RequestId, as
 * they stand at that moment, into the request, so a test acts as somebody else by changing Token
 * first. Post and Code wait for the answer, while State and Player read the server's account
 * directly.
 */
#pragma once

#include <string>

#include "data/records/account/account.h"
#include "data/records/api/http_response.h"
#include "engine/net/http.h"
#include "tests/support/content/content_test.h"
#include "tests/support/game/local_server.h"

namespace standin {

/// A new account has 100 gold, 2000 cash and the car "car".
class GameServerTest : public test::ContentTest {
protected:
    GameServerTest() {
        test::InstallSampleDesign();
        Token = Join("phone", "me", {"car"});
    }

    Http::Response Post(std::string_view route, std::string body, bool isWire = false) {
        return Await(Send(route, std::move(body), isWire));
    }

    /// Goes on while other calls are sent.
    Task<Http::Response> Send(std::string_view route, std::string body, bool isWire = false) {
        Http::Request request{.Url = Server.Url() + "/" + std::string(route)};
        request.Verb = Http::Method::Post;
        request.Headers["Authorization"] = "Bearer " + Token;
        request.Headers["Content-Type"] = isWire ? "application/octet-stream" : "application/json";
        // The same id marks a call as a repeat of an earlier one, so clear or change it before a
        // call that is new.
        if (!RequestId.empty()) request.Headers["Idempotency-Key"] = RequestId;
        request.TimeoutSeconds = 30;
        request.Body = std::move(body);
        return Http::Send(request);
    }

    ReturnCode Code(std::string_view route, std::string body = "null", bool isWire = false) {
        return HttpResponse<>::Parse(Post(route, std::move(body), isWire).Body)->returnCode;
    }

    /// Empty when it is refused.
    std::string TokenFor(GetAccessTokenRequestData request) {
        request.clientId = Server.Options.ClientId;
        // Only a null key is filled in, so a test can send a key of its own.
        if (request.secretKey.IsNull()) request.secretKey = Server.Options.SecretKey;
        const auto response = Post(ApiList::GetToken, TextOf(*Wire(New<GetAccessTokenRequestData>(request))), true);
        return response.IsSuccess() ? Json::Parse(response.Body).AsText() : "";
    }

    /// A new player, with ids of the test's choice.
    std::string Join(const std::string& deviceId, const std::string& accountId, const List<String>& carIds = nullptr) {
        Server.AddAccount(deviceId, accountId, carIds);
        return TokenFor({.deviceId = deviceId});
    }

    void RestartForDevelopers() {
        Server.Options.IsForDevelopers = true;
        Server.Start();
        Token = TokenFor({.deviceId = "phone"});
    }

    // One frame as long as the whole span stands for the wait. Access tokens may have run out
    // afterwards.
    void LetPass(float seconds) {
        const auto usual = std::exchange(FrameSeconds, seconds);
        RunFrames(1);
        FrameSeconds = usual;
    }

    std::string State() { return ToJson(Server.Account("me")); }
    Shared<PlayerData> Player() { return Server.Account("me")->Player; }

    std::string Token;
    std::string RequestId;
    test::LocalServer Server;
};

}  // namespace standin
