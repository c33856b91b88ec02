#pragma once

#include "common/components/singleton.h"
#include "data/records/enums/progression_enums.h"
#include "services/layer.h"

namespace services {

/// The menu's switch between local and online races. Its creation selects online.
class GameModeController : public MonoSingleton<GameModeController> {
public:
    DESCRIBED(GameModeController);

    static void SetGameMode(GameMode mode);

private:
    void WhenCreated() override;
};

}  // namespace services
