/*
 * Jams other cars while a radar runs on its owner's car. Start takes the tuning and calls
 * RadarActive, which picks the targets, cuts their nitro and passes those not yet jammed to
 * HitOrReport. MultiplayerInteract is what puts a jam on a car, and it keeps the jam in a list.
 * The jam counts down on its own clock, apart from the radar's, and the list lets the radar take
 * its jams back when it ends or starts over.
 */
#include "race/items/gadgets/radar.h"

#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "race/audio/item_sounds.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/item_hits.h"
#include "race/items/item_tuning.h"
#include "race/vehicle/nitro/nitro_attachment.h"
#include "services/race/game_static.h"

namespace race {
namespace {

bool RunsRadar(Weak<BaseCarController> car) {
    return static_cast<bool>(car->FindAttachment<RadarDefendAttachment>());
}

}  // namespace

DESCRIBE(RadarConfig, FIELD(_timeUseSkill));
DESCRIBE(RadarSilentAttachment, FIELD(_effect).Optional(), FIELD(_radarBeam).Optional());
DESCRIBE(RadarDefendAttachment, FIELD(_radarSilentAttachment), FIELD(_config), FIELD(maxAffectedCars));

void RadarSilentAttachment::Begin() {
    constexpr float untunedSeconds = 3;
    // A jam with no master, with one that has finished, or on a car that runs a radar itself ends
    // here, before it shows or locks anything.
    if (!Master || Master->CurrentState == RacerState::Finish || RunsRadar(_target)) return Detach();

    const auto tuning = Master->Data().TryGetValue(BlackboardKeys::RadarAttributes);
    if (!tuning) Log::Error("{} is missing a RadarAbilityAttributes", _target->Name());
    // The attacker's time is scaled by the jammed car: 4 tuned seconds at a vulnerability of 0.5
    // and a damage scale of 1 last 2 seconds.
    _currentTimeSilent = (tuning ? tuning->TimeImpact : untunedSeconds) *
                         Vulnerability(_target, Ability::Identity::Radar) * _target->Machine->DamageScale;

    _effectObj.Show(_effect, _target);
    _beamObj.Show(_radarBeam, _target->RocketHolderPos);
    RefreshLock(*_target);
}

void RadarSilentAttachment::Tick(float dt) {
    if ((_currentTimeSilent -= dt) <= 0) Detach();
}

void RadarSilentAttachment::End() {
    RefreshLock(*_target);
    _effectObj.Hide();
    _beamObj.Hide();
}

void RadarSilentAttachment::HandleAddAttachment(Weak<Attachment> attachment) {
    // A second jam is thrown out rather than merged, so the first keeps its remaining time. Nitro
    // that starts during the jam is detached at once.
    if (attachment.Is<RadarSilentAttachment>() || attachment.Is<NitroAttachment>() ||
        attachment.Is<QuickNitroAttachment>())
        attachment->Detach();
}

void RadarDefendAttachment::MultiplayerInteract(Weak<BaseCarController> car) {
    _listRadarSilentAttachment.push_back(_radarSilentAttachment->AttachInstance(car, _target));
    _target->OnRadarInteractCar.Raise(car);
}

void RadarDefendAttachment::Combine(Weak<UniqueAttachment> additive) {
    if (!additive.Is<RadarDefendAttachment>()) return;

    // The old jams must go first: Start empties the list, and RadarActive passes over cars that
    // are still jammed.
    ClearRadarSilentAttachment();
    Start();
}

void RadarDefendAttachment::Begin() {
    _target->AddMultiplayInteractItem(MultiplayerInteractType::Rader, this);
    _radarObj.Show(_target->Data().GetValue(BlackboardKeys::RadarEffect), _target->BodyTrans);
    ItemSoundSlots::Instance().OnAbilitySound.Raise(_target, Ability::Identity::Radar, true);
    Start();
}

void RadarDefendAttachment::Tick(float dt) {
    if ((_timer += dt) > _currentTimeActive) Detach();
}

void RadarDefendAttachment::End() {
    constexpr float shortRunSeconds = 1.5f;  // After one that short, the silences run on to their own end.
    ItemSoundSlots::Instance().OnAbilitySound.Raise(_target, Ability::Identity::Radar, false);
    _target->RemoveMultiplayInteractItem(MultiplayerInteractType::Rader, this);
    if (_timer >= shortRunSeconds || GameStatic::Network() == GameMode::PvP) ClearRadarSilentAttachment();
    _radarObj.Hide();
}

void RadarDefendAttachment::Interrupt() {
    // Tick adds the frame's time before it compares, so the next frame ends the radar. End then
    // sees a full run: a 5 second radar interrupted after 1 second passes the 1.5 second test and
    // takes its jams back.
    _timer = _currentTimeActive;
    _target->OnInterruptAbility.Raise();
}

void RadarDefendAttachment::Start() {
    const auto tuning = _target->Data().TryGetValue(BlackboardKeys::RadarAttributes);
    _currentTimeActive = tuning ? tuning->TimeImpact : _config->_timeUseSkill;
    _timer = 0;
    _listRadarSilentAttachment.clear();
    RadarActive(tuning ? tuning->TargetAmount : maxAffectedCars);
}

void RadarDefendAttachment::RadarActive(int targetCount) {
    auto targets = RaceOrder().Where([this](Weak<BaseCarController> car) {
        return car != _target && CanBeHit(*car, MultiplayerInteractType::Rader);
    });
    const bool hasChoice = targets.Count() > 1;
    // With five candidates, one of them running a radar, and a limit of 3, the nearest three of
    // the other four remain. A lone candidate skips both the sorting and the radar filter, so it
    // can lose its nitro below even if its own radar spares it the jam.
    if (hasChoice) {
        const Vector3 here = _target->GetTransform()->Position();
        targets =
            targets.Where(std::not_fn(RunsRadar))
                .OrderBy([&](Weak<BaseCarController> car) { return Distance(here, car->GetTransform()->Position()); })
                .Slice(0, targetCount);
    }
    for (const auto& car : targets) CutNitro(*car);

    for (const auto& car : targets) {
        if (!car->FindAttachment<RadarSilentAttachment>() && !RunsRadar(car))
            HitOrReport(*this, car, _target, MultiplayerInteractType::Rader);
    }
}

void RadarDefendAttachment::ClearRadarSilentAttachment() const {
    for (const auto& silence : _listRadarSilentAttachment) {
        // One that has ended may be serving another radar by now.
        if (silence && silence->IsEnabled() && silence->Master == _target) silence->Detach();
    }
}

}  // namespace race
