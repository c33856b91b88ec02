#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace test {

/// The path of a program of the same build.
std::string ProgramBesideThis(std::string_view name);

/// Another program, which is ended with this object or this process.
class ChildProcess {
public:
    /// The first word names the program, by its path or on PATH.
    explicit ChildProcess(std::vector<std::string> words);
    ChildProcess(const ChildProcess&) = delete;
    ~ChildProcess();

    /// Waits for the next line that it prints. Throws when it ends without one.
    std::string ReadLine() const;
    /// The same, but absent when it has ended.
    std::optional<std::string> ReadLineOrEnd() const;
    /// Until it ends by itself.
    void Wait();

private:
    std::string _name;
    int _process = 0;
    int _output = 0;
};

}  // namespace test
