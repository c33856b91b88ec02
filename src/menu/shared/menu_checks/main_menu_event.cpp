#include "menu/shared/menu_checks/main_menu_event.h"

#include <algorithm>
#include <array>

#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "services/events/screen_events.h"
#include "ui/layers/layer_manager.h"

namespace menu {
namespace {

constexpr std::array MainScreens{LayerType::MainMenuLayer, LayerType::LobbyRoomLayer, LayerType::PvPMenuLayer,
                                 LayerType::CampaignHorizontalLayer, LayerType::MainPvPLayer};

bool CheckMainMenu() {
    const auto layers = LayerManager::Instance();
    return layers && std::ranges::any_of(MainScreens, [top = layers->GetLastStackLayerType()](LayerType screen) {
               return top.Contains(screen);
           });
}

}  // namespace

DESCRIBE(UIMainMenuEvent, FIELD(LayerHide), FIELD(Priority), FIELD(InvokeWhenInMainMenu));

void UIMainMenuEvent::WhenCreated() {
    EventManager::OnPrepareHideLayer += Bind(this, &UIMainMenuEvent::OnHideLayer);
}

void UIMainMenuEvent::WhenDestroyed() {
    EventManager::OnPrepareHideLayer -= Bind(this, &UIMainMenuEvent::OnHideLayer);
    if (_turn) _turn->Cancel();
}

Task<> UIMainMenuEvent::Run() {
    Log::Info("Try Invoke Event {}", Name());
    if (InvokeWhenInMainMenu && !CheckMainMenu()) co_await WaitUntil(&CheckMainMenu, DestructionToken());

    const auto end = _turn.emplace().GetTask();
    if (!Guarded(Name(), [this] { Invoke(); })) End();
    co_await end;
}

void UIMainMenuEvent::End() {
    if (const auto turn = std::exchange(_turn, std::nullopt)) turn->Complete();
}

Task<> UIMainMenuEvent::OnHideLayer(Shared<ShowLayerData>) {
    if (!_turn || LayerHide == LayerType::None ||
        !LayerManager::Instance()->GetLastStackLayerType().Contains(LayerHide))
        co_return;
    co_await NextFrame();
    if (IsAlive()) End();
}

}  // namespace menu
