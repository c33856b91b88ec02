#pragma once

#include <functional>
#include <vector>

#include "common/components/singleton.h"
#include "common/flow/async_task_queue.h"
#include "ui/layers/show_layer_data.h"

namespace ui {

/// A layer that a show has placed.
struct LayerInstance {
    ui::LayerType LayerType = ui::LayerType::None;
    Weak<ui::LayerBase> LayerBase;
    int SortingOrder = 0;
};

/// Owns the menu scene's screens and popups: it makes each from its template on first use, keeps it, and holds the
/// stack that closing and the back key walk down. Screens open and close through "ui/layers/open_layer.h", where they
/// wait for each other; the manager itself refuses a show while another runs.
class LayerManager : public MonoSingleton<LayerManager> {
public:
    DESCRIBED(LayerManager);
    using Response = Shared<ui::ShowLayerResponse>;

    /// Places the layers and enters them on the stack. Without `isShow` they stay out of view, for the caller to fill
    /// and then pass to `ShowLayerResponse`. The response is empty, and the stack unchanged, while another show runs or
    /// when the request's screen has no template.
    Task<Response> ShowStackLayer(Shared<ShowLayerData> showData, bool isShow, bool activeEvent);
    static void ShowLayerResponse(const Response& response, bool activeEvent) {
        SetShowOrHideLayerResponse(response, true, activeEvent);
    }
    static void SetShowOrHideLayerResponse(const Response& response, bool isShow, bool activeEvent);

    /// Closes the top entry. `callBack` gets the entry that comes back, or nothing when that was the last.
    Task<> HideLastStackLayer(Action<Response> callBack = {});
    /// Returns to the bottom entry, or clears everything.
    void HideAllLayer(bool keepFistLayer);
    /// Forgets the layers without hiding them, ahead of leaving the scene.
    void ClearData();

    Weak<LayerBase> GetLayer(LayerType layerType) const { return _showedLayerInstances.GetOrDefault(layerType); }
    /// Of the top entry; empty when there is none.
    List<LayerType> GetLastStackLayerType() const;
    /// The top first.
    List<Shared<ShowLayerData>> GetShowedLayerStack() const;
    List<LayerType> GetShowingLayerType() const;
    const std::vector<LayerInstance>& GetLayerBaseShowing() const { return _layerBaseShowing; }
    /// Throws when nothing has been placed.
    int GetHighestLayerSorting() const;
    bool IsStackShowing() const { return _isStackShowing; }
    /// Whether the stack has changed in this frame: one press of the back key must not also close what it has just
    /// uncovered or opened.
    bool HasChangedThisFrame() const;
    /// Where the openers wait for each other, so that none is refused.
    AsyncTaskQueue& Turns() { return _turns; }

private:
    void WhenCreated() override;

    Task<> AddressableLoadLayerInstanceAsync(LayerType layerType);
    Task<Weak<LayerBase>> AddressableGetLayerInstanceAsync(LayerType layerType);
    Task<Response> InitShowLayer(Shared<ShowLayerData> showData);
    void Place(const Shared<ShowLayerData>& showData, const Response& response);
    void SetLayerSorting(const Response& response, ShowLayerType showType);
    void HideLayerExist(const ShowLayerData& showData);
    void HideAllPopupNormal();
    void HideStackLayerById(int id);
    LayerInstance* FindShowing(LayerType layerType);

    bool hasLayerRoot = true;  ///< The bottom entry is never closed. Otherwise a popup may be, but no root screen.
    Weak<Transform> layerParent;
    std::vector<LayerType> preLoadLayers;

    Dictionary<LayerType, Weak<LayerBase>> _showedLayerInstances;
    std::vector<LayerInstance> _layerBaseShowing;
    List<Shared<ShowLayerData>> _showedLayerStacks;  ///< The top last.
    Dictionary<LayerType, LayerInstance> _showedLayerNotStacks;
    bool _isStackShowing = false;
    AsyncTaskQueue _turns;
    int _lastChangeFrame = -1;
};

}  // namespace ui
