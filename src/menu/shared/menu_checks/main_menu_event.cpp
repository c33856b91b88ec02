#include "menu/shared/menu_checks/main_menu_event.h"

#include <algorithm>
#include <initializer_list>

#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "services/events/screen_events.h"
#include "ui/layers/layer_manager.h"
#include "ui/layers/menu_place.h"

namespace menu {
namespace {

bool IsAnyOnTop(std::initializer_list<LayerType> screens) {
    const auto layers = LayerManager::Instance();
    return layers && std::ranges::any_of(screens, [top = layers->GetLastStackLayerType()](LayerType screen) {
               return top.Contains(screen);
           });
}

/// Where a check that has had to wait may start. Over a room or a search for players it would be in the way.
bool IsOnMainScreen() {
    return IsAnyOnTop({LayerType::CampaignHorizontalLayer, LayerType::MainPvPLayer});
}

bool CheckMainMenu() {
    return IsOnMainScreen() ||
           IsAnyOnTop({LayerType::MainMenuLayer, LayerType::LobbyRoomLayer, LayerType::PvPMenuLayer});
}

}  // namespace

DESCRIBE(UIMainMenuEvent, FIELD(LayerHide), FIELD(Priority), FIELD(InvokeWhenInMainMenu));

void UIMainMenuEvent::WhenCreated() {
    EventManager::OnPlaceChange += Bind(this, &UIMainMenuEvent::WhenPlaceChanges);
}

void UIMainMenuEvent::WhenDestroyed() {
    EventManager::OnPlaceChange -= Bind(this, &UIMainMenuEvent::WhenPlaceChanges);
    if (_turn) _turn->Cancel();
}

Task<> UIMainMenuEvent::Run() {
    Log::Info("Try Invoke Event {}", Name());
    if (InvokeWhenInMainMenu && !CheckMainMenu()) co_await WaitUntil(&IsOnMainScreen, DestructionToken());

    _isLayerOpen = IsLayerOpen();
    const auto end = _turn.emplace().GetTask();
    if (!Guarded(Name(), [this] { Invoke(); })) End();
    co_await end;
}

void UIMainMenuEvent::End() {
    if (const auto turn = std::exchange(_turn, std::nullopt)) turn->Complete();
}

bool UIMainMenuEvent::IsLayerOpen() const {
    const auto manager = LayerManager::Instance();
    return manager && manager->GetShowedLayerStack().Any(
                          [this](const auto& entry) { return entry->LayerTypes.Contains(LayerHide); });
}

Task<> UIMainMenuEvent::WhenPlaceChanges() {
    const bool isOpen = IsLayerOpen();
    if (!_turn || !std::exchange(_isLayerOpen, isOpen) || isOpen) co_return;
    co_await NextFrame();
    if (IsAlive()) End();
}

}  // namespace menu
