#pragma once

#include <vector>

#include "engine/gui/graphics/image.h"
#include "multiplayer/layer.h"

namespace multiplayer {

struct PingDisplayData {
    DESCRIBED(PingDisplayData);

    int Ping = 0;  ///< Milliseconds. It counts from here up to the next entry.
    Weak<engine::Sprite> Sprite;
    engine::Color Color = Colors::White;
};

/// A picture of how good the connection to the match server is.
class PingDisplay : public Component {
public:
    DESCRIBED(PingDisplay);

    /// Negative without a connection.
    void SetPing(int ping);

private:
    void WhenCreated() override;

    Weak<Image> pingImg;
    Weak<Image> backgroundImg;
    std::vector<PingDisplayData> pingDisplayDatas;  ///< The lowest first.
};

}  // namespace multiplayer
