#pragma once

#include <array>
#include <concepts>
#include <cstddef>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/core/weak.h"

namespace engine {

/// What `Bind` returns. It converts to any `Handler` that its operation suits.
template <class T, class Operation>
struct Binding {
    Weak<T> Owner;
    Operation Call;
};

/// Ties a member function, or a lambda, to an object's life: `Bind(this, &Hud::ShowLap)`, `Bind(this, [this] {...})`.
/// The operation may leave out all of the handler's arguments, and its result may be one that the handler drops.
template <class T, class Operation>
Binding<T, Operation> Bind(T* owner, Operation operation) {
    return {owner, std::move(operation)};
}
template <class T, class Operation>
Binding<T, Operation> Bind(Weak<T> owner, Operation operation) {
    return {owner, std::move(operation)};
}
template <class T, class Operation>
Binding<T, Operation> Bind(const Shared<T>& owner, Operation operation) {
    return {owner, std::move(operation)};
}

template <class Signature>
class Handler;

/// Something to call later: a `Bind`, a free function or an owned lambda. Calling one that is empty, or whose object
/// has been destroyed, does nothing and gives a default result. Two are equal when their object and operation are; a
/// lambda equals only the copies of its own handler. A lambda that captures `this` belongs in a `Bind`.
template <class R, class... Args>
class Handler<R(Args...)> {
    template <class F, class... Leading>
    static constexpr bool Accepts =
        std::is_invocable_r_v<R, F&, Leading..., Args...> || std::is_invocable_r_v<R, F&, Leading...>;

public:
    Handler() = default;
    Handler(std::nullptr_t) {}

    template <class F>
        requires(!std::same_as<F, Handler> && !std::is_member_pointer_v<F> && std::is_invocable_r_v<R, F&, Args...>)
    Handler(F function) {
        if constexpr (std::is_constructible_v<bool, F&>) {
            if (!static_cast<bool>(function)) return;
        }
        Hold(std::move(function));
    }

    template <class T, class Method>
        requires(std::is_member_function_pointer_v<Method> && Accepts<Method, T*>)
    Handler(const Binding<T, Method>& binding) : _owner(binding.Owner.GetIdentity()) {
        if (_owner.IsNone()) return;

        _object = const_cast<std::remove_const_t<T>*>(binding.Owner.Get());
        Store(binding.Call);
        _invoke = [](const Handler& self, Args... args) -> R {
            auto* const object = static_cast<T*>(self._object);
            const auto method = self.Load<Method>();
            const auto keepAlive = KeepAlive(*object);
            if constexpr (std::is_invocable_v<Method, T*, Args...>) {
                return static_cast<R>((object->*method)(std::forward<Args>(args)...));
            } else {
                return static_cast<R>((object->*method)());
            }
        };
    }

    template <class T, class F>
        requires(!std::is_member_function_pointer_v<F> && Accepts<F>)
    Handler(Binding<T, F> binding) : _owner(binding.Owner.GetIdentity()) {
        if (!_owner.IsNone()) Hold(std::move(binding.Call));
    }

    /// Whether a call would reach anything.
    explicit operator bool() const { return _invoke && (_owner.IsNone() || _owner.IsAlive()); }

    R operator()(Args... args) const {
        if (*this) return _invoke(*this, std::forward<Args>(args)...);
        if constexpr (std::is_void_v<R> || std::is_default_constructible_v<R>) {
            return R();
        } else {
            ThrowMissing("handler");
        }
    }

    /// The object that the handler is bound to; none for a free function or a plain lambda.
    Identity Owner() const { return _owner; }

    bool operator==(const Handler& other) const {
        return _owner == other._owner && _operation == other._operation && _closure == other._closure;
    }

private:
    /// The call may drop the last owner of a plain object.
    template <class T>
    static std::shared_ptr<const Tracked> KeepAlive(const T& object) {
        if constexpr (std::derived_from<T, Tracked>) {
            return object.weak_from_this().lock();
        } else {
            return nullptr;
        }
    }

    template <class F>
    static R Call(F& function, [[maybe_unused]] Args... args) {
        if constexpr (std::is_invocable_v<F&, Args...>) {
            return static_cast<R>(function(std::forward<Args>(args)...));
        } else {
            return static_cast<R>(function());
        }
    }

    template <class F>
    void Hold(F function) {
        if constexpr (std::is_pointer_v<F>) {
            Store(function);
            _invoke = [](const Handler& self, Args... args) -> R {
                auto pointer = self.Load<F>();
                return Call(pointer, std::forward<Args>(args)...);
            };
        } else {
            _closure = std::make_shared<F>(std::move(function));
            _invoke = [](const Handler& self, Args... args) -> R {
                const auto closure = self._closure;  // The call may overwrite this very handler.
                return Call(*static_cast<F*>(closure.get()), std::forward<Args>(args)...);
            };
        }
    }

    template <class Pointer>
    void Store(Pointer pointer) {
        static_assert(sizeof pointer <= sizeof _operation);
        std::memcpy(_operation.data(), &pointer, sizeof pointer);
    }

    template <class Pointer>
    Pointer Load() const {
        Pointer pointer;
        std::memcpy(&pointer, _operation.data(), sizeof pointer);
        return pointer;
    }

    R (*_invoke)(const Handler&, Args...) = nullptr;
    Identity _owner;
    void* _object = nullptr;
    std::array<std::uintptr_t, 2> _operation{};  ///< The bits of a function or member-function pointer.
    std::shared_ptr<void> _closure;
};

/// The commonest handlers: `Action<>`, `Action<int, bool>`.
template <class... Args>
using Action = Handler<void(Args...)>;

}  // namespace engine
