#pragma once

#include "data/records/race/pvp_config.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/cancellation.h"
#include "menu/shared/dropdown/torvic_dropdown.h"
#include "menu/shared/red_dots/notification_node.h"
#include "ui/pools/mono_pool.h"
#include "ui/toggles/toggle_effector.h"

namespace menu {

// In online play, -1 stands for any map, and for any race of a map.

/// One race of the chosen map, or the choice to leave it to chance.
class RaceLobbyItem : public Component {
public:
    DESCRIBED(RaceLobbyItem);

    void SetupData(const RacePvPInfo& race, int mapId, Weak<ToggleGroup> group, Action<int> onSelectItem);
    void SetupDataRandom(int mapId, Weak<ToggleGroup> group, Action<int> onSelectItem);
    void SetIsOnWithoutNotify(bool isOn) { toggle->SetIsOnWithoutNotify(isOn); }
    int RaceId() const { return _raceId; }

private:
    void Prepare(int mapId, int raceId, Weak<ToggleGroup> group, Action<int> onSelectItem);
    void OnSelectRaceLobbyItem(bool isOn);

    Weak<ToggleEffector> toggle;
    Weak<Text> indexText;
    Weak<Image> racePreview;
    Weak<Sprite> randomSprite;
    Weak<NotificationNode> notificationNode;  ///< Marks a race that is new.

    int _mapId = -1;
    int _raceId = -1;
    Action<int> OnSelectItem;
    CancellationSource _latestPicture;
};

/// The player chooses the map and the race of an online match among those that are open, or leaves them to chance.
/// Ranked play and the settings of a room show it.
class SettingChooseMapPanel : public Component {
public:
    DESCRIBED(SettingChooseMapPanel);

    /// Shows a choice, and reports it.
    void SetupPanel(int mapId, int raceId);
    int MapId() const { return _mapId; }
    int RaceId() const { return _raceId; }

    Action<int, int> OnSelectRace;  ///< The map and the race, whenever they are chosen.

private:
    void WhenCreated() override;

    void SetupDropDownData();
    /// Marks the maps that have a new race.
    void CheckNotification();
    void ChangeStateMapRandom(bool isMapRandom);
    void LoadRaceItems(const Shared<MapPvPInfo>& map);
    void SelectRaceItem(int raceId);
    void OnMapSelectorValueChanged(Weak<TorvicDropdownElement> element);
    void OnSelectRaceItem(int raceId);
    void ShowPicture(const String& key);

    Weak<Image> raceBGPreview;
    Weak<TorvicDropdown> mapSelector;
    Weak<Transform> raceLobbyContainer;
    Weak<RaceLobbyItem> raceLobbyItemPF;
    Weak<SceneObject> raceSelector;
    Weak<ToggleGroup> toggleGroup;
    Weak<ScrollView> mapScrollRect;
    Weak<Sprite> mapRandomSprite;

    int _mapId = -1;
    int _raceId = -1;
    bool _setupDropDown = false;
    MonoPool<RaceLobbyItem> _raceLobbyItemHolder;
    CancellationSource _latestPicture;
};

/// Whether the player has finished enough online races for it.
bool IsOpen(const RacePvPInfo& race);

}  // namespace menu
