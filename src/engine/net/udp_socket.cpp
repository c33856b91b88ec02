/*
 * Wraps ENet's socket functions as a datagram socket that does not block, and turns names or
 * digits into addresses. A `UdpSocket` is bound from its construction on and owns its descriptor
 * until it is destroyed. `Receive` copies a datagram out and then asks the system when the last
 * one came, so no other receive on the same socket may come between the two.
 */
#include "engine/net/udp_socket.h"

#include <random>

#include <enet/enet.h>
#include <fmt/core.h>
#include <linux/sockios.h>
#include <sys/ioctl.h>
#include <sys/time.h>

#include "engine/core/errors.h"

namespace engine {
namespace {

constexpr std::size_t MaxDatagramBytes = 65'536;

template <class Look>
std::optional<UdpAddress> AddressBy(Look look, const std::string& host, int port) {
    ENetAddress found{};
    if (look(&found, host.c_str()) != 0) return std::nullopt;
    // ENet keeps the host in network order and the port in the machine's own, so neither needs
    // swapping here.
    return UdpAddress{found.host, static_cast<std::uint16_t>(port)};
}

}  // namespace

std::optional<UdpAddress> UdpAddress::Find(const std::string& host, int port) {
    return AddressBy(enet_address_set_host, host, port);
}

std::optional<UdpAddress> UdpAddress::Read(const std::string& host, int port) {
    return AddressBy(enet_address_set_host_ip, host, port);
}

UdpAddress UdpAddress::Target() const {
    return Host == 0 ? *Read("127.0.0.1", Port) : *this;
}

std::string UdpAddress::Text() const {
    const ENetAddress address{Host, Port};
    char digits[64]{};
    enet_address_get_host_ip(&address, digits, sizeof digits);
    return fmt::format("{}:{}", digits, Port);
}

UdpSocket::UdpSocket(const UdpAddress& local) : _socket(enet_socket_create(ENET_SOCKET_TYPE_DATAGRAM)) {
    const ENetAddress address{local.Host, local.Port};
    enet_socket_set_option(_socket, ENET_SOCKOPT_NONBLOCK, 1);
    if (enet_socket_bind(_socket, &address) != 0) {
        // No destructor runs for an object whose constructor throws, so the socket must be
        // released here.
        enet_socket_destroy(_socket);
        throw IoError(fmt::format("UDP port {} cannot be had", local.Port));
    }
    LastArrival();  // From the first question on, the system notes the times.
}

UdpSocket::~UdpSocket() {
    enet_socket_destroy(_socket);
}

int UdpSocket::FreePort() {
    constexpr int MostAttempts = 20;
    std::random_device random;
    // By default Linux picks its own ports from 32,768 up, so this range stays below them.
    std::uniform_int_distribution<std::uint16_t> ports(10'000, 32'000);
    for (int attempt = 1;; ++attempt) {
        try {
            // Binding proves that the port is free; the temporary socket lets it go again when the
            // statement ends.
            return UdpSocket({.Port = ports(random)}).Port();
        } catch (const IoError&) {
            // The twentieth failure reaches the caller, while earlier ones lead to another random
            // port.
            if (attempt == MostAttempts) throw;
        }
    }
}

int UdpSocket::Port() const {
    ENetAddress address{};
    enet_socket_get_address(_socket, &address);
    return address.port;
}

void UdpSocket::AllowBroadcast() {
    enet_socket_set_option(_socket, ENET_SOCKOPT_BROADCAST, 1);
}

void UdpSocket::Send(const UdpAddress& to, std::span<const std::uint8_t> data) {
    const ENetAddress address{to.Host, to.Port};
    // ENet's buffer has no form for constant data, but sending only reads it.
    const ENetBuffer buffer{const_cast<std::uint8_t*>(data.data()), data.size()};
    enet_socket_send(_socket, &address, &buffer, 1);
}

std::optional<UdpSocket::Datagram> UdpSocket::Receive() {
    Datagram datagram;
    const auto from = ReceiveInto(datagram.Data);
    if (!from) return std::nullopt;
    datagram.From = *from;
    datagram.ArrivedAt = LastArrival();
    return datagram;
}

std::chrono::system_clock::time_point UdpSocket::LastArrival() const {
    timeval arrival{};
    // This fails while no datagram has been received yet, as in the constructor; the present
    // moment then takes its place.
    if (ioctl(_socket, SIOCGSTAMP, &arrival) != 0) return std::chrono::system_clock::now();
    return std::chrono::system_clock::time_point(std::chrono::seconds(arrival.tv_sec) +
                                                 std::chrono::microseconds(arrival.tv_usec));
}

std::optional<UdpAddress> UdpSocket::ReceiveInto(Bytes& data) {
    // Each thread has one buffer for all its sockets, large enough for any UDP datagram, so `data`
    // only has to hold what really came.
    thread_local Bytes room(MaxDatagramBytes);
    ENetAddress from{};
    ENetBuffer buffer{room.data(), room.size()};
    const int size = enet_socket_receive(_socket, &from, &buffer, 1);
    // ENet returns 0 when nothing waits and a negative number on an error; both count as no
    // datagram.
    if (size <= 0) return std::nullopt;
    data.assign(room.begin(), room.begin() + size);
    return UdpAddress{from.host, from.port};
}

}  // namespace engine
