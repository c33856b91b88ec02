#include "race/session/modes/rocket_mode_manager.h"

#include "common/events/channels.h"
#include "common/time/delays.h"
#include "data/config/race_tuning_queries.h"
#include "data/records/race/race_level.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/scene/transform.h"
#include "race/items/weapons/rocket_mode_event.h"
#include "race/session/game_play_manager.h"
#include "race/session/race_level_utilities.h"
#include "race/track/race_track.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/attachments/status_effects.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(RocketModeManager, FIELD(_raceTimer), FIELD(_targetHits), FIELD(_score), FIELD(_respawnAttachment),
         FIELD(_wreckAttachment), FIELD(_respawnDelay), METHOD(Init), METHOD(OnStartRace), METHOD(Watch),
         METHOD(SpawnBots));

namespace {

constexpr int MostCars = 6;  ///< As many as in other races. More would find no place to park after the finish.

DirectionalPoint PointOfPathAt(Vector3 position) {
    const auto track = RaceTrack::Instance();
    if (!track || !track->Path()) return {};
    return track->Path()->GetRawDirectionPoint(track->Path()->CalculateClosestPointOnPathData(position));
}

}  // namespace

void RocketModeManager::Init() {
    SetEnabled(GameStatic::Mode() == ModePlay::Rocket);
    if (!IsEnabled()) return;

    _botList = GamePlayManager::Instance()->Cars;
    _raceLevel = RaceLevelUtilities::CurrentRaceLevel();
    _targetHits->SetValue(0);
    _score->SetValue(0);
}

void RocketModeManager::OnStartRace() {
    if (IsEnabled()) _gameState = GameState::Playing;
}

void RocketModeManager::Watch(Weak<BaseCarController> car) {
    car->OnStateChange += Bind(this, [this, car] {
        if (!car->IsDestroyedByRocket()) return;

        _wreckAttachment->AttachInstance(car);
        // One top-up serves all the wrecks of a blast.
        if (!_topUp) _topUp = Helper::Delay(this, _respawnDelay, Bind(this, &RocketModeManager::SpawnBots));
    });
}

void RocketModeManager::SpawnBots() {
    constexpr int FewCars = 3;
    constexpr int ThirdStar = 2;
    const int destroyed = _botList.Count([](Weak<BaseCarController> car) { return car->IsDestroyedByRocket(); });
    if (_botList.Count() - destroyed > FewCars) return;

    const bool hasThirdStar = _score->Value() > _raceLevel->StarScoreMilestones[ThirdStar];
    SpawnBot(hasThirdStar ? ConfigData::BotAmountWhen3Star(_raceLevel) : destroyed);
}

Task<> RocketModeManager::SpawnBot(int number) {
    const auto isWreck = [](const auto& each) { return each->IsDestroyedByRocket(); };
    for (int index = 0; index < number && IsAlive(); ++index) {
        auto car = _botList.HasIndex(index) ? _botList[index] : nullptr;
        if (!car || !isWreck(car)) {
            if (_botList.Count() < MostCars)
                car = co_await GamePlayManager::Instance()->ClonePlayerCar(PositionOnPath());
            else
                car = _botList.Find(isWreck);
        }
        if (car) ActivateCar(car);
    }
}

void RocketModeManager::ActivateCar(Weak<BaseCarController> car) {
    constexpr float Room = 6;  // Several may come back at once, one behind the other.
    if (const auto wreck = car->FindAttachment<BrokenAttachment>()) wreck->Detach();

    auto place = PositionOnPath();
    const auto isInTheWay = [&](const auto& other) {
        return other != car && Distance(other->GetTransform()->Position(), place.Position) < Room;
    };
    // Each of the others takes up two places at most.
    for (int tries = 0; tries < 2 * MostCars && _botList.Any(isInTheWay); ++tries)
        place = PointOfPathAt(place.Position - Room * place.Tangent);

    car->GetObject()->SetActive(true);
    car->GetTransform()->SetPositionAndRotation(place.Position, place.Rotation());
    // Otherwise a wreck that has come to a stop would be held in place for some frames more.
    car->Machine->ForwardSpeed = Player::CurrentCar()->ForwardSpeed();
    car->Rb()->SetConstraints(BodyConstraints::None);
    car->Rb()->SetVelocity(place.Tangent * car->ForwardSpeed());
    car->Respawn_RocketMode();
    car->ActionTracker->SetRaceTime(Player::CurrentCar()->ActionTracker->CurentRaceTime());
    _respawnAttachment->AttachInstance(car);
}

DirectionalPoint RocketModeManager::PositionOnPath() {
    constexpr float Behind = 10;
    constexpr float Aside = 4.5f;
    const auto player = Player::CurrentCar()->GetTransform();
    return PointOfPathAt(player->Position() - Behind * player->Forward() +
                         Random::Range(-Aside, Aside) * player->Right());
}

void RocketModeManager::OnRocketHit(int itemId) {
    // A rocket may still be on its way when the clock has ended the race.
    if (GameStatic::Mode() != ModePlay::Rocket || _gameState == GameState::Finished) return;

    _targetHits->SetValue(_targetHits->Value() + 1);
    RocketModeEvent::RocketBonusTime(_targetHits->Value());
    _raceTimer->SetValue(_raceTimer->Value() + ConfigData::GetTimeBonus_RocketMode(_raceLevel, itemId));
    _score->SetValue(_score->Value() + ConfigData::GetItemScore_RocketMode(_raceLevel, itemId));
}

void RocketModeManager::FinishRace() {
    constexpr float SecondsToResults = 4;
    if (std::exchange(_gameState, GameState::Finished) == GameState::Finished) return;

    // The finish line hears of this, and announces the end of the race.
    Player::CurrentCar()->StopRacing();
    Helper::Delay(this, SecondsToResults, [] { ChannelCenter::Invoke(Channels::ShowFinalResultLayer); });
}

void RocketModeManager::WhenEnabled() {
    RocketModeEvent::Current().OnPlayerRocketHit_RocketMode += Bind(this, &RocketModeManager::OnRocketHit);
}

void RocketModeManager::EachFrame() {
    if (_gameState != GameState::Playing) return;

    _raceTimer->Value() <= 0 ? FinishRace() : FetchStragglers();
}

void RocketModeManager::FetchStragglers() {
    constexpr float OutOfReach = 120;
    const float player = Player::CurrentCar()->CurrentDistance();
    for (const auto& car : _botList) {
        if (car->CurrentState == RacerState::Race && player - car->CurrentDistance() > OutOfReach) ActivateCar(car);
    }
}

void RocketModeManager::WhenDisabled() {
    RocketModeEvent::Current().OnPlayerRocketHit_RocketMode -= Bind(this, &RocketModeManager::OnRocketHit);
}

}  // namespace race
