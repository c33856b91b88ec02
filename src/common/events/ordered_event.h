#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "common/layer.h"
#include "engine/core/handler.h"

namespace common {

/// An event whose listeners run by ascending priority, then in the order of adding. Changes wait for the next raise,
/// where removals come after additions: a listener that is removed and added again between two raises is gone.
template <class... Args>
class OrderedEvent {
public:
    using Listener = Action<Args...>;

    void AddListener(Listener action, int priority = 0) { _addActions.push_back({priority, std::move(action)}); }
    /// Removes every equal listener.
    void RemoveListener(Listener action) { _removeActions.push_back(std::move(action)); }
    /// Spares the additions that are still waiting.
    void RemoveAllListeners() {
        for (const auto& entry : _actions) _removeActions.push_back(entry.Call);
    }

    /// What a listener throws ends the raise and reaches the caller. Without changes it allocates nothing.
    void Invoke(Args... args) {
        if (_raises == 0) ApplyChanges();

        ++_raises;
        try {
            for (const auto& entry : _actions) entry.Call(args...);
        } catch (...) {
            --_raises;
            throw;
        }
        --_raises;
    }

private:
    struct Entry {
        int Priority;
        Listener Call;
    };

    void ApplyChanges() {
        if (_addActions.empty() && _removeActions.empty()) return;

        for (auto& entry : _addActions) {
            const auto place = std::ranges::upper_bound(_actions, entry.Priority, {}, &Entry::Priority);
            _actions.insert(place, std::move(entry));
        }
        std::erase_if(_actions, [&](const Entry& entry) {
            return !entry.Call || std::ranges::find(_removeActions, entry.Call) != _removeActions.end();
        });
        _addActions.clear();
        _removeActions.clear();
    }

    std::vector<Entry> _actions;
    std::vector<Entry> _addActions;
    std::vector<Listener> _removeActions;
    int _raises = 0;  ///< How many are under way: a raise from a listener must not change the list.
};

}  // namespace common
