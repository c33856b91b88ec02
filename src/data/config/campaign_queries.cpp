/*
 * Answers questions about the campaign from the installed configuration: its maps, their matches,
 * star missions, entry cars, tips and chapters. Queries reach a map's races through RacesOf and a
 * single match through RaceAt. Lookups wrapped in Quietly or in a catch block turn a failure into
 * an empty result, while GetMatchNumber and the chapter queries let it pass to the caller.
 * GetNonLinearRaceLevel differs from the rest in that it writes the drawn scene and layout into
 * the race it returns.
 */
#include "data/config/campaign_queries.h"

#include <algorithm>
#include <set>

#include "data/config/query_tools.h"
#include "data/records/cars/car.h"
#include "data/records/race/entrance_requirement.h"
#include "engine/math/scalar.h"

namespace data::ConfigData {

namespace {

// Shared body of the three star queries, which differ in the field they pass as a member pointer.
// A bad index at any level ends in 0.
int StarMissionValue(int mapIndex, int matchIndex, int starIndex, int StarConfig::* value) {
    return Quietly([&] { return MemberOf(RaceAt(mapIndex, matchIndex).StarConfig[starIndex], value); });
}

void LogMissingRequirement(int mapIndex, const Error& error) {
    Log::Error("Chưa config data màn chơi cho màn: {}", mapIndex + 1);
    Log::Error("{}", error.what());
}

/// The layout "01.02.20" fits the scene "Env_Race01_Sec02.1": they share the environment and the section.
bool SceneFitsLayout(std::string_view scene, std::string_view layout) {
    // The length checks come first because substr throws when it starts beyond the end. In the
    // example, positions 8 and 14 of the scene give "01" and "02", as do positions 0 and 3 of the
    // layout.
    return scene.size() > 15 && layout.size() >= 5 && scene.substr(8, 2) == layout.substr(0, 2) &&
           scene.substr(14, 2) == layout.substr(3, 2);
}

// Writes scene and layout together or not at all: without a fitting scene the race keeps the pair
// it had before, so the two never come from different draws here.
void PlaceOnSceneOfLayout(RaceLevel& race, const List<String>& sceneNames, const String& layout) {
    const auto scenes = sceneNames.Where([&](const String& scene) { return SceneFitsLayout(scene, layout); });
    if (scenes.IsEmpty()) {
        Log::Error("[Error in config] Không tìm thấy Scene khớp với Layout {}.", layout.Str());
        return;
    }
    race.Scene = PickAny(scenes);
    race.Layout = layout;
}

// Turns a missing map into null so that the caller can give up quietly. The message counts maps
// from 1, hence the added one.
Shared<CampaignConfig> NonLinearMap(int mapIndex) {
    try {
        return Pve().NonLinearCampaignConfig[mapIndex];
    } catch (const Error& error) {
        Log::Error("Lỗi chưa có config màn phi tuyến tính cho map {}", mapIndex + 1);
        Log::Error("{}", error.what());
        return nullptr;
    }
}

}  // namespace

Shared<PVEConfig> GetPveConfig() {
    return Root().BattleConfig->PVEConfig;
}
List<Shared<CampaignConfig>> GetAllCampaignConfig() {
    return Pve().CampaignConfig;
}
List<Shared<CampaignConfig>> GetMapInfoAll() {
    return GetAllCampaignConfig();
}

int GetMatchNumber(int map, int level) {
    int before = 0;
    for (int index = 0; index < GetAllCampaignConfig().Count(); ++index) {
        const auto& races = RacesOf(index).RaceLevels;
        // With maps of 5 and 7 matches, map 1 and level 2 give 5 + 2 + 1 = 8. Level 9 of that map
        // does not exist, so the loop runs on and the total of 12 comes back.
        if (index == map && races.HasIndex(level)) return before + level + 1;
        before += races.Count();
    }
    return before;
}

Shared<RaceLevel> GetNonLinearRaceLevel(int mapIndex, int difficultIndex) {
    if (!GetConfigData()) return nullptr;

    mapIndex = std::max(mapIndex, 0);
    const auto map = NonLinearMap(mapIndex);
    if (!map || !map->RaceConfig || map->RaceConfig->RaceLevels.IsNull()) return nullptr;

    // This is the race record held by the map, not a fresh one, so a later call for the same map
    // and difficulty overwrites the scene and layout drawn now.
    auto race = map->RaceConfig->RaceLevels[difficultIndex];
    auto layouts = map->LayoutByDifficult.GetOrDefault(static_cast<DifficultType>(difficultIndex));
    if (layouts.IsEmpty()) {
        Log::Error("[Error in config] Không tìm thấy layout cho độ khó {}. Sử dụng mặc định.", difficultIndex);
        // A difficulty without layouts still yields a race: it gets this fixed layout and keeps
        // its scene.
        race->Layout = "00.00.00";
        return race;
    }

    // Shuffling and then taking the first entry draws one layout at random. The list is known to
    // have an entry at this point.
    Random::Shuffle(layouts);
    if (map->SceneNames.IsEmpty()) {
        Log::Error("Chưa config scene names cho Map: {}", mapIndex + 1);
        return nullptr;
    }
    PlaceOnSceneOfLayout(*race, map->SceneNames, layouts.First());
    return race;
}

Shared<CampaignConfig> GetMapConfig(int mapIndex, CampaignModeType campaignModeType) {
    auto map = Quietly([&] { return MapsOf(campaignModeType)[mapIndex]; });
    // The extra check applies to non-linear maps alone, because their races need both lists for
    // the draw in GetNonLinearRaceLevel. A normal map is returned without it.
    if (map && campaignModeType == CampaignModeType::NonLinear &&
        (map->SceneNames.IsEmpty() || map->LayoutByDifficult.IsEmpty())) {
        Log::Error("Config thiếu Scene Random, Layout Difficult vui lòng kiểm tra lại config");
        return nullptr;
    }
    return map;
}

List<Shared<CampaignConfig>> GetMapConfigsUpToIndex(int mapIndex) {
    return Quietly([&] {
        const auto& maps = Required(Pve().CampaignConfig);
        // Clamping keeps the slice within the list. Of 5 maps, index -3 gives the first one, index
        // 2 gives three and index 9 gives all five.
        return maps.Slice(0, Math::Clamp(mapIndex, 0, maps.Count() - 1) + 1);
    });
}

int GetTotalMap(CampaignModeType campaignModeType) {
    return Quietly([&] { return MapsOf(campaignModeType).Count(); });
}

int GetMaxMatchOnMap(int mapIndex) {
    return Quietly([&] { return RacesOf(mapIndex).RaceLevels.Count(); });
}

Shared<RaceLevel> GetRaceLevel(int mapIndex, int matchIndex) {
    return Quietly([&] {
        const auto& races = RacesOf(std::max(mapIndex, 0)).RaceLevels;
        // Too high a match index falls back to the last match and a negative one to the first: of
        // 6 matches, 9 gives index 5.
        return races[Math::Clamp(matchIndex, 0, races.Count() - 1)];
    });
}

int GetStartMatchIndex(int currentMapIndex) {
    int matches = 0;
    try {
        // The sum lives outside the try block, so when a map cannot be read, the matches counted
        // before it are still returned. With maps of 5 and 7 matches, index 2 gives 12.
        for (int map = 0; map < currentMapIndex; ++map) matches += RacesOf(map).RaceLevels.Count();
    } catch (const Error& error) {
        Log::Error("{}", error.what());
    }
    return matches;
}

String GetCampaignMissionName(int mapIndex) {
    return Quietly([&] { return RacesOf(mapIndex).MapName; });
}

ModePlay GetMissionModePlay(int mapIndex, int matchIndex) {
    return Quietly([&] { return RaceAt(mapIndex, matchIndex).ModePlay; });
}

String GetMatchRoadImage(int mapIndex, int matchIndex) {
    return GetMatchBgID(mapIndex, matchIndex);
}

String GetMatchBgID(int mapIndex, int matchIndex) {
    return Quietly([&] { return RaceAt(mapIndex, matchIndex).MatchBG; });
}

int GetIDStarMission(int mapIndex, int matchIndex, int starIndex) {
    return StarMissionValue(mapIndex, matchIndex, starIndex, &StarConfig::Id);
}
int GetStarXStarMission(int mapIndex, int matchIndex, int starIndex) {
    return StarMissionValue(mapIndex, matchIndex, starIndex, &StarConfig::StarX);
}
int GetStarYStarMission(int mapIndex, int matchIndex, int starIndex) {
    return StarMissionValue(mapIndex, matchIndex, starIndex, &StarConfig::StarY);
}

List<int> GetCarIDRequiresByMapIndex(int mapIndex) {
    try {
        return RacesOf(mapIndex).RaceRequirement->CarIDRequires;
    } catch (const Error& error) {
        LogMissingRequirement(mapIndex, error);
        // An empty list here, whereas the overload for a single match returns a null one on
        // failure; callers must tell the two apart.
        return List<int>::New();
    }
}

List<int> GetCarIDRequiresByMapIndex(int mapIndex, int matchIndex) {
    try {
        // Looks at the first requirement alone; its Id is itself a list of car ids.
        return RaceAt(mapIndex, matchIndex).EntranceRequirement->CarRequirements.First()->Id;
    } catch (const Error& error) {
        LogMissingRequirement(mapIndex, error);
        return nullptr;
    }
}

String GetMapTipsConfig(int mapIndex) {
    return Quietly([&] { return PickAny(RacesOf(mapIndex).Tips); });
}

String GetRaceLevelTip(int mapIndex, int matchIndex) {
    try {
        const auto& tips = RaceAt(mapIndex, matchIndex).Tips;
        // No tips is a normal case and gives null without a log entry, unlike missing loading
        // images, which are logged as an error.
        if (!tips.IsEmpty()) return PickAny(tips);
    } catch (const Error& error) {
        Log::Warning("{}", error.what());
    }
    return nullptr;
}

String GetRaceLevelLoadingImage(int mapIndex, int matchIndex) {
    try {
        const auto& images = RaceAt(mapIndex, matchIndex).LoadingImages;
        if (!images.IsEmpty()) return PickAny(images);
        Log::Error("Configure the loading backgrounds of map {}, match {}", mapIndex, matchIndex);
    } catch (const Error& error) {
        Log::Error("{}", error.what());
    }
    return nullptr;
}

List<Shared<CampaignConfig>> GetCampaignConfigsByChapterID(int chapterID) {
    return AllWith(GetAllCampaignConfig(), &CampaignConfig::ChapterID, chapterID);
}
int GetTotalMapOnChapter(int chapterId) {
    // An empty chapter counts as one map, which also shifts the sums in
    // GetMapIndexOnConfigByChapterID.
    return std::max(GetCampaignConfigsByChapterID(chapterId).Count(), 1);
}

int GetTotalChapter() {
    std::set<int> chapters;
    // Counts distinct ids, not the highest one: maps in chapters 1, 1 and 3 give 2.
    for (const auto& map : GetAllCampaignConfig()) chapters.insert(map->ChapterID);
    return static_cast<int>(chapters.size());
}

int GetChapterByMapIndex(int mapIndex) {
    return std::max(MemberOf(GetAllCampaignConfig()[mapIndex], &CampaignConfig::ChapterID), 1);
}

int GetMapIndexOnChapter(int chapterId, int mapIndexOnConfig) {
    const auto wanted = GetAllCampaignConfig()[mapIndexOnConfig];
    if (!wanted) return 0;

    return GetCampaignConfigsByChapterID(chapterId).FindIndex(
        [&](const auto& map) { return map->RaceConfig->MapName == wanted->RaceConfig->MapName; });
}

int GetMapIndexOnConfigByChapterID(int chapterID, int mapIndexOnChapter) {
    int index = mapIndexOnChapter;
    // Adds up the sizes of the earlier chapters: with 5 and 4 maps in chapters 1 and 2, position 2
    // of chapter 3 is 2 + 5 + 4 = 11. This holds as long as the campaign lists its maps chapter by
    // chapter, in ascending order from 1.
    for (int chapter = 1; chapter < chapterID; ++chapter) index += GetTotalMapOnChapter(chapter);
    return index;
}

Shared<CampaignConfig> GetPreviousCampaignConfig(int chapterID, int displayMapIndex) {
    const auto maps = GetAllCampaignConfig();
    const int index = GetMapIndexOnConfigByChapterID(chapterID, displayMapIndex);
    // The step back may cross into the chapter before: if chapter 1 has 5 maps, position 0 of
    // chapter 2 is index 5, and map 4 is returned. The very first map has no predecessor.
    return index >= 1 && index < maps.Count() ? maps[index - 1] : nullptr;
}

}  // namespace data::ConfigData
