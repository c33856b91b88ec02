#include "menu/stand/room/garage_part_manager.h"

#include "engine/core/describe.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/events/reward_events.h"
#include "menu/stand/events.h"

namespace menu {

DESCRIBE(GaragePartManager, FIELD(garageParts), FIELD(upgradeCarEffect), FIELD(sparkleEffect), FIELD(sparkEffect),
         FIELD(_sparkEffectPositionBase), FIELD(LightObject), FIELD(LightPlus), FIELD(garageObject));

void GaragePartManager::WhenCreated() {
    for (const auto& place : _sparkEffectPositionBase) {
        _sparkEffectPosition.try_emplace(place->Type(), place->GetTransform());
    }
    EventManager::OnShowGarageReward += Bind(this, &GaragePartManager::ShowGarageReward);
    EventManager::OnUpgradeCarSuccess += Bind(this, &GaragePartManager::PlayUpgradeCarEffect);
    EventManager::OnPlayGarageSparkEffect += Bind(this, &GaragePartManager::PlaySparkEffect);
    EventManager::OnPlayGarageSparkleEffect += Bind(this, &GaragePartManager::PlaySparkleEffect);
    EventManager::OnSetupGarageSparkleEffect += Bind(this, &GaragePartManager::OnSetupGarageSparkleEffect);
    EventManager::OnActiveGarageLight += Bind(this, &GaragePartManager::OnActiveGarageLight);
}

void GaragePartManager::OnActiveGarageLight() {
    for (const auto& light : LightObject) light->SetActive(true);
    garageObject->SetActive(true);
    LightPlus->SetActive(false);
}

void GaragePartManager::ShowGarageReward(bool isOn) {
    for (const auto& part : garageParts) part->SetActive(isOn);
}

void GaragePartManager::PlaySparkEffect(AccessoryType type) {
    const auto place = _sparkEffectPosition.find(type);
    if (place != _sparkEffectPosition.end() && place->second) {
        sparkEffect->GetTransform()->SetPosition(place->second->Position());
    }
    sparkEffect->Play();
}

}  // namespace menu
