/*
 * Starts another program with its standard output on a pipe and reads that pipe line by line.
 */
#include "tests/support/child_process.h"

#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <utility>

#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace test {

std::string ProgramBesideThis(std::string_view name) {
    return std::filesystem::read_symlink("/proc/self/exe").replace_filename(name);
}

ChildProcess::ChildProcess(std::vector<std::string> words) : _name(words.at(0)) {
    std::vector<char*> arguments;
    for (auto& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);

    int ends[2]{};
    // Both ends close by themselves when a program is executed. The copy that dup2 puts on
    // standard output lacks the flag, so it stays open.
    if (pipe2(ends, O_CLOEXEC) != 0) throw std::runtime_error("There is no pipe for " + _name);
    _process = fork();
    if (_process == 0) {
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        dup2(ends[1], STDOUT_FILENO);
        execvp(arguments[0], arguments.data());
        _exit(EXIT_FAILURE);
    }
    // While this process held a writing end, reading would never come to the end of the output.
    close(ends[1]);
    _output = ends[0];
}

ChildProcess::~ChildProcess() {
    if (_process > 0) kill(_process, SIGTERM);
    Wait();
    close(_output);
}

void ChildProcess::Wait() {
    // Clearing the id first makes a second call do nothing, and keeps the destructor from
    // signalling a process that was already waited for.
    if (_process > 0) waitpid(std::exchange(_process, 0), nullptr, 0);
}

std::string ChildProcess::ReadLine() const {
    if (auto line = ReadLineOrEnd()) return *line;
    throw std::runtime_error(_name + " ended early, or did not start");
}

std::optional<std::string> ChildProcess::ReadLineOrEnd() const {
    std::string line;
    for (char letter = 0; read(_output, &letter, 1) == 1; line += letter) {
        if (letter == '\n') return line;
    }
    return std::nullopt;
}

}  // namespace test
