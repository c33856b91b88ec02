#pragma once

#include <concepts>
#include <cstddef>
#include <memory>
#include <utility>

#include "engine/core/errors.h"
#include "engine/core/type_name.h"

namespace engine {

/// Shared ownership of a record or another plain object, which every holder sees changed in place. False when absent;
/// `->` then throws `MissingError`. Two are equal when they hold the same object.
template <class T>
class Shared {
public:
    Shared() = default;
    Shared(std::nullptr_t) {}
    explicit Shared(std::shared_ptr<T> pointer) : _pointer(std::move(pointer)) {}

    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Shared(const Shared<U>& other) : _pointer(other.Pointer()) {}

    explicit operator bool() const { return _pointer != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!_pointer) ThrowMissing(TypeName<T>());
        return *_pointer;
    }

    /// The same object as a U, or absent when it is not one.
    template <class U>
    Shared<U> As() const {
        return Shared<U>(std::dynamic_pointer_cast<U>(_pointer));
    }

    const std::shared_ptr<T>& Pointer() const { return _pointer; }

    template <class U>
    bool operator==(const Shared<U>& other) const {
        return _pointer == other.Pointer();
    }
    bool operator==(std::nullptr_t) const { return !_pointer; }

private:
    std::shared_ptr<T> _pointer;
};

template <class T, class... Args>
Shared<T> New(Args&&... args) {
    return Shared<T>(std::make_shared<T>(std::forward<Args>(args)...));
}

/// Lets a record be written in place: `New<Price>({.Gold = 150})`.
template <class T>
Shared<T> New(std::type_identity_t<T>&& value) {
    return Shared<T>(std::make_shared<T>(std::move(value)));
}

/// A further owner of a `Tracked` object that was made with `New`: `SharedFrom(this)`.
template <class T>
Shared<T> SharedFrom(T* object) {
    return Shared<T>(std::shared_ptr<T>(object->shared_from_this(), object));
}

}  // namespace engine

template <class T>
struct std::hash<engine::Shared<T>> {
    std::size_t operator()(const engine::Shared<T>& shared) const noexcept {
        // Allocations are aligned, so the low bits of an address say nothing.
        return std::hash<T*>{}(shared.Pointer().get()) >> 4;
    }
};
