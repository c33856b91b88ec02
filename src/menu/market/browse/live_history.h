#pragma once

#include "data/records/market/market_listing.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// Says what happens on the whole market. It asks the server every few seconds while the market is in view, which also
/// lets the other players go on trading, and takes what the social server sends.
class Marketlayer_LiveHistory : public Component {
public:
    DESCRIBED(Marketlayer_LiveHistory);

    void SetRunning(bool isRunning);
    /// Shows a few of them, drawn at random.
    void SetContent(const List<Shared<LiveHistoryData>>& data);

private:
    void WhenCreated() override;
    Task<> SendDataToServerRoutine();

    std::vector<Weak<SceneObject>> contentObj;
    std::vector<Weak<Text>> notilivehistory;
    std::vector<Weak<Text>> valuetxt;
    Weak<SceneObject> quietNote;
    float requestInterval = 5;

    CancellationSource _running;
};

}  // namespace menu
