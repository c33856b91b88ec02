#pragma once

#include <map>

#include "data/records/enums/car_enums.h"
#include "engine/effects/particle_system.h"
#include "menu/stand/model/spark_effect_position.h"

namespace menu {

/// The room around the stand: its lights, and the effects of an upgrade, a purchase and a part that is fitted.
class GaragePartManager : public Component {
public:
    DESCRIBED(GaragePartManager);

    void OnActiveGarageLight();
    void PlayUpgradeCarEffect() { upgradeCarEffect->Play(); }
    /// The latest place for a type holds.
    void OnSetupGarageSparkleEffect(AccessoryType type, Weak<Transform> anchor) { _sparkEffectPosition[type] = anchor; }
    /// Off while a new car is presented.
    void ShowGarageReward(bool isOn);
    void PlaySparkleEffect() { sparkleEffect->Play(); }
    /// Without a place for the type, it plays where it last did.
    void PlaySparkEffect(AccessoryType type);

private:
    void WhenCreated() override;

    std::vector<Weak<SceneObject>> garageParts;
    Weak<ParticleSystem> upgradeCarEffect;
    Weak<ParticleSystem> sparkleEffect;
    Weak<ParticleSystem> sparkEffect;
    std::vector<Weak<SparkEffectPosition>> _sparkEffectPositionBase;  ///< For types that no car has marked yet.
    std::vector<Weak<SceneObject>> LightObject;
    Weak<SceneObject> LightPlus;  ///< Goes off with the garage's lights on.
    Weak<SceneObject> garageObject;
    std::map<AccessoryType, Weak<Transform>> _sparkEffectPosition;
};

}  // namespace menu
