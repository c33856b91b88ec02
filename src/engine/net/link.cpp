#include "engine/net/link.h"

#include <algorithm>
#include <cerrno>
#include <deque>
#include <system_error>
#include <vector>

#include <enet/enet.h>

#include "engine/core/build_kind.h"
#include "engine/core/describe.h"
#include "engine/core/frame_system.h"
#include "engine/core/global.h"
#include "engine/core/scratch.h"
#include "engine/net/bad_network.h"
#include "engine/net/crowding.h"
#include "engine/net/echo_ping.h"
#include "engine/net/net_clock.h"
#include "engine/net/udp_socket.h"
#include "engine/tasks/workers.h"

namespace {

enet_uint32 enetMilliseconds = 0;

}  // namespace

/// ENet's own clock can be set but not stopped, so it would run on within a frame of the virtual clock, and no two runs
/// would be the same. This one takes its place.
extern "C" enet_uint32 enet_time_get() {
    return enetMilliseconds;
}

namespace engine {

DESCRIBE_ENUM(LinkState, Connecting, Connected, Disconnected);
DESCRIBE_ENUM(DisconnectReason, Unreachable, Refused, Silence, ClosedByOther, ClosedHere);

namespace {

/// Each delivery has a channel of its own, so that a lost packet holds up only those that must wait for it.
constexpr std::uint8_t ControlChannel = 3;
constexpr std::size_t ChannelCount = 4;

/// The first byte of what the ends tell each other on the control channel.
enum class Control : std::uint8_t { Greeting, Welcome, Farewell };

/// What a disconnection carries, unlike one that ENet finds out by itself.
constexpr enet_uint32 DeliberateEnd = 1;

/// The other end is not to blame for a standstill of this program, so longer ones count as this long.
constexpr double MaxStepSeconds = 0.5;
/// The usual pause before a reliable packet is sent again.
constexpr enet_uint32 LongestPauseMilliseconds = 500;
/// With as much waiting to be polled, the link leaves further packets to be sent again later.
constexpr std::size_t MaxWaitingBytes = 4 << 20;
/// ENet stops at each datagram that is too long for it. Whoever sends many would silence everybody else.
constexpr int MostFailuresAtOnce = 200;
constexpr int HeaderBytesOfUdp = 28;
/// What any path carries whole, without these headers.
constexpr enet_uint32 MostDatagramBytes = 1200;

Bytes ControlMessage(Control kind, std::span<const std::uint8_t> content = {}) {
    Bytes message{static_cast<std::uint8_t>(kind)};
    message.insert(message.end(), content.begin(), content.end());
    return message;
}

struct HostDeleter {
    void operator()(ENetHost* host) const { enet_host_destroy(host); }
};
using EnetHost = std::unique_ptr<ENetHost, HostDeleter>;

/// Half of the places are for those who have yet to be accepted.
std::size_t PlacesFor(const Link::Options& options) {
    return std::min<std::size_t>(2 * options.MaxPeers, ENET_PROTOCOL_MAXIMUM_PEER_ID);
}

bool AsksToConnect(const ENetHost& host) {
    if (host.receivedDataLength < sizeof(std::uint16_t)) return false;
    const int peerId = host.receivedData[0] << 8 | host.receivedData[1];
    return (peerId & ENET_PROTOCOL_MAXIMUM_PEER_ID) == ENET_PROTOCOL_MAXIMUM_PEER_ID;
}

EnetHost OpenHost(const Link::Options& options) {
    const auto local = options.Host.empty() ? UdpAddress() : UdpAddress::Read(options.Host, 0).value_or(UdpAddress());
    const ENetAddress address{local.Host, static_cast<std::uint16_t>(options.Port)};
    EnetHost host(enet_host_create(&address, PlacesFor(options), ChannelCount, 0, 0));
    if (!host) throw IoError(fmt::format("UDP port {} cannot be had", options.Port));
    // On the way there may be a tunnel that drops larger datagrams without a word.
    host->mtu = MostDatagramBytes;
    for (auto& peer : std::span(host->peers, host->peerCount)) peer.mtu = host->mtu;
    host->maximumPacketSize = options.MaxPacketBytes;
    host->maximumWaitingData = MaxWaitingBytes;
    return host;
}

}  // namespace

/// Does the work, so that ENet stays out of the header.
class Link::Host {
public:
    class Peer;
    class Frames;

