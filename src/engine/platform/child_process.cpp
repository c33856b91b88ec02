/*
 * Starts a program with its input and output tied to this process, and exchanges lines of text
 * with it. `_process` holds its id until its status has been collected and is 0 from then on,
 * which tells the other methods that there is nothing left to wait for or signal. Output is read
 * in blocks, and what follows the line asked for waits in `_unread`.
 */
#include "engine/platform/child_process.h"

#include <array>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <utility>

#include <fcntl.h>
#include <poll.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/core/errors.h"

namespace engine {

std::string ProgramBesideThis(std::string_view name) {
    return std::filesystem::read_symlink("/proc/self/exe").replace_filename(name);
}

ChildProcess::ChildProcess(std::vector<std::string> words, Output output, Life life) : _name(words.at(0)), _life(life) {
    std::vector<char*> arguments;
    for (auto& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);

    // A socket for the input, because writing to one can be told not to raise a signal.
    int inputs[2]{}, outputs[2]{};
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, inputs) != 0 || pipe2(outputs, O_CLOEXEC) != 0) {
        throw IoError("There is no pipe for " + _name);
    }
    _process = fork();
    if (_process == 0) {
        if (life == Life::Shared) prctl(PR_SET_PDEATHSIG, SIGTERM);
        if (life == Life::Own) setsid();  // Out of reach of the terminal's signals.
        // The copies made by `dup2` do not inherit the close-on-exec flag, so they outlive
        // `execvp` while the originals close.
        dup2(inputs[0], STDIN_FILENO);
        dup2(output == Output::Read ? outputs[1] : open("/dev/null", O_WRONLY), STDOUT_FILENO);
        // Libraries open sockets that a program would pass on. Their ports would then stay taken after its end.
        close_range(STDERR_FILENO + 1, ~0U, 0);
        execvp(arguments[0], arguments.data());
        // This is reached only if the program could not be started. `_exit` skips the exit
        // handlers copied from the parent.
        _exit(EXIT_FAILURE);
    }
    // The parent must give up the child's ends, or reading would never come to an end after the
    // child has gone.
    close(inputs[0]);
    close(outputs[1]);
    _input = inputs[1];
    _output = outputs[0];
}

ChildProcess::~ChildProcess() {
    if (_life == Life::Shared) {
        if (_process > 0) kill(_process, SIGTERM);
        Wait();
    }
    close(_input);
    close(_output);
}

void ChildProcess::TakeStatus(int status) {
    // Once its status is collected, the system may give the id to another process, so it must not
    // be signalled again.
    _process = 0;
    // A child ended by a signal has no exit code, and `_exitCode` stays as it was.
    if (WIFEXITED(status)) _exitCode = WEXITSTATUS(status);
}

bool ChildProcess::IsRunning() {
    int status = 0;
    if (_process > 0 && waitpid(_process, &status, WNOHANG) > 0) TakeStatus(status);
    return _process > 0;
}

int ChildProcess::Wait() {
    int status = 0;
    if (_process > 0 && waitpid(_process, &status, 0) > 0) TakeStatus(status);
    return _exitCode;
}

void ChildProcess::Kill() {
    if (_process > 0) kill(_process, SIGKILL);
    Wait();
}

bool ChildProcess::HasOutput(std::chrono::microseconds patience) const {
    // Lines already read are no longer in the pipe, so polling alone would miss them.
    if (_unread.find('\n') != std::string::npos) return true;
    const timespec time{.tv_nsec = patience.count() * 1000};
    pollfd output{.fd = _output, .events = POLLIN};
    return ppoll(&output, 1, &time, nullptr) > 0;
}

std::string ChildProcess::ReadLine() {
    if (auto line = ReadLineOrEnd()) return *line;
    throw IoError(_name + " ended early, or did not start");
}

std::optional<std::string> ChildProcess::ReadLineOrEnd() {
    auto end = _unread.find('\n');
    for (; end == std::string::npos; end = _unread.find('\n')) {
        std::array<char, 4096> letters{};
        const auto count = read(_output, letters.data(), letters.size());
        // Text after the last line break is not returned when the output ends.
        if (count <= 0) return std::nullopt;
        _unread.append(letters.data(), static_cast<std::size_t>(count));
    }
    auto line = _unread.substr(0, end);
    // After reading "a\nb\n" this returns "a" and keeps "b\n", which the next call returns without
    // reading.
    _unread.erase(0, end + 1);
    return line;
}

void ChildProcess::WriteLine(std::string_view line) const {
    const auto text = std::string(line) + '\n';
    send(_input, text.data(), text.size(), MSG_NOSIGNAL);
}

}  // namespace engine
