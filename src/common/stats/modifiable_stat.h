#pragma once

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "common/layer.h"
#include "engine/core/shared.h"

namespace common {

/// Orders of modifiers: `Low` sets a new starting value, `Medium` scales and adds, `High` has the last word.
namespace StatModifyLevel {
constexpr int Low = -10;
constexpr int Medium = 0;
constexpr int High = 10;
constexpr int Ultra = 20;
}  // namespace StatModifyLevel

/// One step in working out a stat. An effect makes it once with `New`, and adds and removes that same object.
template <class T>
class StatModify {
public:
    StatModify(std::string name, T value, int order = StatModifyLevel::Medium)
        : Value(value), _name(std::move(name)), _order(order) {}
    virtual ~StatModify() = default;

    virtual T Calculate(T stat) const { return stat; }

    /// A label, for whoever debugs a stat.
    const std::string& Name() const { return _name; }
    int Order() const { return _order; }
    operator T() const { return Value; }

    T Value;  ///< A change counts from the stat's next `Update`.

private:
    std::string _name;
    int _order;
};

/// A base value and the modifiers that act on it, by ascending order and then in the order of adding. Only `Update`
/// changes the final value, which is zero or false until the first.
template <class T>
class ModifiableStat {
public:
    using Modifier = Shared<StatModify<T>>;

    explicit ModifiableStat(T baseStat = T()) : _baseStat(baseStat) {}

    T BaseStat() const { return _baseStat; }
    void SetBaseStat(T baseStat) { _baseStat = baseStat; }
    T FinalStat() const { return _finalStat; }
    operator T() const { return _finalStat; }

    /// One that is added twice applies twice.
    void AddModify(const Modifier& modify) {
        _modifies.insert(std::ranges::upper_bound(_modifies, modify->Order(), {}, &StatModify<T>::Order), modify);
    }
    bool RemoveModify(const Modifier& modify) {
        const auto found = std::ranges::find(_modifies, modify);
        if (found == _modifies.end()) return false;
        _modifies.erase(found);
        return true;
    }
    bool Contain(const Modifier& modify) const { return std::ranges::find(_modifies, modify) != _modifies.end(); }
    void Clear() { _modifies.clear(); }

    void Update() {
        T value = _baseStat;
        for (const auto& modify : _modifies) value = modify->Calculate(value);
        _finalStat = value;
    }

private:
    T _baseStat;
    T _finalStat{};
    std::vector<Modifier> _modifies;
};

class FloatStatModify : public StatModify<float> {
public:
    enum class Operator { Add, Multiply, Override, ClampMin, ClampMax, Max };
    using enum Operator;

    FloatStatModify(std::string name, Operator operation, float value, int order = StatModifyLevel::Medium)
        : StatModify(std::move(name), value, order), _operator(operation) {}

    float Calculate(float stat) const override;

private:
    Operator _operator;
};

class BooleanStatModify : public StatModify<bool> {
public:
    enum class Operator { And, Or, Override };
    using enum Operator;

    BooleanStatModify(std::string name, Operator operation, bool value, int order = StatModifyLevel::Medium)
        : StatModify(std::move(name), value, order), _operator(operation) {}

    bool Calculate(bool stat) const override;

private:
    Operator _operator;
};

class IntegerStatModify : public StatModify<int> {
public:
    enum class Operator { Add, Multiply };
    using enum Operator;

    IntegerStatModify(std::string name, Operator operation, int value, int order = StatModifyLevel::Medium)
        : StatModify(std::move(name), value, order), _operator(operation) {}

    int Calculate(int stat) const override;

private:
    Operator _operator;
};

}  // namespace common
