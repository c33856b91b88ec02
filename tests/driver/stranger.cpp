// Another player on the driver's own server, without a game, so that nobody has to be alone in a room.

#include "data/records/api/api_list.h"
#include "data/records/matchmaking/match_settings.h"
#include "engine/json/json_convert.h"
#include "services/settings/deployment.h"
#include "standin/game_server.h"
#include "tests/driver/account.h"
#include "tests/driver/script.h"
#include "tests/standin/matchmaking/linked_player.h"

namespace driver {
namespace {

// Signs the stranger in on first use and hands out the same connected player from then on. The
// token marks that this has been done.
standin::LinkedPlayer& Stranger(Driver& driver) {
    auto& stranger = Global<standin::LinkedPlayer>();
    if (!stranger.Token.empty()) return stranger;

    const GetAccessTokenRequestData request{.deviceId = "the stranger's",
                                            .clientId = services::Deployment::Get("ClientId"),
                                            .secretKey = services::Deployment::Get("SecretKey")};
    // The account has to exist before the token is asked for, since the request names it by this
    // device id.
    AddAccount(driver.Server(), request.deviceId.Str(), {.Level = 12, .OnlineRaces = 5});
    // The server object is asked directly, without a connection. Its answer is JSON, so the token
    // has to be parsed out of it as text.
    const auto answer =
        driver.Server().Answer({.Route = std::string(ApiList::GetToken), .Body = ToJson(request)}).JsonText;
    stranger.Token = Json::Parse(answer).AsText();
    stranger.Connect(driver.Server().Port());
    // Lets the server take in the connection before the first command goes out.
    driver.RunSeconds(1);
    return stranger;
}

void OpenRoom(Driver& driver, Words&) {
    Stranger(driver).Do(ClientCommand::CreateLobby, LobbySettingData{.MaxVehicle = 5,
                                                                     .NumberOfLaps = 2,
                                                                     .MapId = -1,
                                                                     .RaceId = -1,
                                                                     .NetMultiPlayMode = NetMultiPlayMode::Classic});
    // Gives the server time to set up the room before the script's next command.
    driver.RunSeconds(1);
}

void JoinRoom(Driver& driver, Words&) {
    // Names no room, so there should be one already, such as one that the script's player has
    // opened.
    Stranger(driver).Do(ClientCommand::QuickJoinLobbyRoom);
    driver.RunSeconds(1);
}

const CommandSet strangerCommands{
    {"stranger-opens", "", "have another player, who has no game, open a room on the script's server", OpenRoom},
    {"stranger-joins", "", "have that player join the fullest room", JoinRoom},
};

}  // namespace
}  // namespace driver
