#pragma once

#include "services/sign_in/games_sign_in_service.h"

namespace services {

/// Stands in for the platform: a card asks for a name, which is the identity. The device remembers it in
/// "games_sign_in.json" in the data folder. Like the platform's, it needs a network to ask.
class LocalGamesSignIn : public IGamesSignInService, public Tracked {
public:
    const std::optional<GamesPlayer>& Player() const override { return _player; }
    Task<bool> SignInSilently() override;
    Task<bool> SignIn() override;

private:
    Task<bool> AskForName();

    std::optional<GamesPlayer> _player;
    Task<bool> _question = FinishedTask(false);
};

}  // namespace services
