#pragma once

#include <functional>
#include <optional>
#include <string>

#include "tests/driver/driver.h"

/// Copies of this process, in which a game can go different ways from one moment.
namespace driver {

/// Gives the text that `work` returns in a copy of this process, where alone all of its effects are. The driver's game
/// must have been made for it. Absent when the copy has crashed.
std::optional<std::string> InCopy(const std::function<std::string()>& work);

/// A copy of this process that answers questions, until this is destroyed. Make it while no other thread runs.
class Helper {
public:
    using Answers = std::function<std::string(const std::string& question)>;

    /// The copy calls `begin` to prepare its answers.
    explicit Helper(const std::function<Answers()>& begin);
    Helper(const Helper&) = delete;
    ~Helper();

    void Ask(const std::string& question);
    /// Waits for the answer. Throws `Failure` when the copy has ended.
    std::string Answer();
    /// What can be waited for, to learn that the answer is there.
    int Socket() const { return _socket; }

private:
    int _socket = -1;
    int _process = 0;
};

}  // namespace driver
