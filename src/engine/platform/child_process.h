#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The path of a program of the same build as this one.
std::string ProgramBesideThis(std::string_view name);

/// Another program, which is ended with this object or this process unless it has a life of its own.
class ChildProcess {
public:
    enum class Output { Read, Ignored };
    enum class Life { Shared, Own };

    /// The first word names the program, by its path or on PATH.
    explicit ChildProcess(std::vector<std::string> words, Output output = Output::Read, Life life = Life::Shared);
    ChildProcess(const ChildProcess&) = delete;
    ~ChildProcess();

    /// Waits for the next line that it prints. Throws `IoError` when it ends without one.
    std::string ReadLine();
    /// The same, but absent when it has ended.
    std::optional<std::string> ReadLineOrEnd();
    /// Waits at most that long; false when nothing has come.
    bool HasOutput(std::chrono::microseconds patience) const;
    /// Writes to its standard input. Nobody hears it once the program has ended.
    void WriteLine(std::string_view line) const;

    /// The system's number for the process, by which its memory and time can be looked up.
    int Id() const { return _process; }
    bool IsRunning();
    /// Waits until it ends by itself. Returns its exit code, or -1 after a signal.
    int Wait();
    /// Ends it at once, without a chance to clean up.
    void Kill();

private:
    void TakeStatus(int status);

    std::string _name;
    Life _life;
    int _process = 0;
    int _exitCode = -1;
    int _input = 0;
    int _output = 0;
    std::string _unread;
};

}  // namespace engine
