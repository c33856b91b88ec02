#pragma once

#include "engine/core/date_time.h"

namespace test {

/// When virtual clocks begin: noon on an ordinary weekday, so that nothing depends on the real time.
inline engine::DateTime UsualStart() {
    return {2026, 3, 11, 12};
}

}  // namespace test
