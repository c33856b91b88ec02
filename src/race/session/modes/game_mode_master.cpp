/*
 * Sets up the mode's timer and rounds from the current level and, once the StartRace channel has
 * fired, advances them each frame until raceEnded. Elimination knocks out the last cars each time
 * a round's timer runs out. The checkpoint mode gains time from gates and bonus items, and ends
 * when the gates are done or the time is up. Rocket mode just counts down here. The cars come from
 * the race manager's leader board, and the final result is announced through a channel.
 */
#include "race/session/modes/game_mode_master.h"

#include "common/events/channels.h"
#include "common/time/delays.h"
#include "data/records/race/mode_configs.h"
#include "data/records/race/race_level.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/session/game_manager_blackboard.h"
#include "race/session/race_level_utilities.h"
#include "race/session/race_manager.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(GameModeMaster, FIELD(raceManager), FIELD(_timer), FIELD(_clock), FIELD(_carAliveLeft), FIELD(_currentRound),
         FIELD(_numberOfRounds), FIELD(_winningPositions), FIELD(stopCarAttackments));

namespace {

constexpr int UnconfiguredRoundSeconds = 30;
constexpr float SecondsAfterLastRound = 2;
constexpr float SecondsToPlayerElimination = 4;
constexpr float SecondsAfterTimeOut = 3;

int CarsPerRound() {
    // Kept at 1 or more because SetUpElimination divides by it, and because a round of 0 would
    // eliminate nobody.
    return std::max(1, RaceLevelUtilities::GetNumberOfCarsEliminatedPerRound(ModePlay::Elimination));
}

}  // namespace

int GameModeMaster::GetStartRoundTimerForEliminationMode() const {
    // GetRoundTimerForEliminationMode dereferences the configuration, so a level without one has
    // to be caught here.
    return eliminationRoundConfig ? GetRoundTimerForEliminationMode(_carAliveLeft->Value()) : UnconfiguredRoundSeconds;
}

int GameModeMaster::GetRoundTimerForEliminationMode(int numberOfCarLeft) const {
    // A round applies when its trigger equals the number of cars left exactly. For any other
    // number the default timer is used.
    const auto round = eliminationRoundConfig->EliminationRounds.Find(
        [&](const auto& each) { return each->CarsLeftTrigger == numberOfCarLeft; });
    return round ? round->EliminateTimer : eliminationRoundConfig->DefaultEliminateTimer;
}

void GameModeMaster::StopAllCars() {
    for (const auto& car : raceManager->LeaderBoard->CarLeaderBoard()) stopCarAttackments->AttachInstance(car);
}

void GameModeMaster::EliminatedLastPlayers() {
    const auto board = raceManager->LeaderBoard;
    const auto isRacing = [](Weak<BaseCarController> car) {
        return car->CurrentState == RacerState::Race && !car->ActionTracker->IsKnockedOut;
    };
    // With 2 cars per round, 4 alive and 3 winning places, min(2, 4 - 3) takes out 1 car. When no
    // more cars are alive than may win, the loop does not run.
    for (int count = std::min(CarsPerRound(), _carAliveLeft->Value() - _winningPositions->Value()); count > 0;
         --count) {
        // Searched afresh each time: the car just knocked out no longer qualifies, so the next
        // search finds the one ahead of it. Cars that have already finished are passed over.
        const auto car = board->CarLeaderBoard().FindLast(isRacing);
        if (!car) return;

        board->EliminateACar(car);
        stopCarAttackments->AttachInstance(car);
        if (car->IsPlayerCar) {
            // The player's car is halted at once by the attachment, but the result waits four
            // seconds. Until then raceEnded is not set by this, and the rounds go on.
            Helper::Delay(this, SecondsToPlayerElimination, Bind(this, &GameModeMaster::EliminatePlayer));
        } else {
            car->Eliminated();
        }
        _carAliveLeft->SetValue(_carAliveLeft->Value() - 1);
    }
}

void GameModeMaster::ForceStopPlayer() {
    raceManager->LeaderBoard->OnACarRunOutOfTime(Player::CurrentCar());
    stopCarAttackments->AttachInstance(Player::CurrentCar());
    // The time-out is announced and the player halted at once, while the other cars race on for
    // three seconds before they are stopped and the result appears.
    Helper::Delay(this, SecondsAfterTimeOut, [this] {
        raceManager->LeaderBoard->FinishTheRace();
        ChannelCenter::Invoke(Channels::ShowFinalResultLayer);
    });
}

void GameModeMaster::WhenCreated() {
    _cachedModePlay = GameStatic::Mode();
    _clock->SetValue(0);
    _timer->SetValue(0);
    // Without a level the StartRace listener is not added, so _hasStarted stays false and
    // EachFrame does nothing.
    if (const auto level = RaceLevelUtilities::CurrentRaceLevel()) SetUpGameMode(*level);
    GameManagerBlackboard::SetGameMaster(this);
}

