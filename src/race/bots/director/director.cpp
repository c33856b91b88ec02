/*
 * Runs the bots of one race. When loading completes, `Init` hands out the brains, sets up the
 * phases and starts the pacing; the start signal then settles how well each bot gets away. Each
 * frame checks for an idle player and, under the phased method, reads the player's progress to see
 * whether the phase changes, while every fifteenth frame refreshes the ranking and the bots'
 * targets. `_softedRankingVehicle` is the shared ranking that this pass reloads first and its
 * other steps read.
 */
#include "race/bots/director/director.h"

#include "common/collections/random_picks.h"
#include "common/events/channels.h"
#include "common/math/math_kit.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/platform/input.h"
#include "race/blackboard/game_world.h"
#include "race/bots/behaviours/driving_behaviours.h"
#include "race/bots/behaviours/pacing.h"
#include "race/bots/director/competitors_buff.h"
#include "race/bots/director/player_treatment.h"
#include "race/bots/settings/director_data.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(Director, FIELD(CompetitorsBuffManager), FIELD(PlayerItemInteractedControl),
         FIELD(BotsSpecialBehaviourHandler), FIELD(_data), FIELD(_removeSpeedAdjustor), FIELD(_revResponse),
         FIELD(_afkTimeThreshold));

// The order matters: the brains must exist before the phase is announced to them, and `PaceBots`
// reads the profile that `InitializeBotBehaviour` creates when the data has none. `initialized`
// comes last and holds back the ranking passes until then.
void Director::Init() {
    Bots = List<Weak<UtilityCarAI>>::New();
    _vehicles = GameWorldBlackboard::GetVehicleList();
    _softedRankingVehicle = _vehicles.Copy();
    for (int index = 0; index < _vehicles.Count(); ++index) GiveBrain(index);
    InitializeBotBehaviour();
    PaceBots(!_afk);
    initialized = true;
}

void Director::HandleRev() {
    const auto player = Player::CurrentCar();
    if (!player) return;

    const bool isOnline = GameStatic::Network() == GameMode::PvP;
    float position = 0;
    for (const auto& resolver : Helper::Shuffle(_revResolvers)) {
        // `position` grows even for a car that is then skipped. Over the first six steps the
        // offset runs -60, -42, -24, -6, 12, 30, and the shuffle decides who gets which.
        const float amount = player->NitroTankAmount() + MathKit::Remap(position++, 0, 5, -60, 30);
        const auto car = resolver->Brain->Target();
        if (!car) continue;
        if (isOnline && car->IsPvPBot) car->OnHeraldApplyRev.Raise(amount);
        if (!isOnline && car != player) resolver->Resolve(amount);
    }
}

void Director::HandleRev(RevState revState) {
    // A result without a row gets zero weights, and the total of 0 then ends the call before the
    // division.
    const auto row = static_cast<std::size_t>(revState);
    const Vector3 weights = row < _revResponse.size() ? _revResponse[row] : Vector3();
    const float total = weights.x + weights.y + weights.z;
    if (total <= 0) return;

    const auto share = [&](float weight) {
        // Rounded down, so with weights of 0 or more the shares cannot exceed the number of
        // resolvers. Weights 1, 2, 1 over 7 resolvers give 1 perfect and 1 over, and the other 5
        // keep the result they have.
        return Math::FloorToInt(weight / total * static_cast<float>(_revResolvers.size()));
    };
    int perfect = share(weights.x);
    int over = share(weights.z);
    for (const auto& resolver : Helper::Shuffle(_revResolvers)) {
        if (perfect-- > 0) {
            resolver->ResolvePerfect();
        } else if (over-- > 0) {
            resolver->ResolveOver();
        }
    }
}

void Director::SetAfk(bool afk) {
    _afk = afk;
    for (const auto& bot : Bots) {
        const auto adjustor = bot && bot->Target() ? bot->Find<SpeedAdjustor>() : nullptr;
        if (adjustor) afk ? bot->RemoveSubBehaviour(adjustor) : bot->AddSubBehaviour(adjustor);
    }
    // Before `Init` the profile may not exist yet; `Init` applies `_afk` itself.
    if (initialized) PaceBots(!afk);
}

Weak<BotBehaviourProfile> Director::ThisLevelBehaviourProfile() const {
    return _data->BotBehaviourProfile;
}

