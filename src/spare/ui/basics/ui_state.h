#pragma once

#include "ui/layer.h"

namespace ui {

/// A look of a widget that one member of an enum stands for.
template <class T>
class KUIBaseState {
public:
    explicit KUIBaseState(T value) : myEnum(value) {}
    virtual ~KUIBaseState() = default;

    T Value() const { return myEnum; }
    virtual void ApplyState() = 0;

private:
    T myEnum;
};

template <class T>
using DecorationUIState = KUIBaseState<T>;

}  // namespace ui