void GameModeMaster::EachFrame() {
    if (!_hasStarted || raceEnded) return;

    if (_cachedModePlay == ModePlay::Rocket) CountDown();
    if (_cachedModePlay == ModePlay::Elimination) TickElimination();
    if (_cachedModePlay == ModePlay::CheckPoint) TickCheckPoint();
}

void GameModeMaster::SetUpGameMode(const RaceLevel& level) {
    // The level lists the opponents, and the 1 is the player.
    _carAliveLeft->SetValue(level.Enemies.Count() + 1);
    ChannelCenter::AddListener(Channels::StartRace, Bind(this, &GameModeMaster::OnRaceStart));

    switch (_cachedModePlay) {
        case ModePlay::Elimination: return SetUpElimination(level);
        case ModePlay::CheckPoint: return SetUpCheckPoint(level);
        case ModePlay::Rocket:
        case ModePlay::TimeTrial: return _timer->SetValue(static_cast<float>(level.FinishTimeRequired));
        default: return;
    }
}

void GameModeMaster::SetUpElimination(const RaceLevel& level) {
    eliminationRoundConfig = level.EliminationRoundConfig;
    _winningPositions->SetValue(RaceLevelUtilities::GetWinningPositionsRequirement(ModePlay::Elimination));
    const int losers = _carAliveLeft->Value() - _winningPositions->Value();
    // Division rounded up: 8 cars with 1 winning place leave 7 losers, and at 2 per round (7 + 2 -
    // 1) / 2 gives 4 rounds, the last of which takes out 1 car.
    _numberOfRounds->SetValue((losers + CarsPerRound() - 1) / CarsPerRound());
    _currentRound->SetValue(1);
    // Depends on the configuration and the number of cars alive, so both have to be set before
    // this.
    _timer->SetValue(static_cast<float>(GetStartRoundTimerForEliminationMode()));
}

void GameModeMaster::SetUpCheckPoint(const RaceLevel& level) {
    _currentRound->SetValue(0);
    _numberOfRounds->SetValue(level.CheckPointLapConfig->NumberOfCheckPoints);
    _timer->SetValue(static_cast<float>(level.CheckPointLapConfig->DefaultTimer));

    ChannelCenter::AddListener(Channels::OnPlayerPassesTimeGate, Bind(this, &GameModeMaster::OnPlayerPassesCheckpoint));
    ChannelCenter::AddListener(Channels::OnPlayerCollectBonusTimeItem,
                               Bind(this, &GameModeMaster::OnPlayergetTimeBonusItem));
}

void GameModeMaster::CountDown() {
    _timer->SetValue(std::max(0.0f, _timer->Value() - Time::Delta()));
}

// The timer runs out in two situations. During the rounds it closes the current one; after the
// last round EndRound sets it to two seconds, and when those are over the race ends. With 4
// rounds, that is when _currentRound has reached 5.
void GameModeMaster::TickElimination() {
    CountDown();
    if (_timer->Value() > 0) return;
    if (!EliminationModeEnded()) return EndRound();

    raceEnded = true;
    StopAllCars();
    raceManager->LeaderBoard->ForceStopTheRace();
}

void GameModeMaster::EndRound() {
    // Has to come first, since the next round's timer is chosen by the number of cars left.
    EliminatedLastPlayers();
    _currentRound->SetValue(_currentRound->Value() + 1);
    if (EliminationModeEnded()) {
        raceManager->LeaderBoard->SetCarsFinisedState();
        _timer->SetValue(SecondsAfterLastRound);
    } else {
        _timer->SetValue(static_cast<float>(GetStartRoundTimerForEliminationMode()));
        ChannelCenter::Invoke(Channels::OnChangeRound);
    }
}

void GameModeMaster::EliminatePlayer() {
    // Stops the rounds for good, since EachFrame returns early from now on.
    raceEnded = true;
    Player::CurrentCar()->Eliminated();
    Player::CurrentCar()->StopRacing();
    ChannelCenter::Invoke(Channels::ShowFinalResultLayer);
}

void GameModeMaster::TickCheckPoint() {
    // Tested before the timer, so a player who has passed the last gate completes the race even if
    // the time is at 0 in that frame.
    if (_currentRound->Value() >= _numberOfRounds->Value()) {
        raceEnded = true;
        StopAllCars();
        raceManager->LeaderBoard->FinishTheRace();
    } else if (_timer->Value() <= 0) {
        raceEnded = true;
        ForceStopPlayer();
    } else {
        CountDown();
    }
}

void GameModeMaster::OnPlayerPassesCheckpoint() {
    if (raceEnded) return;

    // The bonus is looked up before the count goes up, so the first gate uses index 0.
    _timer->SetValue(_timer->Value() +
                     static_cast<float>(RaceLevelUtilities::GetGateBonusTime(_currentRound->Value())));
    _currentRound->SetValue(_currentRound->Value() + 1);
    ++CurrentCheckPointIndex;
}

void GameModeMaster::OnPlayergetTimeBonusItem() {
    if (!raceEnded) _timer->SetValue(_timer->Value() + static_cast<float>(RaceLevelUtilities::GetTimeBonusTime()));
}

}  // namespace race
