#pragma once

#include "common/layer.h"
#include "engine/core/global.h"
#include "engine/scene/component.h"

namespace common {
namespace singleton_detail {

template <class T>
struct Current {
    Weak<T> Instance;
};

void IgnoreSecond(Component& second, std::string_view typeName);
void ReportCoexistence(const Component& second);
void KeepAcrossLoads(Component& component);

}  // namespace singleton_detail

/// What the single-instance bases share. T is the deriving class; one that overrides `WhenCreated` or `WhenDestroyed`
/// calls the base's first.
template <class T>
class SingleInstance : public Component {
public:
    /// Absent before the component has been created and after it has been destroyed.
    static Weak<T> Instance() { return Current(); }

protected:
    static Weak<T>& Current() { return Global<singleton_detail::Current<T>>().Instance; }

    bool IsInstance() const { return Current() == this; }
    void WhenDestroyed() override {
        if (IsInstance()) Current() = nullptr;
    }
};

/// The first instance wins; a later one is switched off.
template <class T>
class MonoSingleton : public SingleInstance<T> {
protected:
    void WhenCreated() override {
        if (this->Current()) return singleton_detail::IgnoreSecond(*this, QualifiedTypeName<T>());
        this->Current() = static_cast<T*>(this);
    }
};

/// The last instance wins, and an error is logged when there was one already.
template <class T>
class GameSingleton : public SingleInstance<T> {
protected:
    void WhenCreated() override {
        if (this->Current()) singleton_detail::ReportCoexistence(*this);
        this->Current() = static_cast<T*>(this);
    }
};

/// A `GameSingleton` whose object survives scene loads.
template <class T>
class GameSingletonPersistent : public GameSingleton<T> {
protected:
    void WhenCreated() override {
        GameSingleton<T>::WhenCreated();
        singleton_detail::KeepAcrossLoads(*this);
    }
};

/// Lets its object survive scene loads.
class DontDestroyOnLoadGameObject : public Component {
public:
    DESCRIBED(DontDestroyOnLoadGameObject);

private:
    void WhenCreated() override { singleton_detail::KeepAcrossLoads(*this); }
};

}  // namespace common
