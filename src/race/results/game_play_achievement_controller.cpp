#include "race/results/game_play_achievement_controller.h"

#include "data/config/profile_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/matchmaking/participant.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/tasks/wait.h"
#include "net/store/player.h"
#include "race/results/race_kind.h"
#include "race/session/leader_board_controller.h"
#include "race/session/race_level_utilities.h"
#include "race/session/race_manager.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(GamePlayAchievementController, METHOD(Init));

namespace {

/// Lets the finish reach every car's tracker.
constexpr int FramesBeforeResults = 5;

/// When a car that is still on its way will be home, at its pace so far.
float ExpectedFinishTime(const BaseCarController& car) {
    constexpr float SlowestPace = 20;
    const float time = car.ActionTracker->CurentRaceTime();
    const float pace = time > 0 ? car.CurrentDistance() / time : 0;
    const float way = car.Path()->Length() * static_cast<float>(GameStatic::LapCount());
    return time + (way - car.CurrentDistance()) / std::max(SlowestPace, pace);
}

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
    co_await WaitFrames(FramesBeforeResults, DestructionToken());
    const auto stats = GenerateParticipantsFinalStats();
    AddAchievementPlace(stats);

    auto results = List<Shared<PersonalResult>>::New();
    for (const auto& car : _cars) {
        // The targets that the rocket mode brings in later are not on the leaderboard.
        if (!stats.ContainsKey(car)) continue;

        const auto result = BeginResult(car);
        (car->IsPlayerCar ? GivePlayersProfile : GiveMadeUpProfile)(*result);
        result->Qualified = GetQualifiedByVehicle(car);
        result->ResultStats = stats[car];
        // Where cars are knocked out, how long each has lasted.
        const bool isKnockOut = RaceKind::IsElimination() || GameStatic::Mode() == ModePlay::Rocket;
        result->Time = isKnockOut ? stats[car].CurrentTime : stats[car].FinishTime;
        results.Add(result);
    }
    if (!results.Any(&PersonalResult::IsPlayer)) NotFoundPlayerExceptionHandler(results);
    co_return results;
}

Task<List<Shared<PersonalResult>>> GamePlayAchievementController::GetAllParticipantResultsPvP() {
    co_await WaitFrames(FramesBeforeResults, DestructionToken());
    const auto finishTime = [](CarHandle car) { return car->ActionTracker->FinishRaceTime.Value(); };
    AwardPlaces(_cars.OrderBy(finishTime));

    auto results = List<Shared<PersonalResult>>::New();
    std::string summary = "GamePlayAchievementController log debug";
    for (int index = 0; index < _cars.Count(); ++index) {
        const auto result = BeginResult(_cars[index]);
        GiveMembersProfile(*result, *GameStatic::Race().LobbyMembers[index]->Data->ProfileData);
        result->Qualified = result->FinishPosition <= PodiumPlaces;
        result->Time = finishTime(_cars[index]);
        results.Add(result);
        summary += fmt::format("\nName: {}\nplaces: {}\nTime: {}\n----------------------------------",
                               result->Name.Str(), result->FinishPosition, result->Time);
    }
    Log::Write(LogLevel::Info, summary);
    co_return results;
}

GamePlayAchievementController::FinalStats GamePlayAchievementController::GenerateParticipantsFinalStats() {
    const int winningPositions = RaceLevelUtilities::GetWinningPositionsRequirement(GameStatic::Mode());
    FinalStats all;
    float previousTime = 0;
    for (const auto& car : RaceManager::Instance()->LeaderBoard->CarLeaderBoard()) {
        const auto tracker = car->ActionTracker;
        const int position = all.Count() + 1;
        previousTime =
            tracker->RaceEnded ? tracker->FinishRaceTime.Value() : std::max(previousTime, ExpectedFinishTime(*car));
        all.Add(car, {.FinalPosition = position,
                      .FinishTime = previousTime,
                      .CurrentTime = tracker->CurentRaceTime(),
                      .CheckPointIndexsPassed = tracker->CheckPointIndexReached,
                      .Eliminated = RaceKind::IsElimination() && car->FinishedRace() && position > winningPositions,
                      .FinishedCurrentRace = car->FinishedRace()});
    }
    return all;
}

void GamePlayAchievementController::AddAchievementPlace(const FinalStats& stats) {
    const int behindAllOthers = stats.Count();
    AwardPlaces(stats.Keys().OrderBy([&](CarHandle car) {
        switch (GameStatic::Mode()) {
            case ModePlay::CheckPoint: return static_cast<float>(stats[car].FinalPosition);
            case ModePlay::Rocket:
                return static_cast<float>(stats[car].FinalPosition +
                                          (car->IsDestroyedByRocket() ? behindAllOthers : 0));
            case ModePlay::Elimination: return -stats[car].CurrentTime;
            default: return stats[car].FinishTime;
        }
    }));
}

void GamePlayAchievementController::AwardPlaces(const List<CarHandle>& bestFirst) {
    _places.Clear();
    for (const auto& car : bestFirst) {
        const int place = _places.Count() + 1;
        car->ActionTracker->AddPlaceAchievement(place);
        _places.Add(car, place);
    }
}

bool GamePlayAchievementController::GetQualifiedByVehicle(CarHandle car) const {
    const auto mode = GameStatic::Mode();
    const bool hasWinningPlace = _places.GetOrDefault(car) <= RaceLevelUtilities::GetWinningPositionsRequirement(mode);
    switch (mode) {
        case ModePlay::Rocket:
        case ModePlay::CheckPoint:
        case ModePlay::TimeTrial: return RaceManager::Instance()->IsQualified(car);
        case ModePlay::Elimination: return hasWinningPlace && car->CurrentState != RacerState::Eliminated;
        default: return hasWinningPlace;
    }
}

Shared<PersonalResult> GamePlayAchievementController::BeginResult(CarHandle car) const {
    return New<PersonalResult>({.Name = car->Name(),
                                .FinishPosition = _places.GetOrDefault(car, 1),
                                .IsPlayer = car->IsPlayerCar,
                                .AchivementResults = car->ActionTracker->AchivementResultsClone(),
                                .UseItemSuccessCount = car->ActionTracker->UseItemSuccessCount});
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
