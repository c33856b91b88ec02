/*
 * Signs a player in by a typed name. `SignIn` shows the card, makes the player from the answer and
 * writes it to a file; `SignInSilently` restores the player from that file on a later run.
 */
#include "services/sign_in/local_games_sign_in.h"

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/json/json_convert.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/text/strings.h"
#include "services/system_cards/system_card.h"

namespace services {

DESCRIBE(GamesPlayer, FIELD(Id), FIELD(DisplayName));

namespace {

Files::Path MemoryPath() {
    return Platform::PersistentFolder() / "games_sign_in.json";
}

}  // namespace

Shared<IGamesSignInService>& IGamesSignInService::Current() {
    auto& service = Global<Shared<IGamesSignInService>>();
    if (!service) service = New<LocalGamesSignIn>();
    return service;
}

Task<bool> LocalGamesSignIn::SignInSilently() {
    if (!_player && Files::Exists(MemoryPath()))
        Guarded("Reading the games sign-in", [&] { _player = FromJson<GamesPlayer>(Files::ReadText(MemoryPath())); });
    co_return _player.has_value();
}

Task<bool> LocalGamesSignIn::SignIn() {
    // While a card is open, a second call shares its task instead of opening another. The field
    // starts as a finished task, which lets the first call through.
    if (_question.IsDone()) _question = AskForName();
    return _question;
}

Task<bool> LocalGamesSignIn::AskForName() {
    if (Device::NetworkReachability() == Reachability::None) co_return false;

    const auto name = co_await SystemCard::Ask("SystemCards/SignIn");
    if (!name) co_return false;

    // "Ana" and "ANA" both get the Id "games-ana", but each keeps its own spelling as the display
    // name.
    _player = {.Id = "games-" + Strings::ToLower(*name), .DisplayName = *name};
    Files::Write(MemoryPath(), ToJson(*_player));
    co_return true;
}

}  // namespace services
