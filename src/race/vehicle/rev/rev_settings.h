#pragma once

#include <vector>

#include "data/records/race/handling.h"
#include "engine/core/asset.h"
#include "engine/math/vector.h"
#include "race/layer.h"

namespace race {

/// Decides whether the start has its rev minigame.
class StartRevRemoveConfig : public Asset {
public:
    DESCRIBED(StartRevRemoveConfig);

    enum class StartMiniGameType { MinigameActive, MinigameNonActive };

    bool IsMinigameActive() const;

    bool IgnoreABTest = false;  ///< Then `type` decides, and not the remote configuration.
    StartMiniGameType type{};
};
DESCRIBED_ENUM(StartRevRemoveConfig::StartMiniGameType);

/// The scale of a rev gauge. A range is from x up to y.
struct RevGauge {
    /// From the design, unless the remote configuration has values for that car.
    static RevGauge OfPlayerCar();

    Shared<CarRevConfig> Config;
    float MaxRev = 8;
    Vector2 Green;
    Vector2 Red;
    Vector2 Yellow;
};

/// Zones by tier, kept for designers.
class RevMinigameValueRangeProfile : public Asset {
public:
    DESCRIBED(RevMinigameValueRangeProfile);

    Vector2 yellowRangeValue{0, 6};
    Vector2 redRangeValue;
    Vector2 greenRangeValue;
    // How fast the needle moves in each zone: x on its way up, and y on its way down.
    Vector2 yellowSpeeds{1, 1};
    Vector2 redSpeeds{1, 1};
    Vector2 greenSpeeds{1, 1};
    float greenAreaRevNitroBonus = 5;
};

struct CarRevProfile {
    DESCRIBED(CarRevProfile);

    int CarTier = 0;
    Weak<RevMinigameValueRangeProfile> RevProfile;
};

class RevMinigameProfileManager : public Asset {
public:
    DESCRIBED(RevMinigameProfileManager);

    /// A random one when the tier has none.
    Weak<RevMinigameValueRangeProfile> GetRevProfile(int tier) const;

    List<CarRevProfile> CarRevProfiles;
};

}  // namespace race
