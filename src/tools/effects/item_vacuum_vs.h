#pragma once

#include <vector>

#include "engine/effects/particle_system.h"
#include "engine/gui/controls/button.h"
#include "engine/render/material.h"
#include "race/vehicle/base_car_controller.h"
#include "tools/layer.h"

namespace tools {

/// The look of the vacuum item at one level.
struct ItemVacuumVs {
    DESCRIBED(ItemVacuumVs);

    struct MaterialItemVacuumSetup {
        DESCRIBED(MaterialItemVacuumSetup);

        Weak<Material> material;
        Vector2 dissolveStartEnd;
    };

    struct ParticleInfo {
        DESCRIBED(ParticleInfo);

        Weak<ParticleSystem> particleSystem;
        int rateOverTimeParticle = 0;  ///< At full progress.
    };

    void SetUp();
    void ReadyStarting();
    /// From 0 to 1.
    void SetProgressDissolve(float progress);
    void Reset();

    int level = 0;
    Weak<SceneObject> itemGObj;
    std::vector<MaterialItemVacuumSetup> materialItemVacuum;
    std::vector<ParticleInfo> particleInfos;
};

/// Steps through the levels of the vacuum's look on the player's car: C shows the next, and X hides them.
class ItemVacuumUsingByKeyBoard : public Component {
public:
    DESCRIBED(ItemVacuumUsingByKeyBoard);

    void ChangeToNextLevel();
    void ResetAllVacuum();

private:
    void WhenStarted() override;
    void EachFrame() override;
    void SetUpAllVacuum();

    float _speedTime = 1;  ///< Seconds in which a level appears.
    std::vector<ItemVacuumVs> _itemVacuumVsArray;
    Weak<BaseCarController> _baseCarController;  ///< Unless it is set, the player's car, which then carries the looks.
    int _currentIndex = -1;
    float _itemDelta = 0;
    bool _isRunningItem = false;
};

}  // namespace tools
