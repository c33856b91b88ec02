#include "ui/layers/open_layer.h"

#include <algorithm>

namespace ui {
namespace {

using Entries = std::vector<Shared<ShowLayerData>>;
using StackJob = Handler<Task<bool>(Weak<LayerManager>)>;

Task<bool> RunOnFreeStack(Weak<LayerManager> manager, StackJob job) {
    // A show that was asked of the manager itself, past the queue, may be under way.
    if (manager && manager->IsStackShowing())
        co_await WaitUntil([manager] { return !manager || !manager->IsStackShowing(); });
    if (!manager) co_return false;
    co_return co_await job(manager);
}

/// Runs `job` when those before it are through, unless the scene has gone by then. A race has no stack, and is not
/// disturbed by what an answer to the menu would open.
Task<bool> InTurn(StackJob job) {
    const auto manager = LayerManager::Instance();
    if (!manager) co_return false;
    co_return co_await manager->Turns().Enqueue<bool>([manager, job] { return RunOnFreeStack(manager, job); });
}

/// From the bottom up.
Entries StackOf(Weak<LayerManager> manager) {
    auto stack = manager->GetShowedLayerStack();
    stack.Reverse();
    return {stack.begin(), stack.end()};
}

/// Closes what is not in `wanted`, and shows again what is missing.
Task<> Restore(Weak<LayerManager> manager, Entries wanted) {
    const auto stack = StackOf(manager);
    if (stack == wanted) co_return;

    auto next = std::ranges::mismatch(wanted, stack).in1;
    if (next == wanted.begin()) {
        manager->HideAllLayer(false);
    } else {
        co_await manager->ShowStackLayer(*std::prev(next), true, false);  // This takes off all above it.
    }
    for (; next != wanted.end(); ++next) co_await manager->ShowStackLayer(*next, true, true);
}

Task<bool> Place(Weak<LayerManager> manager, Shared<ShowLayerData> request, Action<LayerManager::Response> setUp,
                 Action<LayerManager::Response> onPlaced) {
    const auto stackBefore = StackOf(manager);
    const auto response = co_await manager->ShowStackLayer(request, false, true);
    if (!manager || !response || response->LayerBases.IsEmpty()) co_return false;

    if (Guarded("Filling " + EnumName(request->LayerTypes.First()), [&] { setUp(response); })) {
        onPlaced(response);
        co_return true;
    }
    LayerManager::SetShowOrHideLayerResponse(response, false, true);
    co_await Restore(manager, stackBefore);
    co_return false;
}

Task<bool> Close(Weak<LayerManager> manager, Shared<ShowLayerData> entry) {
    auto stack = StackOf(manager);
    const auto place = std::ranges::find(stack, entry);
    if (place == stack.end()) co_return false;

    if (entry == stack.back()) {
        co_await manager->HideLastStackLayer();
    } else if (place != stack.begin()) {
        stack.erase(place);  // What has been opened on top of it meanwhile stays.
        co_await Restore(manager, stack);
    }
    co_return true;
}

/// From the top down.
template <class Condition>
Task<> CloseFirst(Condition isMeant) {
    const auto manager = LayerManager::Instance();
    const auto entry = manager ? manager->GetShowedLayerStack().Find(isMeant) : nullptr;
    if (!entry) return {};

    return InTurn([entry](Weak<LayerManager> showing) { return Close(showing, entry); });
}

}  // namespace

Task<bool> PlaceLayers(Shared<ShowLayerData> request, Action<LayerManager::Response> setUp,
                       Action<LayerManager::Response> onPlaced) {
    return InTurn([=](Weak<LayerManager> manager) { return Place(manager, request, setUp, onPlaced); });
}

Task<bool> OpenLayers(Shared<ShowLayerData> request, Action<LayerManager::Response> setUp, Action<> onDone) {
    return PlaceLayers(request, setUp, [onDone](LayerManager::Response response) {
        LayerManager::ShowLayerResponse(response, true);
        onDone();
    });
}

Task<bool> QuickShowStack(List<LayerType> layerTypes, ShowLayerType showType, Action<LayerManager::Response> onDone) {
    return PlaceLayers(ShowLayerData::Build(showType, layerTypes), {}, [onDone](LayerManager::Response response) {
        LayerManager::ShowLayerResponse(response, true);
        onDone(response);
    });
}

Task<> CloseTopLayer() {
    return CloseFirst([](const Shared<ShowLayerData>&) { return true; });
}

Task<> CloseLayer(LayerType layerType) {
    return CloseFirst([=](const Shared<ShowLayerData>& entry) { return entry->LayerTypes.Contains(layerType); });
}

}  // namespace ui
