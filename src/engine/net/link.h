#pragma once

#include <cstddef>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/described.h"
#include "engine/core/shared.h"
#include "engine/core/string.h"
#include "engine/net/packet_peer.h"

namespace engine {

struct NetworkConditions;

enum class LinkState { Connecting, Connected, Disconnected };
DESCRIBED_ENUM(LinkState);

/// Why a connection has ended, or never came about.
enum class DisconnectReason {
    Unreachable,  ///< Nobody answered in time.
    Refused,      ///< The server did not accept the request.
    Silence,      ///< Nothing has been heard for `Link::PatienceSeconds`.
    ClosedByOther,
    ClosedHere,
};
DESCRIBED_ENUM(DisconnectReason);

/// One connection of a `Link`. It drops what it is given before it has been accepted, and once it has ended.
class LinkPeer : public PacketPeer {
public:
    /// Counts from 0, and is never used again by the same link.
    virtual int Id() const = 0;
    virtual LinkState State() const = 0;
    /// The average of the last seconds.
    virtual double RoundTripSeconds() const = 0;

    /// A server's answer to `LinkEvent::Requested`.
    virtual void Accept() = 0;
    /// Ends the connection once what was sent reliably has arrived, or refuses the request. The other end is told why.
    virtual void Disconnect(std::string_view text = {}) = 0;
};

struct LinkEvent {
    enum Kind {
        Requested,     ///< Somebody asks to connect, with `Data`. Accept it before the next `Poll`, or it is refused.
        Connected,     ///< The server has accepted our request.
        Disconnected,  ///< A connection that was asked for or accepted here has ended, for `Reason`.
        Received,      ///< `Data` is a packet.
        NetworkError,  ///< The system reports `Text`. The connections may survive it.
    };

    Kind Type;
    Shared<LinkPeer> Peer{};
    Bytes Data{};
    DisconnectReason Reason{};
    std::string Text{};  ///< Also what the other end gave as its reason, if anything.
};

/// A UDP port with its connections, as a client or as a server.
///
///     Link link;
///     const auto server = link.Connect("127.0.0.1", 9050, greeting);
///     ...
///     while (const auto event = link.Poll()) {  // Every frame, say.
///         if (event->Type == LinkEvent::Received) Handle(NetDataReader(event->Data));
///     }
///
/// Each frame services the links, in unscaled time, and their events wait until they are polled.
class Link {
public:
    static constexpr double PatienceSeconds = 5;
    static constexpr std::size_t MostSentBytes = 256 * 1024;  ///< In one packet. Sending more throws `RangeError`.

    struct Options {
        std::string Host{};                          ///< The local address to use, in digits; by default all.
        int Port = 0;                                ///< 0 for any free one.
        int MaxPeers = 8;                            ///< Others are refused.
        std::size_t MaxPacketBytes = MostSentBytes;  ///< Receiving more ends the connection.
    };

    Link() : Link(Options()) {}
    /// Throws `IoError` when the port cannot be had.
    explicit Link(const Options& options);
    Link(const Link&) = delete;
    /// Tells the other ends, but does not wait for what is still under way.
    ~Link();

    int Port() const;

    /// The server gets the greeting with the request. The name of a host is looked up on a worker, which needs frames.
    Shared<LinkPeer> Connect(const std::string& host, int port, Bytes greeting = {});

    /// The oldest event that waits.
    std::optional<LinkEvent> Poll();

    /// For a program without frames, which calls it many times a second.
    void Service();

    /// What the connections made from here suffer, in developer builds. A release build ignores it. With none of its
    /// own, a link has the conditions of all.
    void SetConditions(const NetworkConditions& conditions);
    /// The same for every link of this program, those to come included, and in any build: for tests. Returns the
    /// conditions so far.
    static NetworkConditions SetConditionsOfAll(const NetworkConditions& conditions);
    /// From now on nothing gets through the connections that this program has made, but through new ones: as when a
    /// device has slept, and the other ends have given it up. For tests, in developer builds.
    static void FallSilent();

    /// Since the link was made, with the headers of UDP and IP.
    std::int64_t SentBytes() const;
    std::int64_t ReceivedBytes() const;

private:
    class Host;
    std::unique_ptr<Host> _host;
};

}  // namespace engine