    explicit Host(const Options& options);
    Host(const Host&) = delete;
    ~Host();

    int Port() const {
        ENetAddress address{};
        enet_socket_get_address(_enet->socket, &address);
        return address.port;
    }

    Shared<LinkPeer> Connect(const std::string& host, int port, Bytes greeting);
    std::optional<LinkEvent> Poll();
    void Service();
    void Flush();
    void SetConditions(const NetworkConditions& conditions);
    void SilenceConnections() const {
        for (const auto& network : _badNetworks) network->SetConditions({.IsBlackout = true});
    }

    std::int64_t SentBytes() const { return _enet->totalSentData + _enet->totalSentPackets * HeaderBytesOfUdp; }
    std::int64_t ReceivedBytes() const {
        return _enet->totalReceivedData + _enet->totalReceivedPackets * HeaderBytesOfUdp;
    }

private:
    void SetEnetClock() const { enetMilliseconds = static_cast<enet_uint32>(_now * 1000); }

    /// Sees each datagram before ENet does, and tells whether that is to ignore it.
    static int Intercept(ENetHost* enet, ENetEvent* event);
    /// For another connection, at the cost of one that has not been accepted.
    void MakeRoom();
    bool IsFull() const;
    /// Who gives up a place when all are taken: one of an address that holds more than a tenth of them, and still has
    /// as many as the newcomer's afterwards. Two crowds would push each other out without end otherwise.
    Shared<Peer> WhoMakesWayFor(const Peer& newcomer) const;

    Shared<Peer> Enlist(std::string endPoint);
    Shared<Peer> Find(const Peer& peer) const;
    void Begin(Peer& peer, UdpAddress server);
    void HurryRepetitions() const;
    void Take(const ENetEvent& event);
    void TakeControl(Peer& peer, std::span<const std::uint8_t> message);
    void TakePacket(Peer& peer, Bytes packet);
    void Push(LinkEvent event);
    void TendPeers();
    void SendGreedyStrangersAway();
    void End(Peer& peer, DisconnectReason reason);

    EnetHost _enet;
    const int _maxPeers;
    std::size_t _oldestPlace = 0;  ///< Where `MakeRoom` looks first.
    std::vector<Shared<Peer>> _peers;
    std::vector<std::unique_ptr<BadNetwork>> _badNetworks;
    NetworkConditions _conditions = Global<ConditionsOfAll>().Now;
    std::deque<LinkEvent> _events;
    std::size_t _waitingBytes = 0;
    Shared<LinkPeer> _asking;  ///< Its request has been polled last.
    double _clock;
    double _now = 1;  ///< ENet takes 0 for "never".
    int _nextId = 0;
    bool _isFailing = false;
};

class Link::Host::Peer final : public LinkPeer {
public:
    Peer(Host& host, int id, std::string endPoint)
        : _host(&host), _id(id), _endPoint(std::move(endPoint)), _heardAt(host._now) {}

    void Send(std::span<const std::uint8_t> packet, Delivery delivery) override {
        if (_state == LinkState::Connected) SendOn(static_cast<std::uint8_t>(delivery), packet);
    }
    std::string EndPoint() const override { return _endPoint; }
    int Id() const override { return _id; }
    LinkState State() const override { return _state; }
    double RoundTripSeconds() const override { return _enet ? _enet->roundTripTime / 1000.0 : 0; }

    void Accept() override {
        if (_state != LinkState::Connecting || !_hasAsked) return;
        const auto leaving = _host->IsFull() ? _host->WhoMakesWayFor(*this) : nullptr;
        if (leaving) leaving->Disconnect({});
        _isKnown = true;
        _state = LinkState::Connected;
        SendOn(ControlChannel, ControlMessage(Control::Welcome));
    }

    void Disconnect(std::string_view text) override {
        if (_state == LinkState::Disconnected) return;
        const auto* const letters = reinterpret_cast<const std::uint8_t*>(text.data());
        if (!text.empty()) SendOn(ControlChannel, ControlMessage(Control::Farewell, {letters, text.size()}));
        if (_enet) enet_peer_disconnect_later(_enet, DeliberateEnd);
        _host->End(*this, DisconnectReason::ClosedHere);
    }

private:
    friend class Host;

