#pragma once

#include <string>

#include "common/components/singleton.h"
#include "engine/scene/scene.h"
#include "ui/layer.h"

namespace ui {

/// A single-instance component that is found or made on demand, and that steps down while it is disabled. T is the
/// deriving class; one that overrides `WhenEnabled` or `WhenDisabled` calls the base's.
template <class T>
class Singleton : public SingleInstance<T> {
public:
    /// Never absent.
    static Weak<T> Instance() {
        Weak<T>& current = Singleton::Current();
        if (!current) current = Scenes::Find<T>();
        if (!current) current = SceneObject::Create(std::string(TypeName<T>()))->template Add<T>();
        return current;
    }

protected:
    void WhenEnabled() override {
        if (!this->Current()) this->Current() = static_cast<T*>(this);
    }
    void WhenDisabled() override {
        if (this->IsInstance()) this->Current() = nullptr;
    }
};

}  // namespace ui
