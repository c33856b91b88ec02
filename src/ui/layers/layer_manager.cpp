/*
 * Runs the menu's stack of screens and popups. `ShowStackLayer` lets one request through at a
 * time: `InitShowLayer` finds or creates its layers, then `Place` updates the stack and the
 * drawing order. `_showedLayerStacks` holds the entries to go back through, `_layerBaseShowing`
 * the layers they have placed with their orders, and `_showedLayerNotStacks` the popups outside
 * the stack. Going back means showing the entry below again, which pops what lies above it.
 */
#include "ui/layers/layer_manager.h"

#include <algorithm>

#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/scene/scene.h"
#include "engine/text/strings.h"
#include "net/store/frame_rate.h"
#include "services/events/screen_events.h"
#include "services/race/game_mode_controller.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/full_screen_block.h"
#include "ui/layers/menu_place.h"

namespace ui {
namespace {

constexpr int MenuFrameRate = 60;

Task<> AnnounceShow(Shared<ShowLayerData> showData) {
    co_await NextFrame();  // By then the layers have been laid out and drawn.
    EventManager::OnShowLayerComplete.Raise(showData);
}

void AnnouncePlace() {
    const auto place = MenuPlace::Now();
    // Without a current screen the game mode stays as it was, but the change of place is still
    // announced.
    if (place.Screen != LayerType::None) GameModeController::SetGameMode(place.Mode());
    EventManager::OnPlaceChange.Raise();
}

bool IsScreen(const Shared<ShowLayerData>& entry) {
    return entry->ShowType == ShowLayerType::Root;
}

void HideWithHook(Weak<LayerBase> layer) {
    if (layer) layer->SetShowOrHide(false, true);
}

}  // namespace

DESCRIBE(LayerManager, FIELD(hasLayerRoot), FIELD(layerParent).Optional(), FIELD(preLoadLayers));

void LayerManager::WhenCreated() {
    MonoSingleton::WhenCreated();
    if (!IsInstance()) return;

    DataManagerStatic::SetApplicationFps(MenuFrameRate, "LayerManager");
    // A parent set in the field wins; the scene is searched only when there is none.
    if (const auto canvas = layerParent ? nullptr : Scenes::Find<Canvas>()) layerParent = canvas->GetTransform();
    if (!layerParent) return Log::Error("No suitable layer parent was found");

    // The preloads are not waited for. Each logs its own failure, so one bad path does not stop
    // the others.
    for (const auto layerType : preLoadLayers) AddressableLoadLayerInstanceAsync(layerType);
}

Task<> LayerManager::AddressableLoadLayerInstanceAsync(LayerType layerType) {
    try {
        co_await Content::LoadAsync<SceneObject>(SourcePath::GetPath(layerType));
    } catch (...) {
        Log::Exception("Preloading " + SourcePath::GetPath(layerType));
    }
}

Task<Weak<LayerBase>> LayerManager::AddressableGetLayerInstanceAsync(LayerType layerType) {
    if (!layerParent) co_return nullptr;

    try {
        const auto object = co_await Content::InstantiateAsync(SourcePath::GetPath(layerType), layerParent);
        const auto layer = object->Find<LayerBase>();
        // Until it is placed, a new layer must neither show nor catch touches.
        if (const auto group = object->Find<CanvasGroup>()) TUtilitis::SetActive(group, false);
        co_return layer;
    } catch (...) {
        // Once the manager is gone the failure passes without a log. The caller gets null either
        // way.
        if (IsAlive()) Log::Exception("Instantiating " + SourcePath::GetPath(layerType));
    }
    co_return nullptr;
}

Task<LayerManager::Response> LayerManager::InitShowLayer(Shared<ShowLayerData> showData) {
    const auto response = New<ui::ShowLayerResponse>();
    for (const auto layerType : showData->LayerTypes) {
        auto layer = GetLayer(layerType);
        // Only a layer that `GetLayer` cannot find is created, so showing an entry again normally
        // reuses its objects.
        if (!layer) layer = co_await AddressableGetLayerInstanceAsync(layerType);
        if (!IsAlive()) throw CancelledError();

        if (layer) {
            _showedLayerInstances.Set(layerType, layer);
            response->LayerBases.Set(layerType, layer);
            continue;
        }
        Log::Error("Failed to load layer: {}", EnumName(layerType));
        // For a screen followed by a bar, a failed screen ends the loop with an empty response,
        // while a failed bar is skipped and the screen still shows.
        if (response->LayerBases.IsEmpty()) break;  // Bars are no use without their screen.
    }
    co_return response;
}

Task<LayerManager::Response> LayerManager::ShowStackLayer(Shared<ShowLayerData> showData, bool isShow,
                                                          bool activeEvent) {
    // A request made while another is in progress is refused, not queued. Its caller gets an empty
    // response, so `LayerBases` has to be checked.
    if (_isStackShowing) {
        Log::Info("[TryShowStackLayer] [Frame:{}] {} - {} not success", Time::FrameCount(),
                  Strings::Join("|", showData->LayerTypes.Select(EnumName<LayerType>)), EnumName(showData->ShowType));
        co_return New<ui::ShowLayerResponse>();
    }

    if (const auto blocker = FullScreenBlock::Instance()) blocker->Lock();
    // Set before the first wait, so that a second call cannot slip in while the layers load.
    _isStackShowing = true;
    Response response;
    try {
        response = co_await InitShowLayer(showData);
        // When nothing could be loaded, the stack and the layers on screen stay untouched.
        if (!response->LayerBases.IsEmpty()) {
            Place(showData, response);
            if (isShow) ShowLayerResponse(response, activeEvent);
            AnnounceShow(showData);
        }
    } catch (...) {
        // The exception stops here so that the flag and the touch block are released below. If
        // `InitShowLayer` threw, `response` is still null, unlike the empty one of a refused
        // request.
        Log::Exception("Showing a layer");
    }
    _isStackShowing = false;
    if (const auto blocker = FullScreenBlock::Instance()) blocker->Unlock();
    co_return response;
}

void LayerManager::Place(const Shared<ShowLayerData>& showData, const Response& response) {
    if (showData->ShowType == ShowLayerType::Root) {
        // The way back to one that is open has told so already.
        if (!_showedLayerStacks.IsEmpty() && !_showedLayerStacks.Contains(showData))
            EventManager::OnPrepareHideLayer.Raise(showData);
        // A root starts afresh: the whole stack goes, together with the popups outside it.
        HideAllLayer(false);
    } else {
        HideLayerExist(*showData);
    }
    // Comes after the hiding above, because the new orders build on the highest layer that is
    // still listed.
    SetLayerSorting(response, showData->ShowType);
    // Such a popup is no step to go back to, so it neither joins the stack nor changes the place.
    if (showData->ShowType == ShowLayerType::PopupNotStack) return;

    _showedLayerStacks.Add(showData);
    _lastChangeFrame = Time::FrameCount();
    // A root's tabs lie where they were, and may be tapped in quick succession.
    showData->ShowType == ShowLayerType::Root ? PointerRouter::IgnoreSecondTap(0) : PointerRouter::IgnoreSecondTap();
    AnnouncePlace();
}

void LayerManager::SetShowOrHideLayerResponse(const Response& response, bool isShow, bool activeEvent) {
    for (const auto& [layerType, layer] : response->LayerBases) layer->SetShowOrHide(isShow, activeEvent);
}

void LayerManager::SetLayerSorting(const Response& response, ShowLayerType showType) {
    constexpr int band = LayerBase::SpaceBetweenLayer;
    // Layers about to be shown again leave the list first, or their own old orders would push the
    // new ones up.
    std::erase_if(_layerBaseShowing,
                  [&](const LayerInstance& each) { return response->LayerBases.ContainsKey(each.LayerType); });
    // Rounds down to a full band and goes one band up. With 203 as the highest, `order` is 300 and
    // the new layers get 301, 302 and so on; with nothing showing they start at 101.
    int order = (_layerBaseShowing.empty() ? 0 : GetHighestLayerSorting() / band * band) + band;

    if (showType == ShowLayerType::PopupFullScreen) {
        // Only makes the layers beneath invisible: they stay listed and their hide hooks do not
        // run. The loop goes over a copy because `SetShow` raises events whose listeners may
        // change the list.
        for (const auto& each : std::vector(_layerBaseShowing)) each.LayerBase->SetShow(false);
    } else if (showType == ShowLayerType::Root) {
        for (const auto& each : std::exchange(_layerBaseShowing, {})) HideWithHook(each.LayerBase);
    }

    for (const auto& [layerType, layer] : response->LayerBases) {
        layer->SetDisplay({++order, true});
        if (showType == ShowLayerType::PopupNotStack) {
            // Stays out of `_layerBaseShowing`, so popping stack entries does not hide it.
            _showedLayerNotStacks.TryAdd(layerType, {layerType, layer, order});
        } else {
            _layerBaseShowing.push_back({layerType, layer, order});
        }
    }
}

void LayerManager::HideLayerExist(const ShowLayerData& showData) {
    // Finds where the requested entry already lies in the stack. Without a match this is -1 and
    // nothing is popped.
    const int equal = _showedLayerStacks.FindLastIndex([&](const auto& entry) { return entry->IsEqualTo(showData); });
    List<LayerType> popped;
    // Pops down to and including the match, since `Place` adds the entry again. With A, B and C
    // stacked, showing B pops C and B, and the stack ends as A, B.
    while (equal >= 0 && _showedLayerStacks.Count() > equal) {
        popped.AddRange(_showedLayerStacks.Last()->LayerTypes);
        _showedLayerStacks.RemoveAt(_showedLayerStacks.Count() - 1);
    }
    for (const auto& each : std::vector(_layerBaseShowing)) {
        // A layer that the request also uses, such as a shared bar, stays on without running its
        // hide hook.
        if (popped.Contains(each.LayerType) && !showData.LayerTypes.Contains(each.LayerType))
            HideWithHook(each.LayerBase);
    }
    // Drops the kept layers as well; `SetLayerSorting` lists them again with their new orders.
    std::erase_if(_layerBaseShowing, [&](const LayerInstance& each) { return popped.Contains(each.LayerType); });

    if (showData.ShowType == ShowLayerType::PopupFullScreen) HideAllPopupNormal();
}

void LayerManager::HideAllPopupNormal() {
    const auto isNormal = [](const Shared<ShowLayerData>& entry) {
        return entry->ShowType == ShowLayerType::PopupNormal;
    };
    // Goes over a copy of the stack. `HideStackLayerById` leaves the entries in place, so they are
    // removed together afterwards.
    for (const auto& entry : GetShowedLayerStack().Where(isNormal)) HideStackLayerById(entry->Id);
    _showedLayerStacks.RemoveAll(isNormal);
}

void LayerManager::HideStackLayerById(int id) {
    const auto stack = GetShowedLayerStack();
    // The copy has the newest entry first, so `depth` counts down from the top of the stack.
    const int depth = stack.FindIndex([&](const auto& entry) { return entry->Id == id; });
    if (depth < 0) return;

    EventManager::OnPrepareHideLayer.Raise(stack[depth]);
    List<LayerType> lowered;
    // Lowers this entry and those above it by one band, to close the gap. With A at 101, B at 201
    // and C at 301, hiding B brings C to 201 and leaves A alone.
    for (const auto& entry : stack.Slice(0, depth + 1)) {
        for (const auto layerType : entry->LayerTypes) {
            // A layer shared by several entries must be lowered only once.
            if (!GetLayer(layerType) || lowered.Contains(layerType)) continue;

            lowered.Add(layerType);
            GetLayer(layerType)->LowerSorting();
            // The recorded order has to follow the canvas, because `GetHighestLayerSorting` reads
            // the record.
            if (auto* const showing = FindShowing(layerType)) showing->SortingOrder -= LayerBase::SpaceBetweenLayer;
        }
    }
    for (const auto layerType : stack[depth]->LayerTypes) {
        HideWithHook(GetLayer(layerType));
        if (auto* const showing = FindShowing(layerType)) showing->SortingOrder = LayerBase::HiddenSortingOrder;
    }
}

Task<> LayerManager::HideLastStackLayer(Action<Response> callBack) {
    Log::Info("HideLastStackLayer [Frame: {}]", Time::FrameCount());
    if (_showedLayerStacks.Count() >= 2) {
        // Showing the entry below again is what takes the top one off.
        const auto below = _showedLayerStacks[_showedLayerStacks.Count() - 2];
        EventManager::OnPrepareHideLayer.Raise(below);
        const auto response = co_await ShowStackLayer(below, true, false);
        callBack(response);
    } else if (!hasLayerRoot && !_showedLayerStacks.Any(IsScreen)) {
        HideAllLayer(false);
        callBack(nullptr);
    }
}

void LayerManager::HideAllLayer(bool keepFistLayer) {
    // Showing the first entry again takes off everything above it, so nothing more is hidden here.
    // A single entry is left as it is.
    if (keepFistLayer && _showedLayerStacks.Count() > 1) ShowStackLayer(_showedLayerStacks.First(), true, false);
    if (keepFistLayer || _showedLayerStacks.IsEmpty()) return;

    _showedLayerStacks.Clear();
    // The list is emptied before the hooks run, so a hook that changes it does not disturb this
    // loop.
    for (const auto& each : std::exchange(_layerBaseShowing, {})) HideWithHook(each.LayerBase);
    for (const auto& [layerType, each] : std::exchange(_showedLayerNotStacks, {})) HideWithHook(each.LayerBase);
}

// Forgets the stack and the known instances without hiding them or running their hooks.
void LayerManager::ClearData() {
    _showedLayerInstances.Clear();
    _layerBaseShowing.clear();
    _showedLayerStacks.Clear();
}

List<LayerType> LayerManager::GetLastStackLayerType() const {
    return _showedLayerStacks.IsEmpty() ? List<LayerType>::New() : _showedLayerStacks.Last()->LayerTypes;
}

// A copy with the newest entry first, which the caller may go through while the stack itself
// changes.
List<Shared<ShowLayerData>> LayerManager::GetShowedLayerStack() const {
    auto stack = _showedLayerStacks.Copy();
    stack.Reverse();
    return stack;
}

List<LayerType> LayerManager::GetShowingLayerType() const {
    return List<LayerInstance>(_layerBaseShowing).Select(&LayerInstance::LayerType);
}

int LayerManager::GetHighestLayerSorting() const {
    // There is no sensible order to give for an empty list, so `SetLayerSorting` tests for one
    // before calling.
    if (_layerBaseShowing.empty()) throw InvalidOperationError("No layer is showing");
    return std::ranges::max(_layerBaseShowing, {}, &LayerInstance::SortingOrder).SortingOrder;
}

bool LayerManager::HasChangedThisFrame() const {
    return _lastChangeFrame == Time::FrameCount();
}

// The pointer leads into the vector, so use it at once: adding or erasing layers can invalidate
// it.
LayerInstance* LayerManager::FindShowing(LayerType layerType) {
    const auto found = std::ranges::find(_layerBaseShowing, layerType, &LayerInstance::LayerType);
    return found == _layerBaseShowing.end() ? nullptr : &*found;
}

}  // namespace ui
