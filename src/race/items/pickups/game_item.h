#pragma once

#include <string>
#include <vector>

#include "common/collections/spatial_hashing.h"
#include "common/components/singleton.h"
#include "engine/core/event.h"
#include "race/basics/interactable_entity.h"
#include "race/track/race_coordinate.h"

namespace engine {
class MeshRenderer;
}  // namespace engine

namespace race {

enum class InteracableObjectType { MisteryBox, Nitro, BoosterPad, TimeBonusGate, TimeBonusItem, NotDefined = 100 };
DESCRIBED_ENUM(InteracableObjectType);

/// Something on the track that tells a car what it has touched. Content binds the rest to `_onCarInteract`.
class InteractableObject : public InteractableEntity {
public:
    DESCRIBED(InteractableObject);

    std::string InteractableObjectInstanceID;
    InteracableObjectType InteractableObjectType = InteracableObjectType::NotDefined;

protected:
    void WhenCreated() override;
    void HandleInteract(Weak<BaseCarController> vehicle) override;

private:
    Event<Weak<BaseCarController>> _onCarInteract;
};

/// A pickup that can be taken out of play and come back. Its particles play on meanwhile.
class GameItem : public InteractableObject {
public:
    DESCRIBED(GameItem);

    void Die() { SetInPlay(false); }
    void Respawn() { SetInPlay(true); }
    /// Replaces a countdown that runs.
    void DelayedRespawn(float delayTime);

    bool Active() const { return _active; }
    /// Seconds until it comes back.
    float Timer() const { return _timer; }

    RaceCoordinate Coordinate;  ///< Measured when it starts.

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void SetInPlay(bool inPlay);
    void JoinSpatialHash();
    Routine CountDownToRespawn();

    std::vector<Weak<Collider>> _colliders;
    std::vector<Weak<MeshRenderer>> _renderers;
    bool _active = true;
    bool _isHashed = false;
    float _timer = 0;
};

class GameItemSpatial : public SpatialHashing<GameItem> {
public:
    DESCRIBED(GameItemSpatial);
};

/// Where the bots look for the pickups near them.
class SpatialManager : public MonoSingleton<SpatialManager> {
public:
    DESCRIBED(SpatialManager);

    Weak<race::GameItemSpatial> GameItemSpatial;

private:
    void WhenDestroyed() override;
};

// Markers for whoever needs to tell pickups apart.
class InventoryItemIdentifier : public Component {
public:
    DESCRIBED(InventoryItemIdentifier);
};

class NitroSmallIdentifier : public Component {
public:
    DESCRIBED(NitroSmallIdentifier);
};

class NitroBigIdentifier : public Component {
public:
    DESCRIBED(NitroBigIdentifier);
};

class TimeItemDefiner : public Component {
public:
    DESCRIBED(TimeItemDefiner);
};

}  // namespace race