    void Attach(ENetPeer* peer) {
        _enet = peer;
        if (_enet) _enet->data = this;
    }
    void Detach() {
        if (_enet) _enet->data = nullptr;
        _enet = nullptr;
        _host = nullptr;
        _state = LinkState::Disconnected;
    }

    void SendOn(std::uint8_t channel, std::span<const std::uint8_t> message) {
        if (!_enet) return;
        if (message.size() > MostSentBytes) {
            throw RangeError(fmt::format("A packet of {} bytes is too large for the link", message.size()));
        }
        const bool isReliable = channel != static_cast<std::uint8_t>(Delivery::Unreliable);
        const auto flags = isReliable ? ENET_PACKET_FLAG_RELIABLE : ENET_PACKET_FLAG_UNSEQUENCED;
        auto* const packet = enet_packet_create(message.data(), message.size(), flags);
        // ENet would hold what is sent to the limit for what is received.
        const auto mostReceived = std::exchange(_host->_enet->maximumPacketSize, MostSentBytes);
        if (enet_peer_send(_enet, channel, packet) != 0) enet_packet_destroy(packet);
        _host->_enet->maximumPacketSize = mostReceived;
    }

    Host* _host;  ///< None once the connection has ended.
    ENetPeer* _enet = nullptr;
    const int _id;
    std::string _endPoint;
    LinkState _state = LinkState::Connecting;
    bool _isKnown = false;  ///< To the link's user, who then hears of its end.
    bool _isOurs = false;   ///< The connection was asked for here.
    bool _hasAsked = false;

    std::optional<Task<std::optional<UdpAddress>>> _lookUp;
    Bytes _greeting;
    std::vector<Bytes> _early;  ///< Packets that have overtaken the server's welcome.
    std::string _farewell;
    double _heardAt;
    enet_uint32 _acknowledgedAt = 0;
};

/// Services every link once a frame, and sends what the frame has produced.
class Link::Host::Frames : public FrameSystem {
public:
    Frames() : FrameSystem({FramePhase::Window, FramePhase::Drawing}) {}

