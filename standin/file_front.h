#pragma once

#include <atomic>
#include <filesystem>
#include <limits>
#include <string>
#include <thread>

#include "standin/layer.h"

namespace standin {

/// Who may use the file server.
struct FileLogin {
    std::string User;
    std::string Password;
};

/// Serves one folder over FTP to the testers' tools on this machine. It answers on a thread of its own, one client at a
/// time, and never leaves the folder.
class FileFront {
public:
    /// On any free port of the loopback address. Throws `IoError` when there is none.
    FileFront(std::filesystem::path folder, FileLogin login);
    FileFront(const FileFront&) = delete;

    int Port() const { return _port; }

    /// A download breaks off after so many bytes. For tests.
    std::atomic<std::size_t> MostBytesSent = std::numeric_limits<std::size_t>::max();

private:
    const std::filesystem::path _folder;
    const FileLogin _login;
    int _port;
    std::jthread _thread;  ///< Stops, and is waited for, when this is destroyed.
};

}  // namespace standin
