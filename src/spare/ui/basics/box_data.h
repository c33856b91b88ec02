#pragma once

#include <any>
#include <string>
#include <typeindex>

#include "ui/layer.h"

namespace ui {

/// One labelled value of any type.
class IBoxData {
public:
    virtual ~IBoxData() = default;

    virtual std::any Value() const = 0;
    /// As declared, whatever the value's own class is.
    virtual std::type_index Type() const = 0;
    virtual const std::string& Label() const = 0;
};

template <class T>
class TBoxData : public IBoxData {
public:
    TBoxData(T data, std::string label) : _value(std::move(data)), _label(std::move(label)) {}

    std::any Value() const override { return _value; }
    std::type_index Type() const override { return typeid(T); }
    const std::string& Label() const override { return _label; }

private:
    T _value;
    std::string _label;
};

}  // namespace ui
