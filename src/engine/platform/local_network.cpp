#include "engine/platform/local_network.h"

#include <array>
#include <fstream>
#include <sstream>
#include <string_view>

#include <fmt/core.h>
#include <netdb.h>
#include <unistd.h>

namespace engine::LocalNetwork {
namespace {

// States in the kernel's tables of sockets.
constexpr std::string_view Listening = "0A";
constexpr std::string_view Unconnected = "07";

bool HasSocket(const std::string& table, int port, std::string_view wantedState) {
    const auto ending = fmt::format(":{:04X}", port);
    std::ifstream file(table);
    for (std::string line; std::getline(file, line);) {
        std::string slot, local, remote, state;
        std::istringstream(line) >> slot >> local >> remote >> state;
        if (local.ends_with(ending) && state == wantedState) return true;
    }
    return false;
}

}  // namespace

bool HasTcpListener(int port) {
    return HasSocket("/proc/net/tcp", port, Listening) || HasSocket("/proc/net/tcp6", port, Listening);
}

bool HasUdpListener(int port) {
    return HasSocket("/proc/net/udp", port, Unconnected) || HasSocket("/proc/net/udp6", port, Unconnected);
}

std::vector<std::string> HostAddresses() {
    std::array<char, NI_MAXHOST> text{};
    const addrinfo hints{.ai_socktype = SOCK_DGRAM};
    addrinfo* found = nullptr;
    if (gethostname(text.data(), text.size() - 1) != 0 || getaddrinfo(text.data(), nullptr, &hints, &found) != 0)
        return {};

    std::vector<std::string> addresses;
    for (const auto* entry = found; entry; entry = entry->ai_next) {
        if (getnameinfo(entry->ai_addr, entry->ai_addrlen, text.data(), text.size(), nullptr, 0, NI_NUMERICHOST) == 0) {
            addresses.emplace_back(text.data());
        }
    }
    freeaddrinfo(found);
    return addresses;
}

}  // namespace engine::LocalNetwork