bool Director::IsCOBBehaviour() const {
    const auto method = _data->BotStatsAndBehaviourMethod;
    return method && method->BotsBehaviourMethod == BotBehaviourMethods::ChaosOrderBreakthrough;
}

void Director::WhenEnabled() {
    Log::Info("[GamePlay] BrainSet<{}>  Desired DistanceSet<{}>", _data->BrainSet->Name(),
              _data->DesiredDistanceSet->Name());
    // `SetupBrain` only appends, so resolvers from an earlier race must go before `Init` runs
    // again.
    _revResolvers.clear();
    initialized = false;
    ChannelCenter::AddListener(Channels::CompleteLoading, Bind(this, &Director::Init));
    ChannelCenter::AddListener(Channels::StartRace, Bind(this, &Director::OnStartRace));
}

void Director::EachFrame() {
    constexpr int FramesPerRanking = 15;
    // Idle time counts even before loading is done and under the method without phases, so this
    // stands ahead of the check. That check also covers the steps below it, which use the player's
    // car without testing it.
    WatchForIdlePlayer();
    if (!initialized || !IsCOBBehaviour() || !Player::CurrentCar()) return;

    if (++frameCounter >= FramesPerRanking) {
        frameCounter = 0;
        RunRankingPass();
    }
    CheckChangesBehaviourBotAI();
}

void Director::WhenDisabled() {
    ChannelCenter::RemoveListener(Channels::CompleteLoading, Bind(this, &Director::Init));
    ChannelCenter::RemoveListener(Channels::StartRace, Bind(this, &Director::OnStartRace));
}

void Director::GiveBrain(int vehicleIndex) {
    const auto brainTemplate = _data->BrainSet->Value().at(vehicleIndex);
    // A car without a template gets no bot, so indexes into `Bots` and `_vehicles` need not match.
    if (!brainTemplate) return;

    const auto brain = brainTemplate->GetInstance<UtilityCarAI>();
    SetupBrain(*brain, vehicleIndex);
    brain->Attach(_vehicles[vehicleIndex]);
    brain->BotStatsAndBehaviourMethod = _data->BotStatsAndBehaviourMethod;
    Bots.Add(brain);
}

void Director::SetupBrain(UtilityCarAI& brain, int vehicleIndex) {
    if (const auto adjustor = brain.Find<SpeedAdjustor>(); adjustor && _removeSpeedAdjustor) {
        brain.RemoveSubBehaviourWithoutNotify(adjustor);
        Destroy(adjustor);
    } else if (adjustor) {
        adjustor->DesiredDistanceOverProgress = _data->DesiredDistanceSet->Value()[vehicleIndex];
    }
    if (const auto resolver = brain.Find<RevResolver>()) {
        resolver->Result = RevState::Normal;
        _revResolvers.push_back(resolver);
    }
}

void Director::InitializeBotBehaviour() {
    if (!_data->BotBehaviourProfile) _data->BotBehaviourProfile = Asset::Create<BotBehaviourProfile>();

    const auto& profile = *ThisLevelBehaviourProfile();
    BotBehaviourStatesConfig = {RaceBehaviourState::NONE, profile.ChaosState, profile.OrderState,
                                profile.BreakthroughState};
    _groups.Init(Bots, _vehicles, profile.MaxGroupSize, profile.MaxDistanceBetweenMember);
    TellBotsOfState();
    // The phases and `Bots` have to be set by now, because this reads both while it initializes.
    PlayerItemInteractedControl->Initialize();
    BotsSpecialBehaviourHandler->Initialize();
}

void Director::WatchForIdlePlayer() {
    _timer = Input::IsPointerHeld() ? 0 : _timer + Time::Delta();
    if (const bool afk = _timer > _afkTimeThreshold; afk != _afk) SetAfk(afk);
}

void Director::PaceBots(bool isPaced) {
    const auto pacer = ThisLevelBehaviourProfile()->Pacer;
    if (!pacer || GameStatic::Network() != GameMode::PvE) return;

    for (const auto& bot : Bots) {
        const auto car = bot ? bot->Target() : nullptr;
        if (!car) continue;

        const auto attached = car->FindAttachment<StatsManipulation>();
        // Looking for an attached one first lets this be called repeatedly without giving a car a
        // second.
        if (isPaced && !attached) pacer->AttachInstance(car);
        if (!isPaced && attached) attached->Detach();
    }
}

