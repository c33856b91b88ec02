#pragma once

#include <utility>

#include "multiplayer/layer.h"

namespace multiplayer {

/// Watches one end of a match's connection. A pause of the other end shows here before the connection times out.
class SilenceWatch {
public:
    static constexpr float SecondsBetweenLooks = 0.2f;

    /// To be asked at each look, with the time of the last message. True once nothing has come for several looks; then
    /// it starts anew.
    bool IsTooLong(double messageTime) {
        constexpr double sameMomentSeconds = 0.05;
        constexpr int allowedLooks = 5;
        const bool isSilent = messageTime - std::exchange(_previousMessageTimes, messageTime) < sameMomentSeconds;
        _pauseCount = isSilent ? _pauseCount + 1 : 0;
        if (_pauseCount <= allowedLooks) return false;
        _pauseCount = 0;
        return true;
    }

private:
    double _previousMessageTimes = 0;
    int _pauseCount = 0;  ///< Looks in a row without a new message.
};

}  // namespace multiplayer
