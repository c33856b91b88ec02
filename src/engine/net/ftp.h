#pragma once

#include <filesystem>
#include <string>

#include "engine/tasks/task.h"

/// Plain FTP on worker threads. It is neither encrypted nor safe from eavesdroppers, so it is for a trusted network
/// only.
namespace engine::Ftp {

enum class Command { List, ListNames, Download, Upload, Size, Delete, MakeFolder };

struct Request {
    std::string Host;
    int Port = 21;
    std::string User;
    std::string Password;
    Command Verb = Command::List;
    /// Within the folder that the login leads to. Listings are of a folder.
    std::string Path;
    /// What an upload sends, and a download replaces once all of it has come.
    std::filesystem::path LocalFile{};
    double TimeoutSeconds = 20;  ///< For the whole exchange.
};

struct Reply {
    bool IsSuccess() const { return Error.empty(); }

    std::string Error;  ///< The failure in words, if possible the server's.
    int Status = 0;     ///< The server's last one; 0 when it has not answered.
    std::string Listing;
};

/// A failure is in the reply, and is not thrown.
Task<Reply> Send(Request request);

}  // namespace engine::Ftp
