/*
 * Declares the popup for the map and race of the ranked search, and the item that stands for one
 * race in it. An item reports its race id through a callback given in SetupData, and the popup
 * keeps the chosen ids until they are saved. The popup's SetupData relies on WhenCreated having
 * run, because that fills the dropdown and creates the pool of items.
 */
#pragma once

#include "data/records/matchmaking/lobby.h"
#include "data/records/race/pvp_config.h"
#include "engine/gui/controls/dropdown.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "ui/layers/layer_base.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// One race in the popup.
class RaceSettingRankItem : public Component {
public:
    DESCRIBED(RaceSettingRankItem);

    void SetupData(const RacePvPInfo& race, Weak<ToggleGroup> group, Action<int> onSelect);
    Weak<engine::Toggle> Toggle() const { return toggle; }
    int RaceId() const { return _index; }

private:
    void OnSelectRaceLobbyItem(bool isOn);

    Weak<engine::Toggle> toggle;
    Weak<Text> indexText;
    Weak<Image> racePreview;

    // The race's id from the config, not its place in the row.
    int _index = 0;
    Action<int> _onSelect;
};

/// The player chooses the map of the ranked search, open or not, and saves the choice.
class PopupSettingRankRoom : public LayerBase {
public:
    DESCRIBED(PopupSettingRankRoom);

    void SetupData(const Lobby& data);

private:
    void WhenCreated() override;

    void SetupLayer();
    void SetupDropDownData();
    void OnMapSelectorValueChanged(int newValue);
    void ChangeStateMapRandom(bool isMapRandom);
    void LoadRaceItems(const Shared<MapPvPInfo>& map);
    void SelectRaceItem(int raceId);
    void OnSaveButtonClicked();
    void OnExitButtonClicked();

    // The template that the pool is built from; it is switched off itself.
    Weak<RaceSettingRankItem> raceLobbyItemPF;
    Weak<Transform> raceContainer;
    Weak<SceneObject> mapPreview;
    Weak<SceneObject> raceSelector;
    Weak<Image> mapBGPreview;
    Weak<Image> raceBGPreview;
    Weak<ScrollView> mapScrollRect;
    Weak<ToggleGroup> toggleGroup;
    Weak<Dropdown> mapSelector;

    MonoPool<RaceSettingRankItem> _raceLobbyItemHolder;
    std::vector<int> _mapIds{-1};  ///< Of the dropdown's options.
    // Negative for a random map.
    int _mapId = -1;
    int _raceId = -1;
};

}  // namespace menu
