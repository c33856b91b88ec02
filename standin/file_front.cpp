#include "standin/file_front.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <ctime>
#include <map>
#include <optional>
#include <vector>

#include <arpa/inet.h>
#include <fmt/chrono.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/core/errors.h"
#include "engine/core/log.h"
#include "engine/platform/files.h"
#include "engine/text/strings.h"

namespace standin {
namespace {

namespace fs = std::filesystem;

constexpr int PollMilliseconds = 50;
constexpr int PatienceMilliseconds = 10'000;
constexpr std::size_t LongestLine = 1024;
constexpr std::size_t LargestUpload = 64 << 20;

class Socket {
public:
    explicit Socket(int descriptor = -1) : _descriptor(descriptor) {}
    Socket(Socket&& other) noexcept : _descriptor(std::exchange(other._descriptor, -1)) {}
    Socket& operator=(Socket&& other) noexcept {
        std::swap(_descriptor, other._descriptor);
        return *this;
    }
    ~Socket() {
        if (_descriptor >= 0) close(_descriptor);
    }

    int Get() const { return _descriptor; }
    explicit operator bool() const { return _descriptor >= 0; }

    /// False when nothing comes in good time, or the server is to stop.
    bool WaitForInput(const std::stop_token& stop, int patience = PatienceMilliseconds) const {
        for (int waited = 0; waited < patience && !stop.stop_requested(); waited += PollMilliseconds) {
            pollfd waitedFor{_descriptor, POLLIN, 0};
            if (poll(&waitedFor, 1, PollMilliseconds) > 0) return true;
        }
        return false;
    }

    bool Send(std::string_view data) const {
        while (!data.empty()) {
            const auto count = send(_descriptor, data.data(), data.size(), MSG_NOSIGNAL);
            if (count <= 0) return false;
            data.remove_prefix(static_cast<std::size_t>(count));
        }
        return true;
    }

private:
    int _descriptor;
};

int PortOf(int listener) {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    return ntohs(address.sin_port);
}

Socket ListenOnLoopback() {
    Socket listener(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0));
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    if (bind(listener.Get(), reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0 ||
        listen(listener.Get(), SOMAXCONN) != 0)
        throw IoError("There is no port for the file server");
    return listener;
}

Socket Accept(const Socket& listener) {
    Socket accepted(accept4(listener.Get(), nullptr, nullptr, SOCK_CLOEXEC));
    const timeval patience{.tv_sec = PatienceMilliseconds / 1000, .tv_usec = 0};
    setsockopt(accepted.Get(), SOL_SOCKET, SO_SNDTIMEO, &patience, sizeof patience);
    return accepted;
}

/// "12-27-26  02:57AM       <DIR>          Config"
std::string ListingLine(const fs::directory_entry& entry) {
    const auto changed = std::chrono::file_clock::to_sys(entry.last_write_time());
    const auto seconds = std::chrono::system_clock::to_time_t(
        std::chrono::time_point_cast<std::chrono::system_clock::duration>(changed));
    const auto size = entry.is_directory() ? "<DIR>" : std::to_string(entry.file_size());
    return fmt::format("{:%m-%d-%y  %I:%M%p} {:>14} {}\r\n", fmt::gmtime(seconds), size,
                       entry.path().filename().string());
}

/// One client, from its greeting to its farewell.
class FtpSession {
public:
    FtpSession(const fs::path& folder, const FileLogin& login, Socket control, std::size_t mostBytes,
               const std::stop_token& stop)
        : _folder(folder), _login(login), _control(std::move(control)), _mostBytes(mostBytes), _stop(stop) {}

    void Run() {
        Answer("220 Ready");
        while (const auto line = ReadLine()) {
            const auto space = line->find(' ');
            const auto verb = Strings::ToUpper(line->substr(0, space));
            if (verb == "QUIT") return Answer("221 Goodbye");
            Carry(verb, space == std::string::npos ? "" : line->substr(space + 1));
        }
    }

private:
    using Command = void (FtpSession::*)(const std::string&);

    void Answer(std::string_view answer) { _control.Send(std::string(answer) + "\r\n"); }

    std::optional<std::string> ReadLine() {
        while (true) {
            if (const auto end = _read.find("\r\n"); end != std::string::npos) {
                auto line = _read.substr(0, end);
                _read.erase(0, end + 2);
                return line;
            }
            std::array<char, LongestLine> piece{};
            if (_read.size() > LongestLine || !_control.WaitForInput(_stop)) return std::nullopt;
            const auto count = recv(_control.Get(), piece.data(), piece.size(), 0);
            if (count <= 0) return std::nullopt;
            _read.append(piece.data(), static_cast<std::size_t>(count));
        }
    }

