#pragma once

#include <functional>
#include <string>

#include "tests/driver/race_series.h"
#include "tests/support/temporary_folder.h"

namespace driver {

inline constexpr int BenchFramesPerSecond = 60;

/// The game on a data folder of its own. The process's peak of memory starts anew with it.
struct FreshGame {
    explicit FreshGame(std::string server = {});

    test::TemporaryFolder Data;
    Driver Game;
};

/// On the wall clock.
double SecondsFor(const std::function<void()>& work);

/// Resident, with the program and its libraries.
double PeakMegabytes();

}  // namespace driver
