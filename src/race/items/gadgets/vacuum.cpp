/*
 * Pulls hazards, touchable things and item boxes towards a car's nozzle, and turns the haul into a
 * reward when it ends. Tick runs two clocks, one for the whole vacuum and one for the pause
 * between catches. ScanItem collects what lies in a box ahead of the nozzle, Considers filters it,
 * and Take deals with the nearest. What these two note down, boxes seen and hazards taken, decides
 * in End what the car receives.
 */
#include "race/items/gadgets/vacuum.h"

#include "common/components/game_layers.h"
#include "engine/core/describe.h"
#include "engine/effects/particle_system.h"
#include "engine/math/random.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/scene/transform.h"
#include "race/audio/item_sounds.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/field/field_hazard.h"
#include "race/items/item_effects.h"
#include "race/items/pickups/game_item.h"
#include "race/items/vehicle_ability.h"
#include "services/race/game_static.h"

namespace race {
namespace {

// A collider on the suckable layer says what it is by the layers that it excludes.
bool IsTouchable(const Collider& collider) {
    // The masks must match exactly; a collider that excludes further layers as well does not
    // count.
    return collider.ExcludedLayers() == GameLayers::SuckableMask && collider.Find<IInteractable>();
}

bool IsItemBox(const Collider& collider) {
    return collider.ExcludedLayers() == GameLayers::ObstacleMask;
}

}  // namespace

DESCRIBE(VacuumAttachment, FIELD(_defaultBoxSize), FIELD(_duration), FIELD(_suckInterval), FIELD(_suckVfx),
         FIELD(_vaporVfx));

void VacuumAttachment::Combine(Weak<UniqueAttachment> additive) {
    // Only the clock and the tuning are renewed, so boxes seen and hazards taken before still
    // count towards the reward.
    if (additive.Is<VacuumAttachment>()) StartClock();
}

void VacuumAttachment::Begin() {
    _intervalTimer = 0;
    _inventoryItemBox = 0;
    suckedItems.Clear();
    StartClock();
    ItemSoundSlots::Instance().OnAbilitySound.Raise(_target, Ability::Identity::Vacuum, true);
}

void VacuumAttachment::StartClock() {
    const auto tuning = _target->Data().TryGetValue(BlackboardKeys::VacuumAttributes);
    if (!tuning) Log::Error("{}No Vacuum Attributes set!", _target->Name());
    // Without tuning only the active time is filled in here; the other attributes keep their
    // defaults.
    _vacuumAttributes = tuning.value_or(VacuumAttributes{.TimeActive = _duration});
    _suckTimer = 0;
}

void VacuumAttachment::Tick(float dt) {
    // The pause starts over only after a catch. An empty scan leaves the timer past the interval,
    // so the scan repeats every frame until something is taken.
    if (_intervalTimer > _suckInterval && ScanItem()) _intervalTimer = 0;
    if (_suckTimer > _vacuumAttributes.TimeActive) return Detach();

    _suckTimer += dt;
    _intervalTimer += dt;
}

void VacuumAttachment::End() {
    ItemSoundSlots::Instance().OnAbilitySound.Raise(_target, Ability::Identity::Vacuum, false);
    const auto holder = _target->CarAbilityControl;
    // A car that already holds an item gets nothing, whatever was sucked in.
    if (!holder || !holder->IsActiveAndEnabled() || holder->HasItem()) return;

    // Online, whoever drives the car decides for all what it gets.
    const bool isOnline = GameStatic::Network() == GameMode::PvP;
    // A box outranks the hazards: one box seen is enough, and the list of hazards is then ignored.
    if (_inventoryItemBox > 0) {
        (isOnline ? _target->OnHeraldReceiveMisteryBox : _target->OnReceiveMisteryBox).Raise();
    } else if (!suckedItems.IsEmpty() && isOnline) {
        _target->OnHeraldReceiveAbility.Raise(static_cast<int>(RandomSkill()), _vacuumAttributes.Level);
    } else if (!suckedItems.IsEmpty()) {
        holder->RecieveBoxItem(New<Ability>(RandomSkill(), _vacuumAttributes.Level));
    }
}

void VacuumAttachment::Interrupt() {
    // Tick compares before it adds, and equal is not yet over. The first tick after this still
    // runs and may scan; the one after it detaches, and End still pays out the reward.
    _suckTimer = _vacuumAttributes.TimeActive;
    _target->OnInterruptAbility.Raise();
}

bool VacuumAttachment::ScanItem() {
    const auto nozzle = _vacuumAttributes.SuckingPoint;
    if (!nozzle) return false;

    // The box keeps its proportions while its extents take a length of half the radius: a default
    // size of 1, 1, 1 and a radius of 10 give about 2.89 on each axis, with the centre 2.89 ahead
    // of the nozzle.
    const Vector3 extents = Normalized(_defaultBoxSize) * (_vacuumAttributes.RadiusActive / 2);
    Physics::OverlapBox(_found, nozzle->Position() + nozzle->Forward() * extents.z, extents,
                        LookRotation(nozzle->Forward()), {GameLayers::SuckableMask});
    std::erase_if(_found, [this](Weak<Collider> collider) { return !Considers(*collider); });
    // The minimum below needs at least one element.
    if (_found.empty()) return false;

    Take(*std::ranges::min(_found, {}, [&](Weak<Collider> collider) {
        return Distance(collider->GetTransform()->Position(), nozzle->Position());
    }));
    return true;
}

bool VacuumAttachment::Considers(const Collider& collider) {
    if (collider.Find<IVacuumable>() || IsTouchable(collider)) return true;
    if (!IsItemBox(collider)) return false;

    // This counts sightings, not catches: the same box adds one on every scan that finds it, even
    // if something nearer is taken. End only asks whether the count is above zero.
    ++_inventoryItemBox;
    return static_cast<bool>(collider.Find<GameItem>());
}

void VacuumAttachment::Take(const Collider& collider) {
    constexpr float boxRespawnSeconds = 0.9f;
    const Vector3 position = collider.GetTransform()->Position();
    PlaySuckFx(position);
    SpawnEffect(_vaporVfx, position);
    Log::Warning("{}", collider.Name());

    // The order follows Considers, so the last branch is left with item boxes, whose GameItem was
    // checked there.
    if (const auto hazard = collider.Find<IVacuumable>()) {
        suckedItems.Add(hazard->ID());
        hazard->Vacuum(_vacuumAttributes.SuckingPoint);
    } else if (IsTouchable(collider)) {
        collider.Find<IInteractable>()->Interact(_target);
    } else {
        const auto box = collider.Find<GameItem>();
        box->Die();
        box->DelayedRespawn(boxRespawnSeconds);
    }
}

// The particles fly from the thing to the nozzle, in the nozzle's own space.
void VacuumAttachment::PlaySuckFx(Vector3 from) const {
    const auto nozzle = _vacuumAttributes.SuckingPoint;
    const auto effect = SpawnEffectOn(_suckVfx, nozzle);
    effect->GetTransform()->SetPositionAndRotation(from, LookRotation(nozzle->Position() - from));
    const auto particles = effect->Find<ParticleSystem>();
    // The longest-lived particle just reaches the nozzle: 6 units away with a lifetime of 0.5
    // gives a speed of 12.
    particles->Speed = Distance(from, nozzle->Position()) / particles->Lifetime.Max;
    particles->Play();
}

Ability::Identity VacuumAttachment::RandomSkill() {
    constexpr float repeatChance = 0.2f;
    const auto previous = _target->CarAbilityControl->PreviousAbilityID;
    // The car's previous ability is usually dropped from the draw, and stays in it only on a roll
    // of 0.2 or less. A single hazard is never dropped, since the draw needs something to pick
    // from. The list must not be empty on entry, which End checks.
    if (suckedItems.Count() > 1 && suckedItems.Contains(previous) && Random::Value() > repeatChance)
        suckedItems.Remove(previous);
    return suckedItems[Random::Range(0, suckedItems.Count())];
}

}  // namespace race
