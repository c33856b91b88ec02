/*
 * Lets the player pick a map and then one of its open races, or leave either to chance, and
 * reports the pair through OnSelectRace. Choosing a map rebuilds the race items from a pool and
 * selects the random race; choosing a race changes the large picture. A choice set by code and a
 * tap on an item both end in OnSelectRaceItem, while a random map has no items and is reported
 * directly. Marks for newly opened races are cleared as the player makes choices.
 */
#include "menu/pvp/maps/map_chooser.h"

#include "common/loading/loading_helper.h"
#include "common/text/ui_text_content.h"
#include "data/config/pvp_queries.h"
#include "engine/core/describe.h"
#include "menu/pvp/maps/new_map_unlocks.h"
#include "net/store/progress/rank.h"
#include "services/multiplayer/pvp_selection.h"

namespace menu {
namespace {

constexpr int AnyRace = -1;

bool HasOpenRace(const MapPvPInfo& map) {
    return map.RacePvPInfos.Values().Any([](const auto& race) { return IsOpen(*race); });
}

}  // namespace

DESCRIBE(RaceLobbyItem, FIELD(toggle), FIELD(indexText), FIELD(racePreview), FIELD(randomSprite),
         FIELD(notificationNode), METHOD(OnSelectRaceLobbyItem));
DESCRIBE(SettingChooseMapPanel, FIELD(raceBGPreview), FIELD(mapSelector), FIELD(raceLobbyContainer),
         FIELD(raceLobbyItemPF), FIELD(raceSelector), FIELD(toggleGroup), FIELD(mapScrollRect), FIELD(mapRandomSprite));

bool IsOpen(const RacePvPInfo& race) {
    // The bound is inclusive: a race that asks for 10 matches opens with the tenth, and one that
    // asks for 0 is open from the start.
    return race.MatchesToUnlock <= DataManagerStatic::FinishedPvPRaces();
}

void RaceLobbyItem::Prepare(int mapId, int raceId, Weak<ToggleGroup> group, Action<int> onSelectItem) {
    _mapId = mapId;
    _raceId = raceId;
    OnSelectItem = std::move(onSelectItem);
    toggle->GetToggle()->SetGroup(group);
}

void RaceLobbyItem::SetupData(const RacePvPInfo& race, int mapId, Weak<ToggleGroup> group, Action<int> onSelectItem) {
    Prepare(mapId, race.RaceID, group, std::move(onSelectItem));
    // Ids count from 0 and the label from 1, so map 0 and race 2 read as "1-3" after the chapter's
    // word.
    indexText->SetText(fmt::format("{} {}-{}", UITextContent::GetI2("ui_listmap_chapter"), mapId + 1, race.RaceID + 1));
    // Items are pooled, so a picture may still be loading for the race this one showed before.
    // Restarting the source gives that load up.
    LoadingHelper::LoadSpriteAsync(racePreview, race.RacePreView.Str(), {}, _latestPicture.Restart());

    if (PvPSelection::SelectTab() != PVPSection::Rank) return;
    notificationNode->SetId(NewMapUnlockHelper::DotOf(mapId, _raceId), NewMapUnlockHelper::DotOf(mapId));
    notificationNode->SetState(NewMapUnlockHelper::IsNew(mapId, _raceId));
}

void RaceLobbyItem::SetupDataRandom(int mapId, Weak<ToggleGroup> group, Action<int> onSelectItem) {
    Prepare(mapId, AnyRace, group, std::move(onSelectItem));
    indexText->SetText(UITextContent::GetI2("ui_map_random"));
    // Without this, a race picture that arrives late could replace the random one.
    _latestPicture.Cancel();
    racePreview->SetSprite(randomSprite);
    racePreview->SetEnabled(true);
    // The pooled item may have stood for a race before, so its mark must not keep that race's id.
    notificationNode->SetId({});
}

void RaceLobbyItem::OnSelectRaceLobbyItem(bool isOn) {
    // The toggle reports being switched off as well, which happens to the old item when another in
    // the group is chosen.
    if (!isOn) return;
    NewMapUnlockHelper::Remove(_mapId, _raceId);
    notificationNode->SetState(false);
    OnSelectItem(_raceId);
}

void SettingChooseMapPanel::WhenCreated() {
    raceLobbyItemPF->GetObject()->SetActive(false);
    mapSelector->SetListener(Bind(this, &SettingChooseMapPanel::OnMapSelectorValueChanged));
    _raceLobbyItemHolder = MonoPool<RaceLobbyItem>(raceLobbyItemPF, raceLobbyContainer);
}

void SettingChooseMapPanel::SetupPanel(int mapId, int raceId) {
    SetupDropDownData();
    // Comes before the fields are set: should the selector call its listener here, that would
    // reset the race to random, and the lines below put the wanted one back. They must in turn
    // precede ChangeStateMapRandom, which reads both.
    mapSelector->SelectItem(mapId);
    _mapId = mapId;
    _raceId = raceId;
    ChangeStateMapRandom(mapId < 0);
    SelectRaceItem(raceId);
    mapScrollRect->SetHorizontalPosition(0);
}

void SettingChooseMapPanel::SetupDropDownData() {
    // The exchange returns the old flag, so the first call goes on and later ones leave. The
    // options are built once for the panel's lifetime.
    if (std::exchange(_setupDropDown, true)) return;

    auto options = List<TorvicDropdownElementData>::New();
    if (const auto maps = ConfigData::GetMapPvPConfig()) {
        for (const auto& map : maps->MapPvPInfos.Values()) {
            // Maps without an open race are not offered.
            if (HasOpenRace(*map)) options.Add({map->MapID, UITextContent::GetI2(map->MapName)});
        }
    }
    options.Add({-1, UITextContent::GetI2("ui_map_random")});
    mapSelector->ClearOptions();
    mapSelector->SetupOptions(options, true);
    // Needs the rows that SetupOptions has just made.
    CheckNotification();
}

void SettingChooseMapPanel::CheckNotification() {
    for (const auto& row : mapSelector->Rows()) {
        const int mapId = row->Data().Index;
        if (mapId < 0) continue;
        for (const auto& dot : row->FindAllInChildren<NotificationNode>(Inactive::Include)) {
            dot->SetId(NewMapUnlockHelper::DotOf(mapId));
            dot->SetState(NewMapUnlockHelper::HasNews(mapId));
        }
    }
}

void SettingChooseMapPanel::ChangeStateMapRandom(bool isMapRandom) {
    raceSelector->SetActive(!isMapRandom);
    if (!isMapRandom) return LoadRaceItems(ConfigData::GetMapPvPInfoById(_mapId));

    LoadRaceItems(nullptr);
    _latestPicture.Cancel();
    raceBGPreview->SetSprite(mapRandomSprite);
    raceBGPreview->SetEnabled(true);
    // With a random map there is no race item for SelectRaceItem to find, so the choice is
    // reported here.
    OnSelectRace(_mapId, _raceId);
}

void SettingChooseMapPanel::LoadRaceItems(const Shared<MapPvPInfo>& map) {
    const Action<int> onSelect = Bind(this, &SettingChooseMapPanel::OnSelectRaceItem);
    _raceLobbyItemHolder.BeginSetup();
    if (map && !map->RacePvPInfos.IsEmpty()) {
        // The random choice comes first, then the open races: a map with three races, two of them
        // open, gives three items.
        _raceLobbyItemHolder.Get()->SetupDataRandom(_mapId, toggleGroup, onSelect);
        for (const auto& race : map->RacePvPInfos.Values()) {
            if (IsOpen(*race)) _raceLobbyItemHolder.Get()->SetupData(*race, _mapId, toggleGroup, onSelect);
        }
    }
    _raceLobbyItemHolder.EndSetup();
}

void SettingChooseMapPanel::SelectRaceItem(int raceId) {
    for (const auto& item : _raceLobbyItemHolder.Data()) {
        // Does not run the item's own handler, so OnSelectRaceItem is called by hand below. The
        // mark of a new race therefore stays until the player taps it.
        item->SetIsOnWithoutNotify(item->RaceId() == raceId);
        if (item->RaceId() == raceId) OnSelectRaceItem(raceId);
    }
}

void SettingChooseMapPanel::OnMapSelectorValueChanged(Weak<TorvicDropdownElement> element) {
    _mapId = element->Data().Index;
    // A race id belongs to its map, so a new map starts with the random race.
    _raceId = AnyRace;
    ChangeStateMapRandom(_mapId < 0);
    SelectRaceItem(AnyRace);
    for (const auto& dot : element->FindAllInChildren<NotificationNode>(Inactive::Include)) dot->SetState(false);
    // Comes last, when the race items have already read whether they are new.
    NewMapUnlockHelper::Remove(_mapId);
}

void SettingChooseMapPanel::OnSelectRaceItem(int raceId) {
    _raceId = raceId;
    OnSelectRace(_mapId, raceId);

    const auto map = ConfigData::GetMapPvPInfoById(_mapId);
    if (raceId == AnyRace) return ShowPicture(map ? map->RaceRandomBG : String());
    const auto race = ConfigData::GetRacePvPInfo(_mapId, raceId);
    if (!race) Log::Warning("Sai config racepreview map{} race{}", _mapId, raceId);
    ShowPicture(race ? race->MatchBG : String());
}

void SettingChooseMapPanel::ShowPicture(const String& key) {
    // An empty key leaves the present picture in place. Restarting drops a load still under way,
    // so the latest choice is the one that shows.
    if (!key.IsNullOrEmpty()) LoadingHelper::LoadSpriteAsync(raceBGPreview, key.Str(), {}, _latestPicture.Restart());
}

}  // namespace menu
