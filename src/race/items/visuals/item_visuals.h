#pragma once

#include "race/items/item_tuning.h"
#include "race/items/visuals/ability_visual.h"

namespace race {

/// Lasts while its magnet, vacuum, radar or field is at work, also when the car has got another item meanwhile. Its
/// model then makes room for that item's.
class LastingAbilityVisual : public AbilityVisual {
public:
    DESCRIBED(LastingAbilityVisual);

    void Active() override;
    void Hide() override;

protected:
    using AbilityVisual::AbilityVisual;

    virtual Weak<Attachment> FindDeployed() const = 0;

private:
    void Tick(float dt) override;
    float OpenSecondsAfterUse() const override { return Tuning(SkillEffectType::TimeActive); }
};

class BlinkAbilityVisual : public AbilityVisual {
public:
    DESCRIBED(BlinkAbilityVisual);

    BlinkAbilityVisual() : AbilityVisual(Ability::Identity::Blink) {}

private:
    void WriteTuning(Blackboard& data) const override;

    ByLevel<BlinkAttributesVS> _blinkAttributesVSByLevel;
};

class ShieldAbilityVisual : public AbilityVisual {
public:
    DESCRIBED(ShieldAbilityVisual);

    ShieldAbilityVisual() : AbilityVisual(Ability::Identity::Shield) {}

private:
    void WriteTuning(Blackboard& data) const override;

    ByLevel<ShieldVisualAttributes> _shieldVisualAttributesByLevel;
};

class ShockwaveAbilityVisual : public AbilityVisual {
public:
    DESCRIBED(ShockwaveAbilityVisual);

    ShockwaveAbilityVisual() : AbilityVisual(Ability::Identity::Shockwave) {}

private:
    void WriteTuning(Blackboard& data) const override;
};

class OilAbilityVisual : public AbilityVisual {
public:
    DESCRIBED(OilAbilityVisual);

    OilAbilityVisual() : AbilityVisual(Ability::Identity::Oil) {}

private:
    void WriteTuning(Blackboard& data) const override;

    ByLevel<OilAttributesVS> _oilAttributesVSByLevel;
};

class SpikeAbilityVisual : public AbilityVisual {
public:
    DESCRIBED(SpikeAbilityVisual);

    SpikeAbilityVisual() : AbilityVisual(Ability::Identity::Spike) {}

    void ResetAbilityModel() override;
    void SetupAbilityPos(int index) override;

private:
    void WriteTuning(Blackboard& data) const override;

    ByLevel<SpikeVisualAttributes> _spikeVisualAttributesByLevel;
    Weak<SceneObject> _spikeTransLowLevel;
    std::vector<Weak<SceneObject>> _spikeTransMaxLevel;  ///< One for each use.
};

class ElectricStormAbilityVisual : public AbilityVisual {
public:
    DESCRIBED(ElectricStormAbilityVisual);

    ElectricStormAbilityVisual() : AbilityVisual(Ability::Identity::Storm) {}

    void Active() override;

private:
    void WriteTuning(Blackboard& data) const override;
    float OpenSecondsAfterUse() const override { return 1; }

    ByLevel<ElectricStormAttributesVS> _stormAttributesVSByLevel;
};

/// Its model gives way to the magnet's own effect while that works.
class MagnetAbilityVisual : public LastingAbilityVisual {
public:
    DESCRIBED(MagnetAbilityVisual);

    MagnetAbilityVisual() : LastingAbilityVisual(Ability::Identity::Magnet) {}

    void Active() override;

private:
    void WriteTuning(Blackboard& data) const override;
    Weak<Attachment> FindDeployed() const override;
    void WhenClosing() override { SetupMesh(true); }

    ByLevel<MagnetVisualAttributes> _magnetVisualAttributesByLevel;
};

class VacuumAbilityVisual : public LastingAbilityVisual {
public:
    DESCRIBED(VacuumAbilityVisual);

    VacuumAbilityVisual() : LastingAbilityVisual(Ability::Identity::Vacuum) {}

    void Active() override;

private:
    void WriteTuning(Blackboard& data) const override;
    Weak<Attachment> FindDeployed() const override;
    void WhenClosing() override { AtLevel(_fxByLevel, _level)->SetActive(false); }

    Weak<Transform> _suckingPoint;
    ByLevel<Weak<SceneObject>> _fxByLevel;  ///< Inactive; the draught while it works.
};

class StealNitroAbilityVisual : public LastingAbilityVisual {
public:
    DESCRIBED(StealNitroAbilityVisual);

    StealNitroAbilityVisual() : LastingAbilityVisual(Ability::Identity::StealNitro) {}

private:
    void WriteTuning(Blackboard& data) const override;
    Weak<Attachment> FindDeployed() const override;

    ByLevel<StealNitroAttributesVS> _stealNitroAttributesVSByLevel;
};

class RadarAbilityVisual : public LastingAbilityVisual {
public:
    DESCRIBED(RadarAbilityVisual);

    RadarAbilityVisual() : LastingAbilityVisual(Ability::Identity::Radar) {}

private:
    void WriteTuning(Blackboard& data) const override;
    Weak<Attachment> FindDeployed() const override;

    ByLevel<Weak<SceneObject>> _radarEffectByLevel;
};

}  // namespace race
