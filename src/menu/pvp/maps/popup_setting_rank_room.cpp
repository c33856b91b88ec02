/*
 * Lets the player pick a map and race for the ranked search in a popup. The dropdown chooses the
 * map, which refills a pooled row of race toggles, and a toggle chooses the race. Both choices
 * stay in _mapId and _raceId until the save button writes them to the current rank lobby data; the
 * exit button just closes the layer. A negative map id means a random map and hides the map
 * preview and the race selector.
 */
#include "menu/pvp/maps/popup_setting_rank_room.h"

#include "common/loading/loading_helper.h"
#include "common/text/ui_text_content.h"
#include "data/config/pvp_queries.h"
#include "engine/core/describe.h"
#include "menu/pvp/open.h"
#include "services/multiplayer/multiplay_data.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(RaceSettingRankItem, FIELD(toggle), FIELD(indexText), FIELD(racePreview), METHOD(OnSelectRaceLobbyItem));
DESCRIBE(PopupSettingRankRoom, FIELD(raceLobbyItemPF), FIELD(raceContainer), FIELD(mapPreview), FIELD(raceSelector),
         FIELD(mapBGPreview), FIELD(raceBGPreview), FIELD(mapScrollRect), FIELD(toggleGroup), FIELD(mapSelector),
         METHOD(OnMapSelectorValueChanged), METHOD(OnSaveButtonClicked), METHOD(OnExitButtonClicked));

void RaceSettingRankItem::SetupData(const RacePvPInfo& race, Weak<ToggleGroup> group, Action<int> onSelect) {
    _index = race.RaceID;
    _onSelect = std::move(onSelect);
    toggle->SetGroup(group);
    // The id is passed back on selection, while the label counts from one: race 0 reads 01 and
    // race 9 reads 10.
    indexText->SetText(fmt::format("{:02}", race.RaceID + 1));
    LoadingHelper::LoadSpriteAsync(racePreview, race.MatchBG.Str());
}

void RaceSettingRankItem::OnSelectRaceLobbyItem(bool isOn) {
    // Switching off is ignored, so that moving from one race to another selects just the new one.
    if (isOn) _onSelect(_index);
}

void PopupSettingRankRoom::WhenCreated() {
    LayerBase::WhenCreated();
    raceLobbyItemPF->GetObject()->SetActive(false);
    _raceLobbyItemHolder = MonoPool<RaceSettingRankItem>(raceLobbyItemPF, raceContainer);
    SetupDropDownData();
}

void PopupSettingRankRoom::SetupDropDownData() {
    // The options and _mapIds grow in step: option 0 is the random map and matches the -1 that
    // _mapIds starts with. Without a map config it is the sole option.
    std::vector<std::string> options{UITextContent::GetI2("ui_map_random")};
    if (const auto maps = ConfigData::GetMapPvPConfig()) {
        for (const auto& map : maps->MapPvPInfos.Values()) {
            _mapIds.push_back(map->MapID);
            options.push_back(UITextContent::GetI2(map->MapName));
        }
    }
    mapSelector->SetOptions(std::move(options));
}

void PopupSettingRankRoom::SetupData(const Lobby& data) {
    _mapId = data.MapId();
    _raceId = data.RaceId();
    SetupLayer();
}

void PopupSettingRankRoom::SetupLayer() {
    const auto option = std::ranges::find(_mapIds, _mapId);
    // A map id that isn't in the list falls back to option 0. Setting the value without notifying
    // keeps OnMapSelectorValueChanged from resetting the race to 0.
    mapSelector->SetValueWithoutNotify(option == _mapIds.end() ? 0 : static_cast<int>(option - _mapIds.begin()));
    ChangeStateMapRandom(_mapId < 0);
    SelectRaceItem(_raceId);
    mapScrollRect->SetHorizontalPosition(0);
}

void PopupSettingRankRoom::OnMapSelectorValueChanged(int newValue) {
    _mapId = _mapIds.at(newValue);
    // The race is reset before the items are loaded, because LoadRaceItems switches on the toggle
    // whose id equals _raceId.
    _raceId = 0;
    ChangeStateMapRandom(_mapId < 0);
    SelectRaceItem(0);
}

void PopupSettingRankRoom::ChangeStateMapRandom(bool isMapRandom) {
    mapPreview->SetActive(!isMapRandom);
    raceSelector->SetActive(!isMapRandom);
    const auto map = isMapRandom ? nullptr : ConfigData::GetMapPvPInfoById(_mapId);
    if (!map) return;
    LoadingHelper::LoadSpriteAsync(mapBGPreview, map->MapItemBG.Str());
    LoadRaceItems(map);
}

void PopupSettingRankRoom::LoadRaceItems(const Shared<MapPvPInfo>& map) {
    _raceLobbyItemHolder.BeginSetup();
    for (const auto& race : map->RacePvPInfos.Values()) {
        const auto item = _raceLobbyItemHolder.Get();
        item->SetupData(*race, toggleGroup, Bind(this, &PopupSettingRankRoom::SelectRaceItem));
        item->Toggle()->SetIsOnWithoutNotify(race->RaceID == _raceId);
    }
    _raceLobbyItemHolder.EndSetup();
}

void PopupSettingRankRoom::SelectRaceItem(int raceId) {
    _raceId = raceId;
    if (const auto race = ConfigData::GetRacePvPInfo(_mapId, raceId))
        LoadingHelper::LoadSpriteAsync(raceBGPreview, race->RacePreView.Str());
}

void PopupSettingRankRoom::OnSaveButtonClicked() {
    MultiplayData::CurrentRankLobbyRoomData()->ChangeMap(_mapId, _raceId);
    CloseTopLayer();
}

void PopupSettingRankRoom::OnExitButtonClicked() {
    CloseTopLayer();
}

Task<> ShowPopupSettingRankRoom(Shared<Lobby> lobbyRoomData, Action<> onDone) {
    // The setup function holds its own share of the lobby, which keeps it alive until the popup
    // has read it.
    return OpenLayer<PopupSettingRankRoom>(
        ShowLayerData::NormalPopup(LayerType::PopupSettingRankRoom),
        [lobbyRoomData](PopupSettingRankRoom& popup) { popup.SetupData(*lobbyRoomData); }, std::move(onDone));
}

}  // namespace menu
