#pragma once

#include "data/records/enums/progression_enums.h"
#include "data/records/record.h"

namespace data {

struct RaceConfig;

/// One map of the linear or the non-linear campaign; its index in the list addresses it.
struct CampaignConfig {
    DESCRIBED(CampaignConfig);

    Shared<data::RaceConfig> RaceConfig{};
    List<String> SceneNames{};  ///< Non-linear maps: the scenes that a race picks from.
    Dictionary<DifficultType, List<String>> LayoutByDifficult{};  ///< Non-linear maps: codes such as "01.02.03".
    int ChapterID{};
};

/// A campaign's identity, for the server.
struct CampaignData {
    DESCRIBED(CampaignData);

    int CampaignId{};
    int CampaignType{};
    String CampaignName{};
};

}  // namespace data
