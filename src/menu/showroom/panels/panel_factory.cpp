#include "menu/showroom/panels/panel_factory.h"

#include "common/loading/loading_helper.h"
#include "engine/core/class_info.h"
#include "engine/core/describe.h"
#include "menu/showroom/data/screen_orientation_choice.h"

namespace menu {

DESCRIBE(ShowRoomPanelData, FIELD(Type), FIELD(Buttons), FIELD(Panel).Optional(), FIELD(LandscapePanel).Optional(),
         FIELD(PrefabName), FIELD(LandscapePrefabName), FIELD(LayerIndex));
DESCRIBE(ShowRoomPanelFactory, FIELD(_panels));

using ScreenOrientationSharedProperties::IsShowroomCurrentlyInPortrait;

void ShowRoomPanelData::Dispose() {
    for (const auto& button : Buttons) {
        if (button) button->OnClick.RemoveAll();
    }
    Panel = nullptr;
    LandscapePanel = nullptr;
}

ShowRoomPanelData* ShowRoomPanelFactory::EntryOf(ShowRoomPanelType type) {
    const auto found = std::ranges::find(_panels, type, &ShowRoomPanelData::Type);
    return found == _panels.end() ? nullptr : &*found;
}

Task<Weak<ShowRoom_Panel>> ShowRoomPanelFactory::GetPanel(ShowRoomPanelType type) {
    auto* const entry = EntryOf(type);
    if (!entry) co_return nullptr;
    const bool isPortrait = IsShowroomCurrentlyInPortrait();
    auto& panel = isPortrait ? entry->Panel : entry->LandscapePanel;
    const auto& prefabName = isPortrait ? entry->PrefabName : entry->LandscapePrefabName;
    if (panel || prefabName.empty()) co_return panel;

    // Whoever asks while the template loads gets the same panel.
    const auto [load, isFirst] = _loads.try_emplace(prefabName);
    if (isFirst) load->second = GetPrefab(prefabName, entry->LayerIndex);
    const auto loading = load->second;
    const auto object = co_await loading;
    _loads.erase(prefabName);
    if (!panel && object) panel = object->Find<ShowRoom_Panel>();
    if (isPortrait != IsShowroomCurrentlyInPortrait()) co_return co_await GetPanel(type);
    co_return panel;
}

Task<Weak<SceneObject>> ShowRoomPanelFactory::GetPrefab(std::string prefabName, int layerIndex) {
    const auto parent = ShowRoomLayerManager::Instance()->GetLayerParent(layerIndex);
    if (!parent) co_return nullptr;
    co_return co_await LoadingHelper::InstantiateAsync(prefabName, parent);
}

Task<> ShowRoomPanelFactory::OpenPanel(ShowRoomPanelType type) {
    if (const auto panel = co_await GetPanel(type)) panel->Show();
}

void ShowRoomPanelFactory::ReportWrongData(const ShowRoom_Panel& panel, std::string_view dataType) {
    Log::Error("Panel Data Of {0}  is not {1}", panel.Class().Name(), dataType);
}

}  // namespace menu
