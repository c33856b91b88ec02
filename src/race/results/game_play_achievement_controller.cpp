#include "race/results/game_play_achievement_controller.h"

#include "data/config/profile_queries.h"
#include "data/records/matchmaking/participant.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/tasks/wait.h"
#include "net/store/player.h"
#include "race/results/race_kind.h"
#include "race/session/race_manager.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(GamePlayAchievementController, METHOD(Init));

namespace {

void GivePlayersProfile(PersonalResult& result) {
    result.AvatarId = DataManagerStatic::AvatarId();
    result.BorderId = DataManagerStatic::FrameBorderID();
    result.RegionId = DataManagerStatic::PlayerRegionId();
}

void GiveMadeUpProfile(PersonalResult& result) {
    result.AvatarId = Random::Range(1, ConfigData::GetAvatars().Count());
    result.BorderId = Random::Range(1, ConfigData::GetBorders().Count());
    result.RegionId = Random::Range(1, ConfigData::GetRegions().Count());
}

void GiveMembersProfile(PersonalResult& result, const NetProfileData& profile) {
    result.Name = profile.Name;
    result.AvatarId = profile.AvatarId;
    result.BorderId = profile.BorderId;
    result.RegionId = profile.RegionId;
    result.RankId = profile.RankId;
}

}  // namespace

Task<List<Shared<PersonalResult>>> GamePlayAchievementController::GetAllParticipantResults() {
    co_await EndOfFrame(DestructionToken());
    const auto stats = GenerateParticipantsFinalStats();

    auto results = List<Shared<PersonalResult>>::New();
    for (const auto& car : _cars) {
        // The targets that the rocket mode brings in later are not on the leaderboard.
        if (!stats.ContainsKey(car)) continue;

        const auto result = BeginResult(car, stats[car]);
        (car->IsPlayerCar ? GivePlayersProfile : GiveMadeUpProfile)(*result);
        // Where cars are knocked out, how long each has lasted.
        const bool isKnockOut = RaceKind::IsElimination() || GameStatic::Mode() == ModePlay::Rocket;
        if (isKnockOut) result->Time = stats[car].CurrentTime;
        results.Add(result);
    }
    if (!results.Any(&PersonalResult::IsPlayer)) NotFoundPlayerExceptionHandler(results);
    co_return results;
}

Task<List<Shared<PersonalResult>>> GamePlayAchievementController::GetAllParticipantResultsPvP() {
    co_await EndOfFrame(DestructionToken());
    const auto stats = GenerateParticipantsFinalStats();

    auto results = List<Shared<PersonalResult>>::New();
    std::string summary = "GamePlayAchievementController log debug";
    for (int index = 0; index < _cars.Count(); ++index) {
        const auto result = BeginResult(_cars[index], stats[_cars[index]]);
        GiveMembersProfile(*result, *GameStatic::Race().LobbyMembers[index]->Data->ProfileData);
        results.Add(result);
        summary += fmt::format("\nName: {}\nplaces: {}\nTime: {}\n----------------------------------",
                               result->Name.Str(), result->FinishPosition, result->Time);
    }
    Log::Write(LogLevel::Info, summary);
    co_return results;
}

RaceRecord::Entries GamePlayAchievementController::GenerateParticipantsFinalStats() {
    const auto stats = RaceManager::Instance()->Record->AllCars();
    for (const auto& [car, each] : stats) car->ActionTracker->AddPlaceAchievement(each.FinalPosition);
    return stats;
}

Shared<PersonalResult> GamePlayAchievementController::BeginResult(CarHandle car,
                                                                  const ParticipantAftermathStats& stats) {
    return New<PersonalResult>({.Name = car->Name(),
                                .Time = stats.FinishTime,
                                .FinishPosition = stats.FinalPosition,
                                .IsPlayer = car->IsPlayerCar,
                                .Qualified = stats.Qualified,
                                .AchivementResults = car->ActionTracker->AchivementResultsClone(),
                                .UseItemSuccessCount = car->ActionTracker->UseItemSuccessCount,
                                .ResultStats = stats});
}

void GamePlayAchievementController::NotFoundPlayerExceptionHandler(List<Shared<PersonalResult>> results) {
    Log::Warning("Có bất thường trong danh sách xe, không có player!");
    const auto namesake =
        results.Find([](const auto& result) { return result->Name == DataManagerStatic::NickName(); });
    if (!namesake) return;

    GivePlayersProfile(*namesake);
    namesake->IsPlayer = true;
    namesake->Qualified = false;
    namesake->ResultStats = {};
    results.Remove(namesake);
    results.Add(namesake);
}

}  // namespace race
