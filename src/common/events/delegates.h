#pragma once

#include <algorithm>
#include <memory>
#include <utility>
#include <vector>

#include "common/layer.h"
#include "engine/core/handler.h"

namespace common {

template <class Signature = void()>
class DelegateCollection;

/// A multicast slot: `DelegateCollection<>`, `DelegateCollection<void(int, bool)>`. Copies share the handlers.
///
/// A raise walks the live list by position and catches nothing. Newest first, a handler may remove itself and add
/// others; removing an older one makes it run twice, and removing so many that the next position is gone throws
/// `RangeError`. Handlers of destroyed objects are skipped.
template <class R, class... Args>
class DelegateCollection<R(Args...)> {
public:
    using Delegate = Handler<R(Args...)>;

    /// A handler that is added twice is called twice.
    void Add(Delegate handler) {
        const bool isBeingRaised = _delegates.use_count() > 1;
        if (!isBeingRaised) std::erase_if(*_delegates, [](const Delegate& other) { return !other; });
        _delegates->push_back(std::move(handler));
    }
    /// Removes the oldest equal handler, if there is one.
    void Remove(const Delegate& handler) {
        const auto found = std::find(_delegates->begin(), _delegates->end(), handler);
        if (found != _delegates->end()) _delegates->erase(found);
    }
    void operator+=(Delegate handler) { Add(std::move(handler)); }
    void operator-=(const Delegate& handler) { Remove(handler); }
    void Clear() { _delegates->clear(); }

    bool Contain(const Delegate& handler) const { return std::count(_delegates->begin(), _delegates->end(), handler); }
    /// Oldest first.
    const std::vector<Delegate>& Delegates() const { return *_delegates; }

    /// Newest first, as every slot of the menus is raised.
    void Raise(Args... args) const { Invoke(args..., true); }

    /// `filo` means newest first.
    void Invoke(Args... args, bool filo) const {
        Walk(filo, [&](const Delegate& handler) {
            handler(args...);
            return false;
        });
    }

    /// Asks the handlers until one answers `checkValue`.
    bool Any(Args... args, bool checkValue, bool filo) const {
        return Walk(filo, [&](const Delegate& handler) { return handler(args...) == checkValue; });
    }

private:
    template <class Visit>
    bool Walk(bool filo, Visit stopsAt) const {
        const auto delegates = _delegates;  // A handler may destroy the slot.
        const auto step = filo ? -1 : 1;
        for (auto index = filo ? std::ssize(*delegates) - 1 : 0; index >= 0; index += step) {
            if (index >= std::ssize(*delegates)) {
                if (filo) ThrowBadIndex(index, delegates->size());
                break;
            }
            const auto handler = (*delegates)[index];
            if (handler && stopsAt(handler)) return true;
        }
        return false;
    }

    std::shared_ptr<std::vector<Delegate>> _delegates = std::make_shared<std::vector<Delegate>>();
};

template <class Signature = void()>
class DelegateObject;

/// A provider slot: one replaceable handler. Calling an empty slot does nothing and gives a default result.
template <class R, class... Args>
class DelegateObject<R(Args...)> {
public:
    using Delegate = Handler<R(Args...)>;

    DelegateObject() = default;
    explicit DelegateObject(Delegate handler) : _delegate(std::move(handler)) {}

    const Delegate& Ref() const { return _delegate; }
    void Set(Delegate handler) { _delegate = std::move(handler); }
    /// Empties the slot, whichever handler it holds.
    void Remove(const Delegate& = {}) { Clear(); }
    void Clear() { _delegate = nullptr; }

    explicit operator bool() const { return static_cast<bool>(_delegate); }
    R operator()(Args... args) const { return _delegate(std::forward<Args>(args)...); }

private:
    Delegate _delegate;
};

}  // namespace common
