#include "menu/shared/menu_checks/main_menu_event.h"

#include <algorithm>
#include <array>

#include "engine/core/describe.h"
#include "services/events/screen_events.h"
#include "ui/layers/layer_manager.h"

namespace menu {
namespace {

constexpr std::array MainScreens{LayerType::MainMenuLayer, LayerType::LobbyRoomLayer, LayerType::PvPMenuLayer,
                                 LayerType::CampaignHorizontalLayer, LayerType::MainPvPLayer};

}  // namespace

DESCRIBE(UIMainMenuEvent, FIELD(LayerHide), FIELD(Priority), FIELD(InvokeWhenInMainMenu));

void UIMainMenuEvent::WhenCreated() {
    EventManager::OnPrepareHideLayer += Bind(this, &UIMainMenuEvent::OnHideLayer);
    EventManager::OnShowLayerComplete += Bind(this, &UIMainMenuEvent::OnShowLayer);
}

void UIMainMenuEvent::WhenDestroyed() {
    EventManager::OnPrepareHideLayer -= Bind(this, &UIMainMenuEvent::OnHideLayer);
    EventManager::OnShowLayerComplete -= Bind(this, &UIMainMenuEvent::OnShowLayer);
}

void UIMainMenuEvent::End() {
    std::exchange(EndEvent, {}).Raise();
}

void UIMainMenuEvent::InvokeWithMainMenu() {
    Log::Info("Try Invoke Event {}", Name());
    if (!InvokeWhenInMainMenu || CheckMainMenu()) {
        InvokeOrSkip();
    } else {
        _waitToOpenMainMenu = true;
    }
}

void UIMainMenuEvent::InvokeOrSkip() {
    if (!Guarded(Name(), [this] { Invoke(); })) End();
}

bool UIMainMenuEvent::CheckMainMenu() {
    const auto layers = LayerManager::Instance();
    return layers && std::ranges::any_of(MainScreens, [top = layers->GetLastStackLayerType()](LayerType screen) {
               return top.Contains(screen);
           });
}

void UIMainMenuEvent::OnShowLayer(Shared<ShowLayerData> shown) {
    const bool isMainScreen = shown->LayerTypes.Contains(LayerType::CampaignHorizontalLayer) ||
                              shown->LayerTypes.Contains(LayerType::MainPvPLayer);
    if (isMainScreen && std::exchange(_waitToOpenMainMenu, false)) InvokeOrSkip();
}

Task<> UIMainMenuEvent::OnHideLayer(Shared<ShowLayerData>) {
    if (LayerHide == LayerType::None || !LayerManager::Instance()->GetLastStackLayerType().Contains(LayerHide))
        co_return;

    EventManager::OnPrepareHideLayer -= Bind(this, &UIMainMenuEvent::OnHideLayer);
    co_await NextFrame();
    if (IsAlive()) End();
}

}  // namespace menu
