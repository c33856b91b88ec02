/*
 * Collects log messages through a hook, with errors in a second list as well. `Expect` strikes
 * errors off that list, and the destructor turns those left into test failures.
 */
#include "tests/support/logged_errors.h"

#include <algorithm>
#include <cstdlib>

#include <gtest/gtest.h>

namespace test {

using engine::LogLevel;

// `_hook` is the last member, so the lists and the mutex exist before the first message can
// arrive.
LoggedErrors::LoggedErrors()
    : _hook(engine::Log::AddHook([this](LogLevel level, std::string_view message) {
          const std::scoped_lock lock(_mutex);
          _messages.emplace_back(message);
          if (level == LogLevel::Error) _errors.emplace_back(message);
      })) {
    engine::Log::SetLevel(std::getenv("TESSALOON_TEST_LOG") ? LogLevel::Debug : LogLevel::Silent);
}

LoggedErrors::~LoggedErrors() {
    engine::Log::RemoveHook(_hook);
    constexpr std::size_t mostShown = 10;
    // The minimum keeps `resize` from padding a short list with empty errors: 3 stay 3, 25 become
    // 10.
    _errors.resize(std::min(_errors.size(), mostShown));
    for (const auto& error : _errors) ADD_FAILURE() << "Unexpected error in the log: " << error;
}

int LoggedErrors::Expect(std::string_view text) {
    const std::scoped_lock lock(_mutex);
    // Matches are removed, so a second call needs a newly logged error.
    const auto count = std::erase_if(_errors, [&](const std::string& error) { return error.find(text) != error.npos; });
    if (count == 0) ADD_FAILURE() << "No error in the log contains: " << text;
    return static_cast<int>(count);
}

int LoggedErrors::CountMessages(std::string_view text) const {
    const std::scoped_lock lock(_mutex);
    return static_cast<int>(std::ranges::count_if(
        _messages, [&](const std::string& message) { return message.find(text) != message.npos; }));
}

}  // namespace test
