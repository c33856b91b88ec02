#include "menu/tutorial/tours/main_menu_tutorial_manager.h"

#include "data/config/campaign_queries.h"
#include "data/config/game_flags.h"
#include "data/config/tutorial_queries.h"
#include "data/config/unlock_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/player/player_data.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "menu/shared/events/tutorial_events.h"
#include "net/store/player.h"
#include "net/store/progress/campaign.h"
#include "services/cache/game_cache.h"

namespace menu {
namespace {

/// Between two tours.
class VoidState : public FSM_StateBase<MainMenuTutorialManager> {
public:
    using FSM_StateBase::FSM_StateBase;
};

/// The running number of the next campaign stage.
int GetCurrentStage() {
    const auto maps = DataManagerStatic::CampaignProcess();
    if (maps.IsEmpty()) return 1;

    const int won = maps.Last()->MatchProcessData.Count(&ConfigData::IsStageWon);
    return won == 0 ? 1 : ConfigData::GetMatchNumber(maps.Count() - 1, won - 1) + 1;
}

bool IsCompleted(MenuTutorialType tutorial) {
    const auto completed = DataManagerStatic::PlayerData()->MenuTutorialCompleted;
    return completed.GetOrDefault(static_cast<int>(tutorial)).Contains(MainMenuTutorialManager::OnlySection);
}

}  // namespace

DESCRIBE(MainMenuTutorialManager, FIELD(_ui));

void MainMenuTutorialManager::WhenEnabled() {
    EventManager::CallMainMenuTutorial += Bind(this, &MainMenuTutorialManager::CheckAndOpenTutorial);
}

void MainMenuTutorialManager::WhenDisabled() {
    EventManager::CallMainMenuTutorial -= Bind(this, &MainMenuTutorialManager::CheckAndOpenTutorial);
    StopTour();
    GameCache::Current().IsInMainMenuTutorial = false;  // Not every step ends the tutorial when it is left.
}

void MainMenuTutorialManager::EachFrame() {
    if (Input::PointerCount() > 0) OnInteractScreen.Raise();
}

void MainMenuTutorialManager::CheckAndOpenTutorial() {
    const int stage =
        ConfigData::Flags().CheckTutorialByLevel ? DataManagerStatic::PlayerData()->Level : GetCurrentStage();
    const auto due = ConfigData::TryGetMainMenuTutorial(stage);
    if (!due || IsCompleted(due->Type)) return EventManager::EndMainMenuTutorial.Raise();
    OpenTutorial(due->Type);
}

void MainMenuTutorialManager::EndTutorial() {
    EventManager::EndMainMenuTutorial.Raise();
    GameCache::Current().IsInMainMenuTutorial = false;
}

void MainMenuTutorialManager::StopTour() {
    if (_finiteStateMachine) _finiteStateMachine->ChangeState(New<VoidState>(_finiteStateMachine));
}

Task<> MainMenuTutorialManager::Open(MenuTutorialType tutorial) {
    GameCache::Current().IsInMainMenuTutorial = true;
    const auto machine = New<Machine>(this);
    _finiteStateMachine = machine;
    machine->Init(New<VoidState>(machine));

    Step first;
    switch (tutorial) {
        case MenuTutorialType::TapToStart: first = Tours::TapToStart(machine); break;
        case MenuTutorialType::Gara: first = Tours::AfterGarage(machine); break;
        case MenuTutorialType::WorkShop: first = Tours::WorkShop(machine); break;
        case MenuTutorialType::PvP: first = Tours::PvP(machine); break;
        case MenuTutorialType::Chest: first = Tours::Chest(machine); break;
        case MenuTutorialType::Quest: first = co_await Tours::Quest(machine); break;
    }
    if (!IsActiveAndEnabled() || _finiteStateMachine != machine) co_return;
    if (!first) co_return EndTutorial();
    machine->ChangeState(first);
}

}  // namespace menu
