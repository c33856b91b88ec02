#include "spare/engine/net/domain_name.h"

#include "engine/net/udp_socket.h"
#include "engine/tasks/workers.h"

namespace engine {

Task<std::string> ConvertDomainToIp(std::string host) {
    if (host.find(".com") == std::string::npos) co_return host;
    const auto found = co_await RunOnWorker([host] { return UdpAddress::Find(host, 0); });
    if (!found) co_return host;
    const auto text = found->Text();
    co_return text.substr(0, text.find(':'));
}

}  // namespace engine
