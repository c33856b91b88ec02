#pragma once

#include "data/records/enums/ability_identity.h"
#include "engine/core/described.h"
#include "engine/core/shared.h"
#include "engine/core/weak.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

/// A combat item that a car can hold.
struct Ability {
    using Identity = AbilityIdentity;

    Ability() = default;
    Ability(Identity id, int level) : Id(id), Level(level), Usage(1) {}

    static Shared<Ability> GetAbilityById(int id) { return New<Ability>(static_cast<Identity>(id), 0); }

    Identity Id{};
    int Level = 0;       ///< From 0; players see one more.
    int Usage = 0;       ///< How many uses one receipt grants.
    float Cooldown = 0;  ///< Seconds between two uses.
};

/// A defence has blocked an attacker's item; the HUD has yet to say so.
struct CombatNoticeInfo {
    Ability::Identity SkillType{};
    Weak<BaseCarController> Attacker;
    Weak<BaseCarController> Defender;
};

}  // namespace race
