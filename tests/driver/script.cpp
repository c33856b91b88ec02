/*
 * Reads scripts of one command a line and runs them against a Driver. CommandSet objects fill a
 * shared table by name; RunScript looks up the first word of each line there and passes the rest
 * to the command as Words. ForEachLine does the splitting, the check for leftover words and the
 * naming of the line in errors.
 */
#include "tests/driver/script.h"

#include <iomanip>
#include <map>
#include <sstream>

#include <fmt/core.h>

#include "engine/text/parse.h"

namespace driver {
namespace {

// A static inside the function is built at its first use, so CommandSets in other files can
// register during start-up in whatever order they are initialised. The keys are views, so the text
// of each name must outlive the table.
std::map<std::string_view, Command>& Commands() {
    static std::map<std::string_view, Command> commands;
    return commands;
}

// Quoted text counts as one word, and a # where a word would begin ends the line: `tap "Big
// Button" # now` gives `tap` and `Big Button`. A # inside a word or quotes is kept.
std::vector<std::string> WordsOfLine(const std::string& line) {
    std::istringstream stream(line);
    std::vector<std::string> words;
    for (std::string word; (stream >> std::ws).peek() != '#' && stream >> std::quoted(word);) words.push_back(word);
    return words;
}

}  // namespace

std::string Words::Text() {
    if (IsEmpty()) throw Failure("The command needs more words");
    return _words[_next++];
}

// Quotes each word again, so that splitting the result gives the same words back, even those with
// spaces.
std::string Words::Rest() {
    std::ostringstream rest;
    for (; !IsEmpty(); rest << ' ') rest << std::quoted(Text());
    return rest.str();
}

double Words::Number() {
    const auto word = Text();
    const auto number = ParseNumber<double>(word);
    if (!number) throw Failure(fmt::format("'{}' is not a number", word));
    return *number;
}

CommandSet::CommandSet(std::initializer_list<Command> commands) {
    // With emplace, the first command under a name stays and a later one of the same name is
    // ignored.
    for (const auto& command : commands) Commands().emplace(command.Name, command);
}

std::string CommandHelp() {
    std::string help;
    for (const auto& [name, command] : Commands()) help += HelpLine(name, command.Arguments, command.Help);
    return help;
}

std::string HelpLine(std::string_view name, std::string_view arguments, std::string_view help) {
    // Pads name and arguments to 34 characters; longer ones are not cut, but push the help to the
    // right.
    return fmt::format("  {:<34}{}\n", fmt::format("{} {}", name, arguments), help);
}

void ForEachLine(std::istream& script, std::string_view name, const std::function<void(Words&)>& run) {
    // Lives outside the try so that the handler can still read it. Blank lines and comments are
    // counted too, so the number matches the script.
    int number = 0;
    try {
        for (std::string line; std::getline(script, line);) {
            ++number;
            Words words(WordsOfLine(line));
            if (words.IsEmpty()) continue;
            run(words);
            // Checked after the run, so a command with too many words has already taken effect
            // when this fails.
            if (!words.IsEmpty()) throw Failure("Too many words for: " + line);
        }
    } catch (const std::exception& error) {
        throw Failure(fmt::format("{}:{}: {}", name, number, error.what()));
    }
}

void RunScript(Driver& driver, std::istream& script, std::string_view name) {
    ForEachLine(script, name, [&](Words& words) {
        const auto wanted = words.Text();
        const auto command = Commands().find(wanted);
        if (command == Commands().end()) throw Failure(fmt::format("There is no command '{}'", wanted));
        command->second.Run(driver, words);
        // Checked after each command, inside the callback, so that a failure carries the line of
        // the command that caused it.
        driver.CheckLog();
    });
}

}  // namespace driver
