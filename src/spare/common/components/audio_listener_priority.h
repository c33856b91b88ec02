#pragma once

#include "common/layer.h"
#include "engine/audio/audio_listener.h"

namespace common {

/// Of all that exist, only the listener of the highest priority is enabled; of equals, that of the oldest.
class AudioListenerPriority : public Component {
public:
    DESCRIBED(AudioListenerPriority);

    static void ChooseListener();

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    int _priority = 100;
    Weak<AudioListener> _listener;
};

}  // namespace common
