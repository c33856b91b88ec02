/*
 * Describes the campaign records for the wire; the race header completes the RaceConfig type that
 * the record's header only declares.
 */
#include "data/records/campaign/campaign_config.h"

#include "data/records/race/race_level.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(CampaignConfig, WIRE(1, RaceConfig), WIRE(2, SceneNames), WIRE(3, LayoutByDifficult), WIRE(4, ChapterID));
DESCRIBE(CampaignData, WIRE(1, CampaignId), WIRE(2, CampaignType), WIRE(3, CampaignName));

}  // namespace data
