#pragma once

#include <functional>
#include <initializer_list>
#include <istream>
#include <string>
#include <string_view>
#include <vector>

#include "tests/driver/driver.h"

namespace driver {

/// The words that follow a command's name.
class Words {
public:
    explicit Words(std::vector<std::string> words) : _words(std::move(words)) {}

    bool IsEmpty() const { return _next == _words.size(); }
    /// These take the next word, and fail when there is none.
    std::string Text();
    double Number();
    double NumberOr(double fallback) { return IsEmpty() ? fallback : Number(); }
    /// Takes all that are left, as a line.
    std::string Rest();

private:
    std::vector<std::string> _words;
    std::size_t _next = 0;
};

struct Command {
    std::string_view Name;
    std::string_view Arguments;
    std::string_view Help;
    void (*Run)(Driver& driver, Words& words);
};

/// A static one of these adds commands to the language of scripts.
class CommandSet {
public:
    CommandSet(std::initializer_list<Command> commands);
};

/// A line for each command.
std::string CommandHelp();
std::string HelpLine(std::string_view name, std::string_view arguments, std::string_view help);

/// Hands over the words of each line that has any, and wants them all taken. What it throws gets `name` and the line's
/// number.
void ForEachLine(std::istream& script, std::string_view name, const std::function<void(Words&)>& run);

/// Runs one command a line, and checks the log after each. A `Failure` begins with `name` and the line's number.
void RunScript(Driver& driver, std::istream& script, std::string_view name);

}  // namespace driver
