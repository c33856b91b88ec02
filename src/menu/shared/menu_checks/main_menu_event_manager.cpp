#include "menu/shared/menu_checks/main_menu_event_manager.h"

#include <algorithm>

#include "common/events/static_event_broker.h"
#include "data/config/game_flags.h"
#include "engine/core/describe.h"

namespace menu {
namespace {

using ConfigData::OutGameLayer;

constexpr float LongestLock = 5;

}  // namespace

DESCRIBE(UIMainMenuEventManager, FIELD(lockScreenGO).Optional());

void UIMainMenuEventManager::WhenCreated() {
    Broker().OnCompleteLoadingMainMenu += Bind(this, &UIMainMenuEventManager::StartEvent);

    const bool isLocked = ConfigData::LayerToShowOnExit() == OutGameLayer::CampaignLayer;
    Log::Info("[UIMainMenuEventManager] Lock Screen: {}", isLocked ? "True" : "False");
    if (!lockScreenGO) return;
    lockScreenGO->SetActive(isLocked);
    TurnOffLockScreenLater();
}

void UIMainMenuEventManager::WhenDestroyed() {
    Broker().OnCompleteLoadingMainMenu -= Bind(this, &UIMainMenuEventManager::StartEvent);
}

Task<> UIMainMenuEventManager::TurnOffLockScreenLater() {
    co_await WaitSeconds(LongestLock, DestructionToken());
    TurnOffLockScreen();
}

void UIMainMenuEventManager::TurnOffLockScreen() {
    if (lockScreenGO) lockScreenGO->SetActive(false);
}

void UIMainMenuEventManager::StartEvent() {
    const auto screen = ConfigData::LayerToShowOnExit();
    if (screen == OutGameLayer::GarageLayer || screen == OutGameLayer::PVPCustomLayer) return;  // At the next raise.

    Log::Info("[UIMainMenuEventManager] StartEvents");
    Broker().OnCompleteLoadingMainMenu -= Bind(this, &UIMainMenuEventManager::StartEvent);
    ExecuteEligibleMainMenuEventsAsync();
}

Task<> UIMainMenuEventManager::ExecuteEligibleMainMenuEventsAsync() {
    const auto checks = co_await FindEligible();
    const Action<> finish = [] { Broker().OnFinishLoadingEveryEvents.Raise(); };
    if (checks.empty()) {
        finish();
    } else {
        for (std::size_t next = 1; next < checks.size(); ++next)
            checks[next - 1]->EndEvent += Bind(checks[next], &UIMainMenuEvent::InvokeWithMainMenu);
        checks.back()->EndEvent += finish;
        checks.front()->InvokeWithMainMenu();
        Log::Info("Try Invoke Event Total Event {}", checks.size());
    }
    TurnOffLockScreen();
}

/// The first to run comes first.
Task<std::vector<Weak<UIMainMenuEvent>>> UIMainMenuEventManager::FindEligible() {
    std::vector<Weak<UIMainMenuEvent>> eligible;
    for (const auto& check : GetObject()->FindAllInChildren<UIMainMenuEvent>()) {
        try {
            if (check && co_await check->CheckRequire()) eligible.push_back(check);
        } catch (...) {
            Log::Exception("A check of the main menu");
        }
    }
    std::erase_if(eligible, [](const auto& check) { return !check; });
    std::ranges::stable_sort(eligible, std::ranges::greater(), [](const auto& check) { return check->Priority; });
    co_return eligible;
}

}  // namespace menu
