#pragma once

#include <string>
#include <vector>

/// What this machine looks like on its network. Whatever cannot be found out counts as not there.
namespace engine::LocalNetwork {

bool HasTcpListener(int port);
bool HasUdpListener(int port);

/// The addresses that the machine's own name resolves to. This may block.
std::vector<std::string> HostAddresses();

}  // namespace engine::LocalNetwork
