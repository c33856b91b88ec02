#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "race/basics/network_data.h"

namespace race {

class GameItem;

/// A fixed object of the track that can describe its state in a race, and take it back.
class IPersistentSnapShotObject {
public:
    virtual Shared<INetworkData> GetSnapShotData() const = 0;
    /// A record of another kind is reported, and changes nothing.
    virtual void ApplySnapShot(const Shared<INetworkData>& data) = 0;

protected:
    ~IPersistentSnapShotObject() = default;
};

/// What the snapshots of all pickups share: whether the pickup beside it is there, or when it comes back.
class PickupSnapShot : public Component, public IPersistentSnapShotObject {
protected:
    float SecondsUntilRespawn() const;
    void SetSecondsUntilRespawn(float seconds);

private:
    void WhenCreated() override;

    Weak<GameItem> _item;
};

class ItemBoxSnapShot : public PickupSnapShot {
public:
    DESCRIBED(ItemBoxSnapShot);

    Shared<INetworkData> GetSnapShotData() const override;
    void ApplySnapShot(const Shared<INetworkData>& data) override;
};

class NitroSnapShot : public PickupSnapShot {
public:
    DESCRIBED(NitroSnapShot);

    Shared<INetworkData> GetSnapShotData() const override;
    void ApplySnapShot(const Shared<INetworkData>& data) override;
};

/// Lists the snapshot objects of its layout on the race's blackboard. The order is that of the scene, and so the same
/// on every device.
class NetworkLayoutReference : public Component {
public:
    DESCRIBED(NetworkLayoutReference);

private:
    void WhenStarted() override;
    void SetUp();

    std::vector<Weak<SceneObject>> _networkSyncTargetImplements;  ///< Unless content names them, all that there are.
};

}  // namespace race
