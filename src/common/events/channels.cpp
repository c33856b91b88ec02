#include "common/events/channels.h"

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "common/events/guarded_call.h"
#include "engine/core/global.h"

namespace common {
namespace {

struct ChannelTable : std::map<std::string, std::vector<Action<>>, std::less<>> {};

}  // namespace

void ChannelCenter::AddListener(std::string_view key, Action<> response) {
    auto& listeners = Global<ChannelTable>()[std::string(key)];
    std::erase_if(listeners, [](const Action<>& listener) { return !listener; });
    listeners.push_back(std::move(response));
}

void ChannelCenter::RemoveListener(std::string_view key, const Action<>& response) {
    const auto channel = Global<ChannelTable>().find(key);
    if (channel == Global<ChannelTable>().end()) return Log::Info("Fail to find channels with key {}", key);

    auto& listeners = channel->second;
    const auto found = std::ranges::find(listeners, response);
    if (found == listeners.end()) return Log::Info("Fail to remove event listener {} in {}", "listener", key);
    listeners.erase(found);
}

void ChannelCenter::Invoke(std::string_view key) {
    if (key.empty()) return;

    const auto channel = Global<ChannelTable>().find(key);
    if (channel == Global<ChannelTable>().end()) return Log::Info("Can't find listener on channel {}", key);

    const auto [name, listeners] = *channel;  // A copy: the listeners may change the channel.
    for (const auto& listener : listeners) CallAndLogFailure(listener, "listener", name);
}

void ChannelCenter::ManualReloadDomain() {
    Global<ChannelTable>().clear();
}

}  // namespace common
