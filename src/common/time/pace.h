#pragma once

#include <cmath>
#include <deque>

#include "common/layer.h"
#include "engine/core/date_time.h"

namespace common {

/// How often somebody may do something: so many times within so many seconds.
class Pace {
public:
    Pace(std::size_t most, double seconds) : _most(most), _seconds(seconds) {}

    /// Counts it, unless it has happened too often just now.
    bool Allows() {
        const auto now = DateTime::UtcNow();
        // The clock may have been set back since.
        while (!_latest.empty() && std::abs((now - _latest.front()).TotalSeconds()) >= _seconds) _latest.pop_front();
        if (_latest.size() >= _most) return false;
        _latest.push_back(now);
        return true;
    }

private:
    std::size_t _most;
    double _seconds;
    std::deque<DateTime> _latest;
};

}  // namespace common