// The new ranking has to come first, as the ranks and the top two are read from it. The override
// comes last so that its choice of targets follows those of the phase handlers.
void Director::RunRankingPass() {
    ReloadRanking();
    BotsRankUpdate();
    BotsInOrderStateHandler();
    BotsInBreakthroughStateHandler();
    CheckSpecialBehaviourOverride();
}

void Director::BotsRankUpdate() {
    const int playerRank = _softedRankingVehicle.IndexOf(Player::CurrentCar()) + 1;
    for (const auto& bot : Bots) {
        bot->PlayerRank = playerRank;
        bot->MyRank = _softedRankingVehicle.IndexOf(bot->Target()) + 1;
    }
}

void Director::BotsInOrderStateHandler() {
    constexpr int PassesPerUpkeep = 4;
    // The counter rises in every phase, but `CheckChangesBehaviourBotAI` zeroes it on entering
    // ORDER, so the first upkeep after that comes on the fourth pass, 4 x 15 = 60 frames later.
    if (++groupValidateCounter < PassesPerUpkeep || !AIBotsInOrderState()) return;

    _groups.ManageExistedGroup();
    _groups.ValidateExistedGroup();
    _groups.GroupingCompetitors();
    groupValidateCounter = 0;
}

void Director::BotsInBreakthroughStateHandler() {
    constexpr int EarliestGiftPercent = 5;
    if (!AIBotsInBreakthroughState()) return;

    SetTargetsAtTop2Cars();
    if (GameStatic::Network() != GameMode::PvE) return;

    // Repeated on each pass, since places change. The gift below is given once, on the first pass
    // that finds the player at 5 percent or more.
    CompetitorsBuffManager->BuffAccelerationBottomPositions();
    if (!itemsBuffed && RaceLevelProgress >= EarliestGiftPercent) {
        itemsBuffed = true;
        CompetitorsBuffManager->GiveRandomItemToBottomPosition();
    }
}

void Director::SetTargetsAtTop2Cars() {
    // These are the first two that the race registered, whatever their places, so once is enough.
    if (_vehicles.Count() < 2 || std::exchange(_hasSpotTargets, true)) return;

    for (const auto& bot : Bots) {
        if (bot->Target() == _vehicles[0] || bot->Target() == _vehicles[1]) continue;

        bot->GroupStatus = BotGroupStatus::Solo;
        bot->SetTargetOpponents(_vehicles.Slice(0, 2));
        bot->OnChangeBehaviourState.Raise(RaceBehaviourState::BREAKTHROUGH);
    }
}

void Director::CheckSpecialBehaviourOverride() {
    const auto& special = *BotsSpecialBehaviourHandler;
    for (const auto& bot : Bots) {
        if (special.AggressiveAgainstPlayer) bot->SetTargetOpponentsTargetOnPlayer();
        // `first(2)` is undefined on a span with fewer than two elements, hence the count.
        if (special.AggressiveAgainstTop2 && _softedRankingVehicle.Count() > 1) {
            _groups.SetOwnTargets(bot, std::span(_softedRankingVehicle.Items()).first(2));
        }
        if (special.IgnorePlayer) bot->SetTargetOpponentsIgnorePlayer();
    }
}

void Director::CheckChangesBehaviourBotAI() {
    UpdatePlayerPathCompletedPercents();
    if (!BotBehaviourStatesConfig.CheckUpdateState(RaceLevelProgress)) return;

    const auto state = CurrentBehaviourState();
    // No ranking pass outside BREAKTHROUGH moves the buffs, so they have to come off here.
    if (state != RaceBehaviourState::BREAKTHROUGH) CompetitorsBuffManager->RemoveAllBuffes();
    if (state == RaceBehaviourState::ORDER) {
        frameCounter = groupValidateCounter = 0;
        _groups.GroupingCompetitors();
    } else {
        for (const auto& bot : Bots) _groups.SetTargetAllOpponentsForSoloBot(bot);
    }
    TellBotsOfState();
    // Raised after the bots know the state. The listeners work out the flags that the next ranking
    // pass applies.
    OnChangeBotBehaviourState.Raise(state);
}

void Director::UpdatePlayerPathCompletedPercents() {
    RaceLevelProgress = Player::CurrentCar()->ActionTracker->PlayerPathCompletedPercents();
}

void Director::TellBotsOfState() {
    for (const auto& bot : Bots) {
        bot->BehaviourConfig->UpdateState(CurrentBehaviourState());
        bot->OnChangeBehaviourState.Raise(CurrentBehaviourState());
    }
}

}  // namespace race
