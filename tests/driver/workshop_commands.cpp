#include "data/config/workshop_queries.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

/// The game and the script's server share the design, so both go by these odds from now on.
void SetFuseOdds(Driver&, Words& words) {
    const auto percent = static_cast<float>(words.Number());
    for (int level = 1; level <= ConfigData::GetMaxLevelWorkShop(); ++level) {
        const auto info = ConfigData::GetWorkShopInfoByLevel(level);
        for (const auto& rates : {info->BaseFuseRateByQualityTier, info->MaxFuseRateByQualityTier}) {
            for (const auto& rate : rates) rate->Value = percent;
        }
    }
}

const CommandSet workshopCommands{
    {"fuse-odds", "PERCENT", "make every fusion succeed (100) or fail (0)", SetFuseOdds},
};

}  // namespace
}  // namespace driver
