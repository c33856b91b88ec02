#pragma once

#include <vector>

#include "race/items/running_attachment.h"

namespace race {

/// Something that a vacuum can suck in.
class IVacuumable {
public:
    /// It can no longer be touched, and soon goes.
    virtual void Vacuum(Weak<Transform> suckingPoint) = 0;
    /// The item that the vacuum's owner may get for it.
    virtual Ability::Identity ID() const = 0;

protected:
    ~IVacuumable() = default;
};

/// Something that a car has put in the world, and that gives each other car that touches it an attachment, once. Its
/// template is inactive: take it from the pool, place it and `Deploy` it. It goes back whenever it is deactivated.
class FieldHazard : public PooledNode<Component>, public IInteractable, public IMultiplayerInteractable {
public:
    DESCRIBED(FieldHazard);

    void Deploy(Weak<BaseCarController> owner);
    /// Also lists it with its owner, for the relay of an online race.
    void SetOwner(Weak<BaseCarController> owner);
    Weak<BaseCarController> Owner() const { return _owner; }

    void Interact(Weak<BaseCarController> vehicle) override;
    /// Hits the car.
    void MultiplayerInteract(Weak<BaseCarController> vehicle) override;

protected:
    using HitNotice = Event<Weak<BaseCarController>> CarEvents::*;

    /// `notice` is the owner's event that tells of a hit, if there is one.
    FieldHazard(MultiplayerInteractType type, HitNotice notice) : _type(type), _notice(notice) {}

    /// Called by `Deploy`, once the owner is known.
    virtual void Begin() = 0;
    void Remove() { GetObject()->SetActive(false); }
    bool IsExcluded(Weak<BaseCarController> car) const { return std::ranges::count(_excludeCars, car) > 0; }
    void WhenCreated() override;

    Weak<Collider> _collider;
    Weak<BaseCarController> _owner;
    std::vector<Weak<BaseCarController>> _excludeCars;  ///< The owner, and those that it has hit.
    Vector3 _localScale;                                ///< The scale that its template has.
    float _timer = 0;                                   ///< Seconds since it was deployed.

private:
    void WhenEnabled() final;
    void WhenDisabled() final;
    /// For a hit that another client of an online race has seen, and that has yet to be reported here.
    void StayListed();

    MultiplayerInteractType _type;
    HitNotice _notice;
    Weak<SkillAttachment> _hitAttachment;
};

/// How far along the track a car puts something behind it, plus `lead`. Spawners tell the bots this before they deploy.
float DropDistance(const BaseCarController& car, Vector3 position, float lead);

}  // namespace race
