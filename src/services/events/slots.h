#pragma once

#include <source_location>
#include <unordered_map>
#include <utility>

#include "common/events/delegates.h"
#include "common/events/hook.h"
#include "engine/core/global.h"
#include "engine/core/list.h"
#include "engine/core/string.h"
#include "services/layer.h"

// The three kinds of slot on the event bus; docs/services.md shows them in use. A slot is only a constant name. Its
// handlers are kept in a `Global`, so they outlive scenes and end with the engine. Main thread only.

namespace services {

template <class Handlers>
class NamedSlot {
public:
    constexpr explicit NamedSlot(std::source_location declaration) : _declaration(declaration) {}
    NamedSlot(const NamedSlot&) = delete;

    void Clear() const { Held().Clear(); }

protected:
    Handlers& Held() const { return Global<std::unordered_map<const NamedSlot*, Handlers>>()[this]; }

    std::source_location _declaration;
};

/// Tells any number of handlers, the newest first. An error in one ends the raise and reaches the raiser.
template <class... Args>
class Multicast : public NamedSlot<DelegateCollection<void(Args...)>> {
public:
    constexpr Multicast(std::source_location declaration = std::source_location::current())
        : Multicast::NamedSlot(declaration) {}

    /// A handler that is added twice runs twice.
    void operator+=(Action<Args...> handler) const { this->Held().Add(std::move(handler)); }
    void operator-=(const Action<Args...>& handler) const { this->Held().Remove(handler); }
    void Raise(Args... args) const { this->Held().Raise(args...); }
};

[[noreturn]] void ThrowNoProvider(const std::source_location& declaration);

template <class Signature = void()>
class Provider;

/// A service that one object offers. False while nothing living provides it.
template <class R, class... Args>
class Provider<R(Args...)> : public NamedSlot<DelegateObject<R(Args...)>> {
public:
    constexpr Provider(std::source_location declaration = std::source_location::current())
        : Provider::NamedSlot(declaration) {}

    /// Replaces the earlier provider.
    void Set(Handler<R(Args...)> handler) const { this->Held().Set(std::move(handler)); }
    explicit operator bool() const { return static_cast<bool>(this->Held()); }

    /// Throws `MissingError` without a provider.
    R operator()(Args... args) const {
        if (!*this) ThrowNoProvider(this->_declaration);
        return this->Held()(args...);
    }
    /// Gives a default result without a provider.
    R CallIfSet(Args... args) const { return this->Held()(args...); }
};

template <class Signature = void()>
class Chain;

/// Calls its handlers oldest first and gives the result of the last; a default one when there are none.
template <class R, class... Args>
class Chain<R(Args...)> : public NamedSlot<Hook<R(Args...)>> {
public:
    constexpr Chain(std::source_location declaration = std::source_location::current())
        : Chain::NamedSlot(declaration) {}

    void operator+=(Handler<R(Args...)> handler) const { this->Held() += std::move(handler); }
    void operator-=(const Handler<R(Args...)>& handler) const { this->Held() -= handler; }
    /// Replaces all handlers.
    void Set(Handler<R(Args...)> handler) const { this->Held().Set(std::move(handler)); }
    explicit operator bool() const { return static_cast<bool>(this->Held()); }

    R operator()(Args... args) const { return this->Held()(args...); }
};

}  // namespace services
