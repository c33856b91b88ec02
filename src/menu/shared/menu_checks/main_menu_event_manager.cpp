#include "menu/shared/menu_checks/main_menu_event_manager.h"

#include <algorithm>

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "services/cache/menu_entry.h"

namespace menu {
namespace {

constexpr float LongestLock = 5;
constexpr float LongestFlow = 120;

/// One that never ends holds up the rest, so the log has to tell which it is.
Task<> ReportIfEndless(Task<> flow, std::string check) {
    if (!co_await WaitUntil([flow] { return flow.IsDone(); }).OrAfterReal(LongestFlow))
        Log::Warning("The menu's checks have waited {} seconds for {}", LongestFlow, check);
}

}  // namespace

DESCRIBE(UIMainMenuEventManager, FIELD(lockScreenGO).Optional());

void UIMainMenuEventManager::WhenCreated() {
    Broker().OnCompleteLoadingMainMenu += Bind(this, &UIMainMenuEventManager::StartEvent);

    const bool isLocked = MenuEntry::Current().LayerToShowOnExit == OutGameLayer::CampaignLayer;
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
    const auto screen = MenuEntry::Current().LayerToShowOnExit;
    if (screen == OutGameLayer::GarageLayer || screen == OutGameLayer::PVPCustomLayer) return;  // At the next raise.

    Log::Info("[UIMainMenuEventManager] StartEvents");
    Broker().OnCompleteLoadingMainMenu -= Bind(this, &UIMainMenuEventManager::StartEvent);
    ExecuteEligibleMainMenuEventsAsync();
}

Task<> UIMainMenuEventManager::ExecuteEligibleMainMenuEventsAsync() {
    const auto checks = co_await FindEligible();
    Log::Info("Try Invoke Event Total Event {}", checks.size());
    for (const auto& check : checks) {
        const auto flow = check->Run();
        TurnOffLockScreen();
        ReportIfEndless(flow, check->Name());
        co_await flow;
    }
    TurnOffLockScreen();
    Broker().OnFinishLoadingEveryEvents.Raise();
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
