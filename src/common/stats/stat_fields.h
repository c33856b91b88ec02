#pragma once

#include "common/stats/modifiable_stat.h"
#include "engine/core/described.h"
#include "engine/core/node.h"

namespace common {

DESCRIBED_ENUM(FloatStatModify::Operator);

/// A modifier as a described field. Every copy owns a modifier of its own, so a clone may change its value.
class FloatModifier {
public:
    FloatModifier() : FloatModifier("", FloatStatModify::Add, 0) {}
    FloatModifier(std::string name, FloatStatModify::Operator operation, float value,
                  int order = StatModifyLevel::Medium)
        : _modify(New<FloatStatModify>(std::move(name), operation, value, order)) {}
    FloatModifier(const FloatModifier& other) : _modify(New<FloatStatModify>(*other._modify)) {}
    FloatModifier& operator=(const FloatModifier& other) {
        *_modify = *other._modify;
        return *this;
    }

    FloatStatModify* operator->() const { return &*_modify; }
    operator Shared<StatModify<float>>() const { return _modify; }

private:
    Shared<FloatStatModify> _modify;
};

/// A number, which replaces only the value, or `{operator: Multiply, value: 0.5}` with an optional `name` and `order`.
void ReadContent(const Node& node, FloatModifier& modifier);

// A stat is written as its base value.
void ReadContent(const Node& node, ModifiableStat<float>& stat);
void ReadContent(const Node& node, ModifiableStat<bool>& stat);

}  // namespace common
