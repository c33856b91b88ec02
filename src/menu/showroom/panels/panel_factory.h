#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/gui/controls/button.h"
#include "engine/tasks/task.h"
#include "menu/showroom/panels/panel.h"

namespace menu {

/// How one panel is made and opened. It has a template for each way in which the screen can be held.
struct ShowRoomPanelData {
    DESCRIBED(ShowRoomPanelData);

    /// Forgets the panels, and what the buttons do.
    void Dispose();

    ShowRoomPanelType Type{};
    std::vector<Weak<Button>> Buttons;  ///< They open it.
    Weak<ShowRoom_Panel> Panel;         ///< Once it has been made, unless content names one.
    Weak<ShowRoom_Panel> LandscapePanel;
    std::string PrefabName;
    std::string LandscapePrefabName;
    int LayerIndex = 0;  ///< Among the canvases of `ShowRoomLayerManager`.
};

/// Makes each panel when it is first asked for, and keeps it.
class ShowRoomPanelFactory : public Component {
public:
    DESCRIBED(ShowRoomPanelFactory);

    std::vector<ShowRoomPanelData>& Panels() { return _panels; }

    /// The one for the way in which the screen is held. Absent without a template.
    Task<Weak<ShowRoom_Panel>> GetPanel(ShowRoomPanelType type);
    Task<> OpenPanel(ShowRoomPanelType type);
    /// Leaves the panel open or hidden, as it is.
    template <class T>
    Task<> LoadPanelData(ShowRoomPanelType type, T data) {
        const auto panel = co_await GetPanel(type);
        if (!panel) co_return;
        const auto loader = panel.template As<IShowRoomPanelLoader<T>>();
        loader ? loader->LoadData(std::move(data)) : ReportWrongData(*panel, TypeName<T>());
    }

private:
    ShowRoomPanelData* EntryOf(ShowRoomPanelType type);
    static Task<Weak<SceneObject>> GetPrefab(std::string prefabName, int layerIndex);
    static void ReportWrongData(const ShowRoom_Panel& panel, std::string_view dataType);

    std::vector<ShowRoomPanelData> _panels;
    std::map<std::string, Task<Weak<SceneObject>>> _loads;  ///< Under way, by template.
};

}  // namespace menu
