#include "spare/common/components/audio_listener_priority.h"

#include <algorithm>
#include <vector>

#include "engine/core/describe.h"
#include "engine/core/global.h"

namespace common {
namespace {

struct ListenerCandidates : std::vector<Weak<AudioListenerPriority>> {};

}  // namespace

DESCRIBE(AudioListenerPriority, FIELD(_priority));

void AudioListenerPriority::ChooseListener() {
    const auto& all = Global<ListenerCandidates>();
    const auto winner = std::ranges::max_element(all, {}, [](const auto& candidate) { return candidate->_priority; });
    for (const auto& candidate : all) {
        if (candidate->_listener) candidate->_listener->SetEnabled(candidate == *winner);
    }
}

void AudioListenerPriority::WhenCreated() {
    _listener = Find<AudioListener>();
    Global<ListenerCandidates>().emplace_back(this);
    ChooseListener();
}

void AudioListenerPriority::WhenDestroyed() {
    std::erase(Global<ListenerCandidates>(), Weak(this));
    ChooseListener();
}

}  // namespace common