    void Carry(const std::string& verb, const std::string& argument) {
        static const std::map<std::string_view, Command> forAll{{"USER", &FtpSession::TakeUser},
                                                                {"PASS", &FtpSession::TakePassword}};
        static const std::map<std::string_view, Command> forUsers{
            {"PWD", &FtpSession::TellFolder},    {"CWD", &FtpSession::ChangeFolder}, {"TYPE", &FtpSession::TakeType},
            {"EPSV", &FtpSession::OpenDataPort}, {"LIST", &FtpSession::List},        {"NLST", &FtpSession::ListNames},
            {"SIZE", &FtpSession::TellSize},     {"RETR", &FtpSession::SendFile},    {"STOR", &FtpSession::TakeFile},
            {"DELE", &FtpSession::DeleteFile},   {"MKD", &FtpSession::MakeFolder}};
        if (const auto found = forAll.find(verb); found != forAll.end()) return (this->*found->second)(argument);
        if (!_isIn) return Answer("530 Please log in");
        const auto found = forUsers.find(verb);
        if (found == forUsers.end()) return Answer("502 There is no such command here");
        try {
            (this->*found->second)(argument);
        } catch (const std::exception&) {  // A file that has gone, or may not be touched.
            _data = Socket();
            Answer("550 That cannot be done");
        }
    }

    void TakeUser(const std::string& name) {
        _user = name;
        _isIn = false;
        Answer("331 And the password?");
    }
    void TakePassword(const std::string& password) {
        _isIn = _user == _login.User && password == _login.Password;
        Answer(_isIn ? "230 Welcome" : "530 The login is wrong");
    }

    /// Throws `ArgumentError` for a path that leads out of the folder.
    fs::path Find(const std::string& argument) const {
        auto path = argument.starts_with('/') ? _folder : _folder / _current;
        for (const auto& step : Strings::Split(argument, "/", Strings::EmptyPieces::Drop)) {
            if (!Files::IsPlainFileName(step)) throw ArgumentError("That leads out of the folder");
            path /= step;
        }
        return path;
    }

    void TellFolder(const std::string&) { Answer(fmt::format("257 \"/{}\"", _current.string())); }
    void ChangeFolder(const std::string& argument) {
        const auto folder = Find(argument);
        if (!fs::is_directory(folder)) return Answer("550 There is no such folder");
        _current = folder == _folder ? fs::path() : folder.lexically_relative(_folder);
        Answer("250 Done");
    }
    void TakeType(const std::string&) { Answer("200 All files are sent as they are"); }

    void OpenDataPort(const std::string&) {
        _data = ListenOnLoopback();
        Answer(fmt::format("229 Entering Extended Passive Mode (|||{}|)", PortOf(_data.Get())));
    }
    /// The connection that a transfer goes over; none when the client does not make it.
    Socket TakeDataConnection() {
        const auto listener = std::exchange(_data, Socket());
        if (!listener || !listener.WaitForInput(_stop)) {
            Answer("425 There is no data connection");
            return Socket();
        }
        return Accept(listener);
    }
    void SendData(std::string_view data) {
        Answer("150 Here it comes");
        auto connection = TakeDataConnection();
        if (!connection) return;
        const bool isWhole = connection.Send(data.substr(0, _mostBytes)) && data.size() <= _mostBytes;
        connection = Socket();
        Answer(isWhole ? "226 Done" : "426 The transfer has broken off");
    }

    void List(const std::string& argument) {
        std::string listing;
        for (const auto& entry : fs::directory_iterator(Find(argument))) listing += ListingLine(entry);
        SendData(listing);
    }
    void ListNames(const std::string& argument) {
        std::string listing;
        for (const auto& entry : fs::directory_iterator(Find(argument)))
            listing += entry.path().filename().string() + "\r\n";
        SendData(listing);
    }
    void TellSize(const std::string& argument) { Answer(fmt::format("213 {}", Files::Size(Find(argument)))); }
    void SendFile(const std::string& argument) { SendData(Files::ReadText(Find(argument))); }

    void TakeFile(const std::string& argument) {
        const auto path = Find(argument);
        Answer("150 Send it");
        const auto connection = TakeDataConnection();
        if (!connection) return;
        std::string content;
        std::array<char, 16 * LongestLine> piece{};
        while (connection.WaitForInput(_stop) && content.size() <= LargestUpload) {
            const auto count = recv(connection.Get(), piece.data(), piece.size(), 0);
            if (count < 0) break;
            if (count == 0) {
                Files::Write(path, content);
                return Answer("226 Done");
            }
            content.append(piece.data(), static_cast<std::size_t>(count));
        }
        Answer("426 The transfer has broken off");
    }
    void DeleteFile(const std::string& argument) {
        Answer(Files::Delete(Find(argument)) ? "250 Done" : "550 There is no such file");
    }
    void MakeFolder(const std::string& argument) {
        Answer(fs::create_directory(Find(argument)) ? "257 Done" : "550 It is there already");
    }

    const fs::path& _folder;
    const FileLogin& _login;
    const Socket _control;
    const std::size_t _mostBytes;
    const std::stop_token& _stop;
    std::string _read;
    std::string _user;
    bool _isIn = false;
    fs::path _current;  ///< Below the folder.
    Socket _data;       ///< Listens for the next transfer's connection.
};

}  // namespace

FileFront::FileFront(std::filesystem::path folder, FileLogin login)
    : _folder(std::move(folder)), _login(std::move(login)) {
    auto listener = ListenOnLoopback();
    _port = PortOf(listener.Get());
    _thread = std::jthread([this, listener = std::move(listener)](const std::stop_token& stop) {
        while (!stop.stop_requested()) {
            if (!listener.WaitForInput(stop, PollMilliseconds)) continue;
            Guarded("File server", [&] { FtpSession(_folder, _login, Accept(listener), MostBytesSent, stop).Run(); });
        }
    });
}

}  // namespace standin
