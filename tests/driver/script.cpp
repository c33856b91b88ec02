#include "tests/driver/script.h"

#include <iomanip>
#include <map>
#include <sstream>

#include <fmt/core.h>

#include "engine/text/parse.h"

namespace driver {
namespace {

std::map<std::string_view, Command>& Commands() {
    static std::map<std::string_view, Command> commands;
    return commands;
}

std::vector<std::string> WordsOfLine(const std::string& line) {
    std::istringstream stream(line);
    std::vector<std::string> words;
    for (std::string word; (stream >> std::ws).peek() != '#' && stream >> std::quoted(word);) words.push_back(word);
    return words;
}

void RunLine(Driver& driver, const std::string& line) {
    Words words(WordsOfLine(line));
    if (words.IsEmpty()) return;

    const auto name = words.Text();
    const auto command = Commands().find(name);
    if (command == Commands().end()) throw Failure(fmt::format("There is no command '{}'", name));

    command->second.Run(driver, words);
    if (!words.IsEmpty()) throw Failure(fmt::format("Too many words for: {} {}", name, command->second.Arguments));
    driver.CheckLog();
}

}  // namespace

std::string Words::Text() {
    if (IsEmpty()) throw Failure("The command needs more words");
    return _words[_next++];
}

double Words::Number() {
    const auto word = Text();
    const auto number = ParseNumber<double>(word);
    if (!number) throw Failure(fmt::format("'{}' is not a number", word));
    return *number;
}

CommandSet::CommandSet(std::initializer_list<Command> commands) {
    for (const auto& command : commands) Commands().emplace(command.Name, command);
}

std::string CommandHelp() {
    std::string help;
    for (const auto& [name, command] : Commands()) {
        help += fmt::format("  {:<34}{}\n", fmt::format("{} {}", name, command.Arguments), command.Help);
    }
    return help;
}

void RunScript(Driver& driver, std::istream& script, std::string_view name) {
    int number = 0;
    try {
        for (std::string line; std::getline(script, line);) {
            ++number;
            RunLine(driver, line);
        }
    } catch (const std::exception& error) {
        throw Failure(fmt::format("{}:{}: {}", name, number, error.what()));
    }
}

}  // namespace driver
