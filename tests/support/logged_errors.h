#pragma once

#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/log.h"

namespace test {

/// Records the log for as long as it exists, and fails the test at its end on an error that nobody has expected.
class LoggedErrors {
public:
    LoggedErrors();
    ~LoggedErrors();

    /// Fails the test unless an error that contains `text` has been logged; those errors then count as expected.
    /// Returns how many there were.
    int Expect(std::string_view text);

    /// How many messages of any level contain `text`.
    int CountMessages(std::string_view text) const;

private:
    mutable std::mutex _mutex;
    std::vector<std::string> _errors;
    std::vector<std::string> _messages;
    int _hook;
};

}  // namespace test
