#pragma once

#include "common/components/singleton.h"
#include "data/records/enums/car_enums.h"
#include "engine/core/dictionary.h"
#include "race/basics/ability.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace race {

class Attachment;
class Blackboard;

// A skill's tuning at one level, as it stands on the car's blackboard. Times are seconds.

struct CarSkillAttributes {
    float CooldownStartGame = 0;  ///< How long the first use has to wait. The skill button counts this and the next.
    float CoolDown = 0;
    float TimeActive = 0;
    float SpeedUpPercent = 0;
};

struct ThunderBoltSkillAttributes : CarSkillAttributes {
    float TimeImpact = 0;  ///< How long the silence lasts.
    float RangeActive = 0;
    float SlowSpeedPercent = 0;
    float TimeSpeedChange = 0;  ///< How long the slow lasts. The design has one time for both.
};

struct MeteorAttributes : CarSkillAttributes {
    float TimeImpact = 0;
};

struct InvulnerableAttributes : CarSkillAttributes {};
struct FictionSkillAttributes : CarSkillAttributes {};

/// Reads a skill's tuning from the design configuration. Levels count from 1, and are clamped to those that it has.
class CarSkill : public Component {
public:
    DESCRIBED(CarSkill);

    virtual void SetupData(Blackboard& data, int level) const = 0;
};

class ThunderBoltSkill : public CarSkill {
public:
    DESCRIBED(ThunderBoltSkill);

    static ThunderBoltSkillAttributes GetThunderBoltSkillAttributesByLevel(int level);
    void SetupData(Blackboard& data, int level) const override;
};

class MeteorCarSkill : public CarSkill {
public:
    DESCRIBED(MeteorCarSkill);

    static MeteorAttributes GetMeteorAttributesByLevel(int level);
    void SetupData(Blackboard& data, int level) const override;
};

class InvulnerableSkill : public CarSkill {
public:
    DESCRIBED(InvulnerableSkill);

    static InvulnerableAttributes GetInvulnerableAttributesByLevel(int level);
    void SetupData(Blackboard& data, int level) const override;
};

class FictionSkill : public CarSkill {
public:
    DESCRIBED(FictionSkill);

    /// Has values of its own for a configuration without this skill.
    static FictionSkillAttributes GetFictionSkillAttributesByLevel(int level);
    void SetupData(Blackboard& data, int level) const override;
};

/// The race scene's catalogue of the skill of each car type.
class SkillManager : public MonoSingleton<SkillManager> {
public:
    DESCRIBED(SkillManager);

    /// Writes the tuning of that level to the car's blackboard.
    static void SetSkillData(Weak<BaseCarController> car, Weak<CarSkill> skill, int level);

    // Absent for a type without a skill, which a peer may send.
    Weak<CarSkill> GetSkill(CarType type) const { return _skillByCarType.GetOrDefault(type); }
    Weak<Attachment> GetSkillAttachment(CarType type) const { return _skillAttachmentByCarType.GetOrDefault(type); }
    Weak<Sprite> GetSkillSprite(CarType type) const { return _skillAttachmentIconByCarType.GetOrDefault(type); }

private:
    Dictionary<CarType, Weak<CarSkill>> _skillByCarType;
    Dictionary<CarType, Weak<Attachment>> _skillAttachmentByCarType;
    Dictionary<CarType, Weak<Sprite>> _skillAttachmentIconByCarType;
};

/// Uses a car's skill when its `OnUseSkill` is raised. The type and the level come from its blackboard; a car that has
/// no type there when it is created has no skill.
class VehicleSkill : public Component {
public:
    DESCRIBED(VehicleSkill);

    void UseSkill();
    /// Reads the blackboard again.
    void Setup();

private:
    void WhenCreated() override { Setup(); }
    void WhenEnabled() override;
    void WhenDisabled() override;

    Weak<BaseCarController> _controller;
    Weak<Attachment> _skillAttachment;
};

}  // namespace race
