/*
 * Lets a room's owner edit its settings. SetupData fills the dropdowns from the configured choices
 * and the room's present values, and saving turns the selected indices back into values through
 * the same lists. Those lists must keep the order of the options, since an index is all that is
 * read from a dropdown. Saving checks the content first, then closes the layer, changes the
 * current room, and tells the server and the local listeners.
 */
#include "menu/pvp/rooms/settings/popup_setting_lobby_room.h"

#include "common/text/ui_text_content.h"
#include "data/config/pvp_queries.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"
#include "menu/pvp/open.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "net/download/download_bundle_helper.h"
#include "net/store/garage/cars.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

// The text key is built from the enum name, so a mode called Classic would need a text under
// ui_pvp_classic. Renaming a mode changes its key.
std::string NameOf(MultiPlayMode mode) {
    return UITextContent::GetI2("ui_pvp_" + Strings::ToLower(EnumName(mode)));
}

/// A present value that is not on offer selects the first option.
template <class T, class Name>
void Fill(Weak<Dropdown> dropdown, const List<T>& values, const T& chosen, Name name) {
    std::vector<std::string> options;
    for (const auto& value : values) options.push_back(name(value));
    dropdown->SetOptions(options);
    // With the values 1, 3, 5, a chosen 3 selects index 1, while a chosen 4 is not found and its
    // negative index is raised to 0.
    dropdown->SetValueWithoutNotify(std::max(0, values.IndexOf(chosen)));
}

}  // namespace

DESCRIBE(PopupSettingLobbyRoom, FIELD(modePlay), FIELD(numberOfPlayers), FIELD(numberOfLaps), FIELD(privateRoomToggle),
         FIELD(publicRoomToggle), FIELD(settingChooseMapPanel), METHOD(OnPublicRoomModifierValueChanged),
         METHOD(OnSaveButtonClicked), METHOD(OnExitButtonClicked));

void PopupSettingLobbyRoom::SetupData(const Shared<Lobby>& room) {
    _choices = ConfigData::GetLobbyRoomSetting();
    const int members = room->Members().Count();
    // With 2, 4 and 6 on offer and three members present, only 4 and 6 remain.
    _capacities = _choices->NumberOfPlayers.Where([=](int capacity) { return capacity >= members; });
    _isPrivate = room->IsPrivate();

    const auto digits = [](int number) { return std::to_string(number); };
    Fill(modePlay, _choices->Modes, room->Mode(), &NameOf);
    Fill(numberOfLaps, _choices->NumberOfLaps, room->LapCount(), digits);
    Fill(numberOfPlayers, _capacities, room->MaxVehicleCount(), digits);
    // Both toggles are set without notifying, as _isPrivate already holds the value and the change
    // handler has nothing to add.
    privateRoomToggle->SetIsOnWithoutNotify(_isPrivate);
    publicRoomToggle->SetIsOnWithoutNotify(!_isPrivate);
    settingChooseMapPanel->SetupPanel(room->MapId(), room->RaceId());
}

void PopupSettingLobbyRoom::OnSaveButtonClicked() {
    const int map = settingChooseMapPanel->MapId();
    const int race = settingChooseMapPanel->RaceId();
    const auto missing = DownloadBundleHelper::FilterMissingBundles(
        DownloadBundleHelper::GetRequiredBundleNames(map, race, DataManagerStatic::CarDataEquip()->Id));
    // The method hands itself over as the follow-up to the download, so it must be able to run
    // again from the top. Nothing may be changed or closed before this point.
    if (OfferDownload(missing, Bind(this, &PopupSettingLobbyRoom::OnSaveButtonClicked))) return;

    OnExitButtonClicked();
    // The room is looked up again instead of being kept from SetupData: the player may have left
    // it or lost ownership while the popup was open, and then nothing is changed or sent.
    const auto room = MultiplayData::CurrentLobbyRoomData();
    if (!room || !MultiplayData::IsClientRoomOwner()) return;

    room->UpdateSetting(room->SettingData()->Clone());
    room->ChangeVisibility(_isPrivate);
    // Somebody may have joined meanwhile.
    room->ChangeMaxVehicle(std::max(_capacities[numberOfPlayers->Value()], room->Members().Count()));
    room->ChangeNumberOfLaps(_choices->NumberOfLaps[numberOfLaps->Value()]);
    room->ChangeMode(_choices->Modes[modePlay->Value()]);
    room->ChangeMap(map, race);
    // The copy is taken here, below the changes, so that it carries them.
    MultiplayEventManager::SendServer_UpdateLobbySetting(room->SettingData()->Clone());
    MultiplayEventManager::OnUpdateLobbyRoomData(room);
}

void PopupSettingLobbyRoom::OnExitButtonClicked() {
    CloseLayer(LayerType::PopupSettingLobbyRoom);
}

// The lambda holds a shared pointer, so the room stays alive until the popup is set up.
Task<> ShowPopupSettingLobbyRoom(Shared<Lobby> lobbyRoomData, Action<> onDone) {
    return OpenLayer<PopupSettingLobbyRoom>(
        ShowLayerData::NormalPopup(LayerType::PopupSettingLobbyRoom),
        [=](PopupSettingLobbyRoom& popup) { popup.SetupData(lobbyRoomData); }, std::move(onDone));
}

}  // namespace menu
