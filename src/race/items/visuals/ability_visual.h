#pragma once

#include "common/loops/game_loop.h"
#include "data/records/combat/combat_info.h"
#include "engine/core/dictionary.h"
#include "engine/math/rotation.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "race/items/item_tuning.h"

namespace engine {
class Animator;
class Material;
class MeshRenderer;
}  // namespace engine

namespace race {

class Attachment;
class Blackboard;

/// Content that differs by an item's level. An entry holds from its level up to the next entry's.
template <class T>
using ByLevel = Dictionary<int, T>;

template <class T>
T AtLevel(const ByLevel<T>& table, int level) {
    while (level > 0 && !table.ContainsKey(level)) --level;
    return table.GetOrDefault(level);
}

/// A part of an item's model that only some levels have.
struct LevelPart {
    DESCRIBED(LevelPart);

    Weak<SceneObject> Part;
    int From = 0;
    int To = 9;
};

/// The model of an item on the car that holds it. It also owns the item's tuning: it reads its level's from the design
/// configuration, and writes that to the car's blackboard, where the item's effects find it.
class AbilityVisual : public Component, public INode {
public:
    DESCRIBED(AbilityVisual);

    // The holder calls these in this order when the car gets the item.
    virtual void SetLevel(int level);
    /// Shows every charge again.
    virtual void ResetAbilityModel() {}
    void Setup(Weak<Transform> parent, Vector3 pos, Quaternion rot, Weak<BaseCarController> host);
    virtual void Show();

    // And these at each use. `index` is the number of uses left after it.
    virtual void SetupAbilityPos(int /*index*/) {}
    /// Closes after the last use.
    virtual void Active();

    /// Closes as soon as its work is done.
    virtual void Hide() { ShutdownItem(0, ClosingSeconds); }
    /// Closes after `timeActive`, and goes back to the pool `timeDelay` later. Ignored while it closes.
    virtual void ShutdownItem(float timeActive, float timeDelay);

    /// False once it is back in the pool, from where another car may have taken it.
    bool IsShownOn(Weak<BaseCarController> car) const { return IsActiveAndEnabled() && _carController == car; }
    /// How often and how quickly it can be used at its level.
    ItemAttributes Uses() const { return {static_cast<int>(Tuning(Usage)), Tuning(Cooldown)}; }

    void Process(float dt) override { Tick(dt); }

    bool OnDisabling = false;  ///< It is closing.

protected:
    using enum SkillEffectType;
    static constexpr float ClosingSeconds = 1;
    static constexpr std::string_view CloseState = "Close";

    explicit AbilityVisual(Ability::Identity id) : _id(id) {}

    virtual void WriteTuning(Blackboard& data) const = 0;
    /// How long it stays open after its last use.
    virtual float OpenSecondsAfterUse() const { return 0; }
    virtual void WhenClosing() {}
    /// Whether it is going to close, or closing.
    bool IsShuttingDown() const { return _isStarted; }
    virtual void Tick(float dt);
    void WhenDisabled() override;

    /// Throws for a value that the level's design lacks.
    float Tuning(SkillEffectType effect) const;
    HitAttributes Hit() const { return {Uses(), Tuning(DecreaseSpeed), Tuning(TimeSpeedChange)}; }
    bool IsMaxLevel() const;
    /// Gives them the material of its level, if there is one.
    void Finish(const std::vector<Weak<MeshRenderer>>& renderers, const ByLevel<Weak<Material>>& materials) const;
    void SetupMesh(bool isActive) const;
    void Play(std::string_view state) const;

    Weak<BaseCarController> _carController;
    int _level = 0;
    int _usage = 0;

private:
    void WhenCreated() override;
    void WhenEnabled() override { GameLoop::Add(this); }
    void LoadConfig(int id);

    Ability::Identity _id;
    ByLevel<Weak<Material>> _abilityMaterialByLevel;
    std::vector<LevelPart> _levelParts;
    Weak<Animator> _animator;
    std::vector<Weak<MeshRenderer>> _renderers;  ///< All below it, unless content lists some.
    Shared<CombatItemInfo> _combatItemInfo;

    bool _isStarted = false;
    float _timeActive = 0;
    float _timeDelay = 0;
    float _timer = 0;
};

}  // namespace race
