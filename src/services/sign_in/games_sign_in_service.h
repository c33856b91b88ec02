#pragma once

#include <optional>
#include <string>

#include "engine/core/shared.h"
#include "engine/core/type_of.h"
#include "engine/tasks/task.h"
#include "services/layer.h"

namespace services {

struct GamesPlayer {
    DESCRIBED(GamesPlayer);

    std::string Id;
    std::string DisplayName;
};

/// The games sign-in of the phone's platform. It answers on the main thread.
class IGamesSignInService {
public:
    /// The one in use: a `LocalGamesSignIn`, unless another is put here before the persistent root is made.
    static Shared<IGamesSignInService>& Current();

    virtual ~IGamesSignInService() = default;

    /// Who is signed in, if anybody is.
    virtual const std::optional<GamesPlayer>& Player() const = 0;
    /// Signs in whoever did so before, without a word. The result is whether that has worked, here and below.
    virtual Task<bool> SignInSilently() = 0;
    /// Asks the player.
    virtual Task<bool> SignIn() = 0;
};

}  // namespace services