    /// Apart from the engine, because a server inside a test outlasts it.
    static std::vector<Host*>& Hosts() {
        static std::vector<Host*> hosts;
        return hosts;
    }

private:
    void Run(FramePhase phase) override {
        for (auto* const host : Hosts()) phase == FramePhase::Window ? host->Service() : host->Flush();
    }
};

Link::Host::Host(const Options& options)
    : _enet(OpenHost(options)), _maxPeers(options.MaxPeers), _clock(NetClockSeconds()) {
    _enet->intercept = &Host::Intercept;
    Global<Frames>();
    Frames::Hosts().push_back(this);
}

Link::Host::~Host() {
    std::erase(Frames::Hosts(), this);
    SetEnetClock();
    for (const auto& peer : _peers) {
        if (peer->_enet) enet_peer_disconnect_now(peer->_enet, DeliberateEnd);
        peer->Detach();
    }
    for (const auto& network : _badNetworks) network->CarryAll();
}

int Link::Host::Intercept(ENetHost* enet, ENetEvent*) {
    Bytes answer = EchoPing::AnswerTo({enet->receivedData, enet->receivedDataLength});
    if (!answer.empty()) {
        const ENetBuffer buffer{answer.data(), answer.size()};
        enet_socket_send(enet->socket, &enet->receivedAddress, &buffer, 1);
        return 1;
    }
    if (AsksToConnect(*enet)) {
        const auto isSame = [enet](const Host* host) { return host->_enet.get() == enet; };
        (*std::ranges::find_if(Frames::Hosts(), isSame))->MakeRoom();
    }
    return 0;
}

void Link::Host::MakeRoom() {
    const std::span places(_enet->peers, _enet->peerCount);
    if (std::ranges::count(places, ENET_PEER_STATE_DISCONNECTED, &ENetPeer::state) > 0) return;

    // ENet fills the first free place, so a place is the older the longer ago it was freed.
    std::vector<ENetPeer*> strangers;
    std::vector<std::uint32_t> addresses;
    for (std::size_t i = 0; i < places.size(); ++i) {
        auto& place = places[(_oldestPlace + i) % places.size()];
        if (place.data && static_cast<const Peer*>(place.data)->_isKnown) continue;
        strangers.push_back(&place);
        addresses.push_back(place.address.host);
    }
    if (strangers.empty()) return;

    auto* const leaving = strangers[WhoMakesWay(addresses)];
    _oldestPlace = leaving - places.data() + 1;
    if (leaving->data) End(*static_cast<Peer*>(leaving->data), DisconnectReason::Refused);
    enet_peer_reset(leaving);
}

bool Link::Host::IsFull() const {
    return std::ranges::count_if(_peers, [](const auto& peer) { return peer->_isKnown; }) >= _maxPeers;
}

Shared<Link::Host::Peer> Link::Host::WhoMakesWayFor(const Peer& newcomer) const {
    std::vector<Shared<Peer>> accepted;
    std::vector<std::uint32_t> addresses;
    for (const auto& peer : _peers) {
        if (!peer->_isKnown || !peer->_enet) continue;
        accepted.push_back(peer);
        addresses.push_back(peer->_enet->address.host);
    }
    if (accepted.empty()) return nullptr;

    const auto leaving = WhoMakesWay(addresses);
    const auto held = std::ranges::count(addresses, addresses[leaving]);
    const auto heldByNewcomers = std::ranges::count(addresses, newcomer._enet->address.host);
    return held > _maxPeers / 10 && held > heldByNewcomers + 1 ? accepted[leaving] : nullptr;
}

Shared<LinkPeer> Link::Host::Connect(const std::string& host, int port, Bytes greeting) {
    const auto peer = Enlist(fmt::format("{}:{}", host, port));
    peer->_isOurs = peer->_isKnown = true;
    peer->_greeting = std::move(greeting);
    if (const auto address = UdpAddress::Read(host, port)) {
        Begin(*peer, *address);
    } else {
        peer->_lookUp = RunOnWorker([=] { return UdpAddress::Find(host, port); });
    }
    return peer;
}

Shared<Link::Host::Peer> Link::Host::Enlist(std::string endPoint) {
    return _peers.emplace_back(New<Peer>(*this, _nextId++, std::move(endPoint)));
}

void Link::Host::Begin(Peer& peer, UdpAddress server) {
    server = server.Target();
    peer._endPoint = server.Text();
    // A server that has gone may have left its port to this very link.
    const bool isHere = server.Port == Port() && server.Text().starts_with("127.");
    if (isHere) return End(peer, DisconnectReason::Unreachable);
    if (IsDeveloperBuild || Global<ConditionsOfAll>().AreSet) {
        _badNetworks.push_back(std::make_unique<BadNetwork>(server, RandomGenerator().NextBits()));
        _badNetworks.back()->SetConditions(_conditions);
        server = _badNetworks.back()->ClientSide();
    }
    const ENetAddress address{server.Host, server.Port};
    MakeRoom();
    peer.Attach(enet_host_connect(_enet.get(), &address, ChannelCount, 0));
}

std::optional<LinkEvent> Link::Host::Poll() {
    if (const auto asking = std::exchange(_asking, nullptr); asking && asking->State() == LinkState::Connecting) {
        asking->Disconnect();
    }
    while (!_events.empty()) {
        auto event = std::move(_events.front());
        _events.pop_front();
        _waitingBytes -= event.Data.size();
        if (event.Type == LinkEvent::Requested) {
            if (event.Peer->State() == LinkState::Disconnected) continue;  // The asker has given up meanwhile.
            if (IsFull() && !WhoMakesWayFor(static_cast<const Peer&>(*event.Peer))) {
                event.Peer->Disconnect();
                continue;
            }
            _asking = event.Peer;
        }
        return event;
    }
    return std::nullopt;
}

void Link::Host::Service() {
    const double clock = NetClockSeconds();
    _now += std::clamp(clock - std::exchange(_clock, clock), 0.0, MaxStepSeconds);
    SetEnetClock();

    HurryRepetitions();
    for (const auto& network : _badNetworks) network->Carry(_now);
    ENetEvent event{};
    int failures = 0, error = 0;
    // ENet ignores what a new peer sends until its connection has been taken notice of, hence one event at a time.
    while (failures < MostFailuresAtOnce) {
        const bool hasRoom = _waitingBytes < MaxWaitingBytes;
        const int result = enet_host_service(_enet.get(), hasRoom ? &event : nullptr, 0);
        if (result == 0) break;
        if (result > 0) {
            Take(event);
        } else {
            error = errno;
            ++failures;
        }
    }
    if (!std::exchange(_isFailing, failures > 0) && _isFailing) {
        Push({.Type = LinkEvent::NetworkError, .Text = std::generic_category().message(error)});
    }
    for (const auto& network : _badNetworks) network->Carry(_now);
    TendPeers();
}

void Link::Host::Flush() {
    SetEnetClock();
    enet_host_flush(_enet.get());
    for (const auto& network : _badNetworks) network->Carry(_now);
}

void Link::Host::SetConditions(const NetworkConditions& conditions) {
    _conditions = conditions;
    for (const auto& network : _badNetworks) network->SetConditions(conditions);
}

/// ENet would double the pause each time, and the packet that it then has waiting longest would hold up all later ones:
/// by half a minute in a bad network, and by seconds after an outage.
void Link::Host::HurryRepetitions() const {
    for (auto& peer : std::span(_enet->peers, _enet->peerCount)) {
        const auto longest = std::max(peer.roundTripTime + 4 * peer.roundTripTimeVariance, LongestPauseMilliseconds);
        auto* const end = enet_list_end(&peer.sentReliableCommands);
        for (auto* each = enet_list_begin(&peer.sentReliableCommands); each != end; each = enet_list_next(each)) {
            auto& sent = *reinterpret_cast<ENetOutgoingCommand*>(each);
            sent.roundTripTimeout = std::min(sent.roundTripTimeout, longest);
            peer.nextTimeout = std::min(peer.nextTimeout, sent.sentTime + sent.roundTripTimeout);
        }
    }
}

void Link::Host::Take(const ENetEvent& event) {
    auto* const peer = static_cast<Peer*>(event.peer->data);
    switch (event.type) {
        case ENET_EVENT_TYPE_CONNECT:
            // Without this, ENet drops unreliable packets by itself when the round trip varies.
            enet_peer_throttle_configure(event.peer, ENET_PEER_PACKET_THROTTLE_INTERVAL,
                                         ENET_PEER_PACKET_THROTTLE_SCALE, 0);
            if (peer) {
                peer->SendOn(ControlChannel, ControlMessage(Control::Greeting, std::exchange(peer->_greeting, {})));
            } else {
                Enlist(UdpAddress{event.peer->address.host, event.peer->address.port}.Text())->Attach(event.peer);
            }
            break;
        case ENET_EVENT_TYPE_RECEIVE: {
            Bytes packet(event.packet->data, event.packet->data + event.packet->dataLength);
            enet_packet_destroy(event.packet);
            if (!peer) break;
            peer->_heardAt = _now;
            event.channelID == ControlChannel ? TakeControl(*peer, packet) : TakePacket(*peer, std::move(packet));
            break;
        }
        case ENET_EVENT_TYPE_DISCONNECT:
            if (!peer) break;
            if (event.data != DeliberateEnd) return End(*peer, DisconnectReason::Silence);
            End(*peer,
                peer->_state == LinkState::Connected ? DisconnectReason::ClosedByOther : DisconnectReason::Refused);
            break;
        default: break;
    }
}

void Link::Host::TakeControl(Peer& peer, std::span<const std::uint8_t> message) {
    if (message.empty()) return;
    const auto content = message.subspan(1);
    const auto kind = static_cast<Control>(message[0]);
    const bool isWaiting = peer._state == LinkState::Connecting;

    if (kind == Control::Greeting && isWaiting && !peer._isOurs && !std::exchange(peer._hasAsked, true)) {
        Push({.Type = LinkEvent::Requested, .Peer = Find(peer), .Data = Bytes(content.begin(), content.end())});
    } else if (kind == Control::Welcome && isWaiting && peer._isOurs) {
        peer._state = LinkState::Connected;
        Push({.Type = LinkEvent::Connected, .Peer = Find(peer)});
        for (auto& packet : std::exchange(peer._early, {})) TakePacket(peer, std::move(packet));
    } else if (kind == Control::Farewell) {
        peer._farewell.assign(content.begin(), content.end());
    }
}

void Link::Host::TakePacket(Peer& peer, Bytes packet) {
    if (peer._state == LinkState::Connected) {
        Push({.Type = LinkEvent::Received, .Peer = Find(peer), .Data = std::move(packet)});
    } else if (peer._isOurs) {
        peer._early.push_back(std::move(packet));
    }
}

void Link::Host::Push(LinkEvent event) {
    _waitingBytes += event.Data.size();
    _events.push_back(std::move(event));
}

/// Whoever has not been accepted needs a greeting. Parts of other packets, which wait for the rest, would fill the
/// memory.
void Link::Host::SendGreedyStrangersAway() {
    for (auto& place : std::span(_enet->peers, _enet->peerCount)) {
        auto* const peer = static_cast<Peer*>(place.data);
        if (place.totalWaitingData <= _enet->maximumPacketSize || (peer && peer->_isKnown)) continue;
        if (peer) End(*peer, DisconnectReason::Refused);
        enet_peer_reset(&place);
    }
}

void Link::Host::TendPeers() {
    SendGreedyStrangersAway();
    Scratch<Shared<Peer>> peers;
    peers.assign(_peers.begin(), _peers.end());
    for (const auto& peer : peers) {
        if (peer->_lookUp && peer->_lookUp->IsDone()) {
            const auto address = std::exchange(peer->_lookUp, std::nullopt)->Result();
            address ? Begin(*peer, *address) : End(*peer, DisconnectReason::Unreachable);
        }
        // Until it has been accepted, a connection has to make do with the time since it was asked for.
        if (peer->_state == LinkState::Connected && peer->_enet->lastReceiveTime != peer->_acknowledgedAt) {
            peer->_acknowledgedAt = peer->_enet->lastReceiveTime;
            peer->_heardAt = _now;
        }
        if (peer->_host && _now - peer->_heardAt > PatienceSeconds) {
            const bool isConnected = peer->_state == LinkState::Connected;
            if (peer->_enet) enet_peer_disconnect_now(peer->_enet, DeliberateEnd);
            End(*peer, isConnected ? DisconnectReason::Silence : DisconnectReason::Unreachable);
        }
    }
}

Shared<Link::Host::Peer> Link::Host::Find(const Peer& peer) const {
    return *std::ranges::find_if(_peers, [&](const auto& each) { return each.Pointer().get() == &peer; });
}

void Link::Host::End(Peer& peer, DisconnectReason reason) {
    const auto ended = Find(peer);
    std::erase(_peers, ended);
    peer.Detach();
    if (peer._isKnown) {
        Push({.Type = LinkEvent::Disconnected, .Peer = ended, .Reason = reason, .Text = peer._farewell});
    }
}

Link::Link(const Options& options) : _host(std::make_unique<Host>(options)) {}
Link::~Link() = default;

int Link::Port() const {
    return _host->Port();
}

Shared<LinkPeer> Link::Connect(const std::string& host, int port, Bytes greeting) {
    return _host->Connect(host, port, std::move(greeting));
}

std::optional<LinkEvent> Link::Poll() {
    return _host->Poll();
}

void Link::Service() {
    _host->Service();
}

void Link::SetConditions(const NetworkConditions& conditions) {
    _host->SetConditions(conditions == NetworkConditions() ? Global<ConditionsOfAll>().Now : conditions);
}

void Link::FallSilent() {
    for (auto* const host : Host::Frames::Hosts()) host->SilenceConnections();
}

NetworkConditions Link::SetConditionsOfAll(const NetworkConditions& conditions) {
    for (auto* const host : Host::Frames::Hosts()) host->SetConditions(conditions);
    Global<ConditionsOfAll>().AreSet = true;
    return std::exchange(Global<ConditionsOfAll>().Now, conditions);
}

std::int64_t Link::SentBytes() const {
    return _host->SentBytes();
}

std::int64_t Link::ReceivedBytes() const {
    return _host->ReceivedBytes();
}

}  // namespace engine
