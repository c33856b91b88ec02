#include "menu/shell/checks/garage_tutorial_check.h"

#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/tutorial_queries.h"
#include "data/config/unlock_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/player/player_data.h"
#include "data/records/race/race_level.h"
#include "data/records/values/reward_item.h"
#include "engine/core/describe.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/shared/tutorial_targets/tutorial_manager.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "net/store/progress/campaign.h"
#include "services/cache/game_cache.h"
#include "services/events/store_events.h"

namespace menu {
namespace {

bool IsCompleteGarageTutorial() {
    const auto sections = DataManagerStatic::PlayerData()->TutorialGarageCompletes;
    int next = 1;
    for (const int section : sections) next = std::max(next, section + 1);
    return next > ConfigData::GetGarageTutorialSectionAmount();
}

bool CheckCarUpdateRequire() {
    const int level = DataManagerStatic::CarDataEquip()->Level;
    const auto design = DataManagerStatic::GetCarEquipInfo();
    if (level >= design->LevelMaxUpgrade()) return false;

    const auto price = design->GetPriceUpgradeToLevel(level, level + 1);
    const auto player = DataManagerStatic::PlayerData();
    return player->Cash >= price->Cash && player->Gold >= price->Gold;
}

/// Whether the player has a front bumper for the first car that is on no car.
bool CheckAccessory() {
    const auto firstCar = ConfigData::GetCarAccountNewInfo();
    if (!firstCar) return false;

    const auto owned = DataManagerStatic::GetAccessoryDataOwnedByCar(firstCar->Id);
    return owned.GetOrDefault(AccessoryType::FrontBumper).Any([](const auto& part) {
        return part->carDataEquipId.Str().empty();
    });
}

/// The races of the last map that the player has come to; none without any.
List<Shared<MatchProcessData>> LastRaces() {
    const auto maps = DataManagerStatic::CampaignProcess();
    return maps.IsEmpty() ? nullptr : maps.Last()->MatchProcessData;
}

/// The map and stage of the first one that gives a chest, or else of the very last.
std::pair<int, int> FirstChestStage() {
    std::pair<int, int> place;
    const auto maps = ConfigData::GetAllCampaignConfig();
    for (int map = 0; map < maps.Count(); ++map) {
        const auto& stages = maps[map]->RaceConfig->RaceLevels;
        for (int stage = 0; stage < stages.Count(); ++stage) {
            place = {map, stage};
            const auto isChest = [](const auto& reward) { return reward->RewardType == RewardType::Chest; };
            if (stages[stage]->Rewards.Any(isChest)) return place;
        }
    }
    return place;
}

/// Null when the tutorial is due.
const char* ReasonAgainst() {
    if (IsCompleteGarageTutorial() || !LockTab::IsUnlocked(LockTab::Tab::Garage)) return "";
    if (DataManagerStatic::CarDataEquip()->Id != ConfigData::GetCarDefaultId()) return "CheckCarSelect false!!!";
    if (!CheckCarUpdateRequire()) return "CheckCarUpdateRequire false!!!";

    const bool hasBegun = DataManagerStatic::PlayerData()->TutorialGarageCompletes.Contains(1);
    return CheckAccessory() || hasBegun ? nullptr : "CheckAccessory false";
}

bool IsGarageTutorialDue() {
    const char* const reason = ReasonAgainst();
    if (reason && *reason) Log::Warning("Ignore Tut Garage because {}", reason);
    GameCache::Current().IsNotLoadingTutGara = reason != nullptr;
    return !reason;
}

}  // namespace

DESCRIBE(CheckGarageTutorial);

void CheckGarageTutorial::WhenCreated() {
    UIMainMenuEvent::WhenCreated();
    EventManager::OnCompleteGarageTutorialDone += Bind(this, &CheckGarageTutorial::OnSkipGarageTutorialDone);
    EventManager::CallGarageTutorial += Bind(this, &CheckGarageTutorial::RunTutorial);
}

void CheckGarageTutorial::WhenDestroyed() {
    UIMainMenuEvent::WhenDestroyed();
    EventManager::OnCompleteGarageTutorialDone -= Bind(this, &CheckGarageTutorial::OnSkipGarageTutorialDone);
    EventManager::CallGarageTutorial -= Bind(this, &CheckGarageTutorial::RunTutorial);
}

Task<bool> CheckGarageTutorial::CheckRequire() {
    co_return IsGarageTutorialDue();
}

bool CheckGarageTutorial::CheckMapTut2() {
    const auto races = LastRaces();
    const auto rule = LockTab::RuleOf(LockTab::Tab::Garage);
    if (races.IsEmpty() || !rule) return false;
    return rule->Stage == 0 || (races.Count() == rule->Stage && ConfigData::IsStageWon(races.Last()));
}

bool CheckGarageTutorial::CheckMapTut() {
    const auto races = LastRaces();
    if (races.IsEmpty()) return false;
    const auto [map, stage] = FirstChestStage();
    return DataManagerStatic::CampaignProcess().Count() == map + 1 && races.Count() == stage + 1 &&
           ConfigData::IsStageWon(races.Last());
}

void CheckGarageTutorial::Invoke() {
    const auto tutorials = TutorialManager::Instance();
    if (tutorials && tutorials->GetTutorial(TutorialType::GarageTutorial)) return EventManager::OnPlayGarageTutorial();
    EventManager::EndGarageTutorial.Raise();  // Without it there is nothing to wait for.
    End();
}

void CheckGarageTutorial::RunTutorial() {
    const auto rule = LockTab::RuleOf(LockTab::Tab::Garage);
    if (rule && rule->UnlockMethod == UnlockMethod::Level && IsGarageTutorialDue()) return Invoke();
    EventManager::EndGarageTutorial.Raise();
}

}  // namespace menu
