#pragma once

#include "data/records/enums/progression_enums.h"
#include "services/layer.h"

namespace services {

/// A stage of the campaign, or one of a map's difficulties.
struct CampaignStage {
    int Map = -1;    ///< Over all chapters; -1 for no stage.
    int Level = -1;  ///< On its map. In the non-linear campaign it is the number of a `DifficultType`.
    data::CampaignModeType Mode = data::CampaignModeType::Normal;

    bool IsNonLinear() const { return Mode == data::CampaignModeType::NonLinear; }
    bool operator==(const CampaignStage&) const = default;
};

}  // namespace services
