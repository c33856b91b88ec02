#pragma once

#include <memory>

namespace engine::detail {

/// The base of both promises. The compiler hands a promise its coroutine's arguments, the object of a member function
/// first, and this keeps that object's memory for as long as the coroutine exists.
class KeepsObjectAlive {
public:
    KeepsObjectAlive() = default;

    template <class First, class... Rest>
    explicit KeepsObjectAlive([[maybe_unused]] const First& first, const Rest&...) {
        if constexpr (requires { first.weak_from_this(); }) _object = first.weak_from_this().lock();
    }

private:
    std::shared_ptr<const void> _object;
};

}  // namespace engine::detail
