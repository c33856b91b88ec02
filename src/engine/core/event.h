#pragma once

#include <array>
#include <memory>
#include <span>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/handler.h"
#include "engine/core/log.h"
#include "engine/core/object.h"

namespace engine {

struct MethodInfo;

/// A listener that content has bound: a described method of an object.
struct ContentCall {
    /// Calls the method with `Constants` when there are any, otherwise with the first of the event's arguments.
    void Invoke(std::span<const void* const> eventArguments) const;

    Weak<Object> Target;
    const MethodInfo* Method = nullptr;
    std::vector<std::shared_ptr<void>> Constants;
};

/// The part of an `Event` that does not depend on its arguments: the listeners that content has bound.
class EventBase {
public:
    std::span<const ContentCall> ContentCalls() const;
    void SetContentCalls(std::vector<ContentCall> calls);

protected:
    /// Static, because a listener may destroy the event.
    static void RunContentCalls(std::shared_ptr<const std::vector<ContentCall>> calls,
                                std::span<const void* const> arguments);

    std::shared_ptr<const std::vector<ContentCall>> _contentCalls;
};

/// Something that happens, and who listens. The listeners that content has bound run first, then those added at run
/// time, each in order. A raise works on a snapshot and allocates nothing, so listeners may add, remove and destroy
/// what they like. One that throws is logged and the others still run.
template <class... Args>
class Event : public EventBase {
public:
    using Listener = Handler<void(Args...)>;

    /// A listener that is added twice is called twice.
    void Add(Listener listener) {
        if (!listener) return;

        auto& listeners = Edit();
        std::erase_if(listeners, [](const Listener& other) { return !other; });
        listeners.push_back(std::move(listener));
    }

    /// Removes the latest equal listener, if there is one.
    void Remove(const Listener& listener) {
        for (auto index = std::ssize(Listeners()) - 1; index >= 0; --index) {
            if ((*_listeners)[index] != listener) continue;

            auto& listeners = Edit();
            listeners.erase(listeners.begin() + index);
            return;
        }
    }

    /// Removes the listeners that were added at run time; content's own stay.
    void RemoveAll() { _listeners.reset(); }

    void operator+=(Listener listener) { Add(std::move(listener)); }
    void operator-=(const Listener& listener) { Remove(listener); }

    bool HasListeners() const {
        for (const auto& listener : Listeners()) {
            if (listener) return true;
        }
        return !ContentCalls().empty();
    }

    void Raise(Args... args) const {
        const auto listeners = _listeners;
        if (_contentCalls) {
            RunContentCalls(_contentCalls, std::array<const void*, sizeof...(Args)>{std::addressof(args)...});
        }
        if (!listeners) return;
        for (const auto& listener : *listeners) Guarded("Event listener", [&] { listener(args...); });
    }

private:
    std::span<const Listener> Listeners() const {
        return _listeners ? std::span<const Listener>(*_listeners) : std::span<const Listener>();
    }

    /// Copies the list only while a raise, or a copy of the event, still holds it.
    std::vector<Listener>& Edit() {
        if (_listeners.use_count() != 1) {
            _listeners = std::make_shared<std::vector<Listener>>(Listeners().begin(), Listeners().end());
        }
        return *_listeners;
    }

    std::shared_ptr<std::vector<Listener>> _listeners;
};

}  // namespace engine
