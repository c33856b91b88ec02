#pragma once

#include "ui/layer.h"

namespace ui {

/// A look of a widget that one member of an enum stands for.
template <class T>
class KUIBaseState {
public:
    explicit KUIBaseState(T value) : _myEnum(value) {}
    virtual ~KUIBaseState() = default;

    T Value() const { return _myEnum; }
    virtual void ApplyState() = 0;

private:
    T _myEnum;
};

template <class T>
using DecorationUIState = KUIBaseState<T>;

}  // namespace ui
