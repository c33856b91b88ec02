#include "tests/driver/walk/process.h"

#include <cstdio>
#include <filesystem>

#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/tasks/waiting_work.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

bool SendAll(int socket, const void* data, std::size_t size) {
    const auto* bytes = static_cast<const char*>(data);
    while (size > 0) {
        const auto sent = send(socket, bytes, size, MSG_NOSIGNAL);
        if (sent <= 0) return false;
        bytes += sent;
        size -= static_cast<std::size_t>(sent);
    }
    return true;
}

void SendText(int socket, const std::string& text) {
    const std::size_t size = text.size();
    if (SendAll(socket, &size, sizeof size)) SendAll(socket, text.data(), size);
}

/// Absent when the other end has gone.
std::optional<std::string> ReceiveText(int socket) {
    std::size_t size = 0;
    if (recv(socket, &size, sizeof size, MSG_WAITALL) != sizeof size) return std::nullopt;
    std::string text(size, ' ');
    // Waiting for nothing would last until the next text.
    if (size > 0 && recv(socket, text.data(), size, MSG_WAITALL) != static_cast<ssize_t>(size)) return std::nullopt;
    return text;
}

/// The copy calls `work` with its end of the socket, and ends.
std::pair<int, int> StartCopy(const std::function<void(int)>& work) {
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_STREAM, 0, ends) != 0) throw Failure("There are no more sockets");
    std::fflush(nullptr);
    const int process = fork();
    if (process < 0) throw Failure("There are no more processes");
    if (process > 0) {
        close(ends[1]);
        return {process, ends[0]};
    }
    close(ends[0]);
    try {
        work(ends[1]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
    }
    std::fflush(nullptr);
    _exit(0);
}

/// The copy shares the sockets with us. What it has left in them was sent in a time that never was.
void EmptyDatagramSockets() {
    for (const auto& entry : std::filesystem::directory_iterator("/proc/self/fd")) {
        const int socket = std::stoi(entry.path().filename().string());
        int type = 0;
        socklen_t size = sizeof type;
        if (getsockopt(socket, SOL_SOCKET, SO_TYPE, &type, &size) != 0 || type != SOCK_DGRAM) continue;
        char byte = 0;
        while (recv(socket, &byte, sizeof byte, MSG_DONTWAIT) >= 0) continue;
    }
}

}  // namespace

std::optional<std::string> InCopy(const std::function<std::string()>& work) {
    using std::filesystem::copy_options;
    Workers::EndThreads();
    const test::TemporaryFolder folder;
    std::filesystem::copy(".", folder.Path(), copy_options::recursive | copy_options::create_hard_links);
    const auto [process, socket] = StartCopy([&](int parent) {
        std::filesystem::current_path(folder.Path());
        SendText(parent, work());
    });
    auto text = ReceiveText(socket);
    close(socket);
    waitpid(process, nullptr, 0);
    EmptyDatagramSockets();
    return text;
}

Helper::Helper(const std::function<Answers()>& begin) {
    std::tie(_process, _socket) = StartCopy([&](int parent) {
        // The system's software for drawing has threads, which copies would miss. So it finds none.
        setenv("__EGL_VENDOR_LIBRARY_DIRS", "/nonexistent", 1);
        const test::TemporaryFolder folder;
        std::filesystem::current_path(folder.Path());
        const auto answer = begin();
        while (const auto question = ReceiveText(parent)) SendText(parent, answer(*question));
    });
}

Helper::~Helper() {
    shutdown(_socket, SHUT_RDWR);  // Later helpers hold it open, too.
    close(_socket);
    waitpid(_process, nullptr, 0);
}

void Helper::Ask(const std::string& question) {
    SendText(_socket, question);
}

std::string Helper::Answer() {
    auto answer = ReceiveText(_socket);
    if (!answer) throw Failure("A helping process has ended");
    return *std::move(answer);
}

}  // namespace driver
