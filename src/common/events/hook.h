#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "common/layer.h"
#include "engine/core/handler.h"

namespace common {

template <class Signature = void()>
class Hook;

/// Handlers that are called as one: in the order of adding, over a snapshot, with the result of the last. Unlike an
/// `Event` it has a result and catches nothing. Calling an empty hook gives a default result.
template <class R, class... Args>
class Hook<R(Args...)> {
public:
    using Provider = Handler<R(Args...)>;

    void operator+=(Provider handler) {
        std::erase_if(_handlers, [](const Provider& other) { return !other; });
        _handlers.push_back(std::move(handler));
    }
    /// Removes the latest equal handler, if there is one.
    void operator-=(const Provider& handler) {
        const auto found = std::find(_handlers.rbegin(), _handlers.rend(), handler);
        if (found != _handlers.rend()) _handlers.erase(std::next(found).base());
    }
    /// Replaces all handlers.
    void Set(Provider handler) { _handlers = {std::move(handler)}; }
    void Clear() { _handlers.clear(); }

    explicit operator bool() const {
        return std::any_of(_handlers.begin(), _handlers.end(), [](const Provider& handler) { return !!handler; });
    }

    R operator()(Args... args) const {
        auto handlers = _handlers;
        std::erase_if(handlers, [](const Provider& handler) { return !handler; });
        if (handlers.empty()) return R();

        for (std::size_t index = 0; index + 1 < handlers.size(); ++index) handlers[index](args...);
        return handlers.back()(args...);
    }

private:
    std::vector<Provider> _handlers;
};

}  // namespace common
