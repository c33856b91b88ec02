#pragma once

#include "common/events/delegates.h"
#include "engine/content/asset_reference.h"
#include "engine/core/asset.h"
#include "engine/scene/component.h"

namespace common {

/// Loads the asset of race parameters when it starts.
class GameSettingLoader : public Component {
public:
    DESCRIBED(GameSettingLoader);

    /// Makes the loaded asset the current one. The layer that keeps the race parameters fills this slot.
    static DelegateObject<void(Weak<Asset>)>& Install();

private:
    void WhenStarted() override { Load(); }
    Task<> Load();

    AssetReference _gameSettingRef;
};

}  // namespace common
