#pragma once

#include <functional>
#include <tuple>
#include <type_traits>

#include "engine/net/packet_peer.h"
#include "engine/netplay/net_value.h"
#include "engine/netplay/network_behaviour.h"

namespace engine {

/// The common part of the operations that the ends call on each other's copy of an object.
class RemoteCall {
public:
    RemoteCall(const RemoteCall&) = delete;
    virtual ~RemoteCall() = default;

protected:
    RemoteCall(NetworkBehaviour* host, Delivery delivery);

    void SendToServer(const NetDataWriter& arguments) const;
    void SendToClients(const NetDataWriter& arguments, bool withOwner) const;
    void SendTo(const Shared<NetworkConnection>& connection, const NetDataWriter& arguments) const;

private:
    friend class NetworkClient;
    friend class NetworkServer;

    NetDataWriter Address(const NetDataWriter& arguments) const;
    virtual void Run(NetDataReader& arguments) = 0;
    virtual bool RunsOnServer() const = 0;

    NetworkBehaviour* const _host;
    const std::uint8_t _index;
    const Delivery _delivery;
};

/// Packs the arguments, and calls the host's method with those that have come.
template <class... Args>
class RemoteCallOf : public RemoteCall {
protected:
    template <class Host>
    RemoteCallOf(Host* host, void (Host::*method)(Args...), Delivery delivery)
        : RemoteCall(host, delivery), _run([host, method](Args... args) { (host->*method)(args...); }) {}

    static NetDataWriter Pack(const std::decay_t<Args>&... args) {
        NetDataWriter writer;
        (NetValue::Put(writer, args), ...);
        return writer;
    }

private:
    void Run(NetDataReader& arguments) override {
        std::tuple<std::decay_t<Args>...> values;
        std::apply([&](auto&... each) { (NetValue::Read(arguments, each), ...); }, values);
        std::apply(_run, values);
    }

    std::function<void(Args...)> _run;
};

/// Runs the method on the server. Called by the client that owns the object; from others nothing is sent, and the
/// server would ignore it. There, `Owner()` is the caller.
template <class... Args>
class ServerCall : public RemoteCallOf<Args...> {
public:
    template <class Host>
    ServerCall(Host* host, void (Host::*serve)(Args...), Delivery delivery = Delivery::ReliableOrdered)
        : RemoteCallOf<Args...>(host, serve, delivery) {}

    void operator()(const std::decay_t<Args>&... args) const { this->SendToServer(this->Pack(args...)); }

private:
    bool RunsOnServer() const override { return true; }
};

/// Runs the method on clients. Called by the server.
template <class... Args>
class ClientCall : public RemoteCallOf<Args...> {
public:
    template <class Host>
    ClientCall(Host* host, void (Host::*perform)(Args...), Delivery delivery = Delivery::ReliableOrdered)
        : RemoteCallOf<Args...>(host, perform, delivery) {}

    /// On all.
    void operator()(const std::decay_t<Args>&... args) const { this->SendToClients(this->Pack(args...), true); }
    void ToAllButOwner(const std::decay_t<Args>&... args) const { this->SendToClients(this->Pack(args...), false); }
    void To(const Shared<NetworkConnection>& connection, const std::decay_t<Args>&... args) const {
        this->SendTo(connection, this->Pack(args...));
    }

private:
    bool RunsOnServer() const override { return false; }
};

}  // namespace engine
