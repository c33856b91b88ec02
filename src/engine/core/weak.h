#pragma once

#include <concepts>
#include <cstddef>

#include "engine/core/errors.h"
#include "engine/core/shared.h"
#include "engine/core/tracked.h"
#include "engine/core/type_name.h"

namespace engine {

/// A handle to something that another owns: a scene object, a component, an asset or any `Tracked` object, by its
/// class or by one of its interfaces. False when empty and once the object is destroyed; `->` then throws
/// `MissingError`. It is as cheap to copy as a pointer, and keeps its identity for `==` and hashing after the object
/// has gone.
template <class T>
class Weak {
public:
    constexpr Weak() = default;
    constexpr Weak(std::nullptr_t) {}

    template <class U>
        requires std::convertible_to<U*, T*>
    Weak(U* object) : _object(object), _identity(object ? IdentityOf(*object) : Identity()) {}

    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Weak(const Weak<U>& other) : _object(other.Get()), _identity(other.GetIdentity()) {}

    template <class U>
        requires std::convertible_to<U*, T*>
    Weak(const Shared<U>& shared) : Weak(shared.Pointer().get()) {}

    explicit operator bool() const { return _identity.IsAlive(); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) ThrowMissing(TypeName<T>());
        return *_object;
    }

    /// The object, or null. For use on the spot; never store the result.
    T* Get() const { return *this ? _object : nullptr; }

    /// The same object as a U (a derived class or an interface), or empty when it is not one.
    template <class U>
    Weak<U> As() const {
        Weak<U> result;
        result._object = dynamic_cast<U*>(Get());
        if (result._object) result._identity = _identity;
        return result;
    }

    template <class U>
    bool Is() const {
        return dynamic_cast<U*>(Get()) != nullptr;
    }

    Identity GetIdentity() const { return _identity; }

    template <class U>
    bool operator==(const Weak<U>& other) const {
        return _identity == other.GetIdentity();
    }
    bool operator==(const Tracked* object) const { return object ? _identity == object->GetIdentity() : !*this; }

private:
    template <class>
    friend class Weak;

    template <class U>
    static Identity IdentityOf(const U& object) {
        if constexpr (std::derived_from<U, Tracked>) {
            return static_cast<const Tracked&>(object).GetIdentity();
        } else {
            const auto* tracked = dynamic_cast<const Tracked*>(&object);
            if (!tracked) throw ArgumentError("Only a Tracked object can be held weakly");
            return tracked->GetIdentity();
        }
    }

    T* _object = nullptr;
    Identity _identity;
};

template <class T>
Weak(T*) -> Weak<T>;
template <class T>
Weak(const Shared<T>&) -> Weak<T>;

}  // namespace engine

template <class T>
struct std::hash<engine::Weak<T>> {
    std::size_t operator()(const engine::Weak<T>& weak) const noexcept { return weak.GetIdentity().Number(); }
};
