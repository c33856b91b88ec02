#pragma once

#include "data/records/campaign/campaign_config.h"
#include "data/records/enums/progression_enums.h"
#include "data/records/race/battle_config.h"
#include "data/records/race/race_level.h"

// Maps and matches count from 0, chapters from 1. Unless a query takes a mode, it reads the normal campaign.

namespace data::ConfigData {

Shared<PVEConfig> GetPveConfig();
List<Shared<CampaignConfig>> GetAllCampaignConfig();
List<Shared<CampaignConfig>> GetMapInfoAll();
/// The match's running number from 1; the number of all matches when there is no such match.
int GetMatchNumber(int map, int level);
/// The race of a non-linear map at a difficulty, with a layout and a scene that fits it drawn and written into it.
/// Absent when the map is missing or has no scenes; throws when it lacks the difficulty.
Shared<RaceLevel> GetNonLinearRaceLevel(int mapIndex, int difficultIndex);

// These never throw: a failure gives an absent record, null text or 0.

/// A non-linear map counts as missing when it has no scenes or no layouts.
Shared<CampaignConfig> GetMapConfig(int mapIndex, CampaignModeType campaignModeType = CampaignModeType::Normal);
/// A new list that ends with that map, and has at least the first.
List<Shared<CampaignConfig>> GetMapConfigsUpToIndex(int mapIndex);
int GetTotalMap(CampaignModeType campaignModeType = CampaignModeType::Normal);
int GetMaxMatchOnMap(int mapIndex);
/// A negative map is the first, and the match is clamped to those of the map.
Shared<RaceLevel> GetRaceLevel(int mapIndex, int matchIndex);
/// How many matches lie before the map.
int GetStartMatchIndex(int currentMapIndex);
String GetCampaignMissionName(int mapIndex);
ModePlay GetMissionModePlay(int mapIndex, int matchIndex);
String GetMatchRoadImage(int mapIndex, int matchIndex);
String GetMatchBgID(int mapIndex, int matchIndex);
int GetIDStarMission(int mapIndex, int matchIndex, int starIndex);
int GetStarXStarMission(int mapIndex, int matchIndex, int starIndex);
int GetStarYStarMission(int mapIndex, int matchIndex, int starIndex);
/// The cars that open the map.
List<int> GetCarIDRequiresByMapIndex(int mapIndex);
/// The cars that satisfy the race's first requirement.
List<int> GetCarIDRequiresByMapIndex(int mapIndex, int matchIndex);
// One of the configured ones, at random.
String GetMapTipsConfig(int mapIndex);
String GetRaceLevelTip(int mapIndex, int matchIndex);
String GetRaceLevelLoadingImage(int mapIndex, int matchIndex);

// Chapters.

/// A new list.
List<Shared<CampaignConfig>> GetCampaignConfigsByChapterID(int chapterID);
/// At least 1.
int GetTotalMapOnChapter(int chapterId);
int GetTotalChapter();
int GetChapterByMapIndex(int mapIndex);
/// A map's position within the chapter; -1 when the chapter does not hold it.
int GetMapIndexOnChapter(int chapterId, int mapIndexOnConfig);
/// The reverse: a map's position within the campaign.
int GetMapIndexOnConfigByChapterID(int chapterID, int mapIndexOnChapter);
/// The map before that one of the chapter, if any.
Shared<CampaignConfig> GetPreviousCampaignConfig(int chapterID, int displayMapIndex);

}  // namespace data::ConfigData
