#include "multiplayer/match/ping_display.h"

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"

namespace multiplayer {

DESCRIBE(PingDisplayData, FIELD(Ping), FIELD(Sprite), FIELD(Color));
DESCRIBE(PingDisplay, FIELD(pingImg), FIELD(backgroundImg), FIELD(pingDisplayDatas));

void PingDisplay::WhenCreated() {
    Broker().OnSetPingImageIngame += Bind(this, &PingDisplay::SetPing);
}

void PingDisplay::SetPing(int ping) {
    backgroundImg->SetEnabled(ping >= 0);
    const PingDisplayData* look = nullptr;
    for (const auto& data : pingDisplayDatas) {
        if (data.Ping > ping) break;
        look = &data;
    }
    if (!look) return;
    pingImg->SetSprite(look->Sprite);
    pingImg->SetColor(look->Color);
}

}  // namespace multiplayer
