#pragma once

#include <map>
#include <memory>
#include <typeindex>

#include "engine/core/list.h"
#include "engine/scene/component.h"
#include "race/basics/network_data.h"

namespace race {

class OilPuddle;

/// Makes an object of the race anew from its snapshot.
class ItemSnapshotSpawner {
public:
    virtual ~ItemSnapshotSpawner() = default;

    virtual void SpawnSnapshot(const INetworkData& record) = 0;
};

class OilSnapshotSpawner : public ItemSnapshotSpawner {
public:
    explicit OilSnapshotSpawner(Weak<OilPuddle> original) : _original(original) {}

    void SpawnSnapshot(const INetworkData& record) override;

private:
    Weak<OilPuddle> _original;
};

/// Puts back what the cars have left on the road.
class SnapshotSpawner : public Component {
public:
    DESCRIBED(SnapshotSpawner);

    /// Reports a record that it has no spawner for, and goes on.
    void SpawnSnapshot(const List<Shared<INetworkData>>& records);

private:
    void WhenStarted() override;

    Weak<OilPuddle> _oilPuddle;

    std::map<std::type_index, std::unique_ptr<ItemSnapshotSpawner>> _factory;  ///< By the type of the record.
};

}  // namespace race
