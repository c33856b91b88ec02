#include "engine/netplay/remote_call.h"

#include "engine/netplay/network_client.h"
#include "engine/netplay/network_server.h"

namespace engine {

RemoteCall::RemoteCall(NetworkBehaviour* host, Delivery delivery)
    : _host(host), _index(static_cast<std::uint8_t>(host->_calls.size())), _delivery(delivery) {
    host->_calls.push_back(this);
}

NetDataWriter RemoteCall::Address(const NetDataWriter& arguments) const {
    NetDataWriter call;
    NetValue::Put(call, _host->_netId);
    call.PutAll(_index, arguments.Data());
    return call;
}

void RemoteCall::SendToServer(const NetDataWriter& arguments) const {
    if (!_host->_client || !_host->_isOwned) return;
    _host->_client->_outbox.Add(_delivery, NetworkPart::Call, Address(arguments));
}

void RemoteCall::SendToClients(const NetDataWriter& arguments, bool withOwner) const {
    if (!_host->_server) return;
    const auto except = withOwner ? nullptr : _host->Owner();
    _host->_server->SendToViewers(_delivery, NetworkPart::Call, Address(arguments), except);
}

void RemoteCall::SendTo(const Shared<NetworkConnection>& connection, const NetDataWriter& arguments) const {
    if (_host->_server) _host->_server->Post(connection, _delivery, NetworkPart::Call, Address(arguments));
}

}  // namespace engine
