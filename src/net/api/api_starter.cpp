#include <utility>

#include "data/device/config.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/component.h"
#include "net/api/session.h"
#include "net/http/web_utilities.h"
#include "net/offline/pending_calls.h"
#include "net/offline/pending_queue.h"
#include "services/events/loading_events.h"
#include "services/settings/deployment.h"

namespace net {

/// Starts the `ApiManager`, on the persistent root. It asks for no token: start-up or the first call does. Calls that
/// wait for the server go out soon after the connection is back, even if the player asks for nothing.
class ApiStarter : public Component {
public:
    DESCRIBED(ApiStarter);

private:
    void WhenCreated() override {
        ApiManager::ChooseServer();
        Config::InitAllSetting();

        EventManager::InitApiAsync.Set(&ApiManager::GetAccessToken);
        EventManager::GetApiAsync.Set(&ApiManager::GetApiAsync);
        EventManager::PostApiAsync.Set(&ApiManager::PostApiAsync);

        UniTaskWebRequest::GetRegionFromWebAsync(Deployment::Get("CountryLookupUrl"));
    }

    void EachFrame() override {
        constexpr float SecondsToFirstTry = 2;
        constexpr float SecondsBetweenTries = 10;
        const float now = Time::UnscaledNow();
        const bool isDue = !ApiManager::IsNotConnected() && LocalDatabaseManager::IsNeedUpdate();
        if (!std::exchange(_isDue, isDue)) _sendAt = now + SecondsToFirstTry;
        if (!isDue || now < _sendAt) return;
        _sendAt = now + SecondsBetweenTries;
        SendWaitingCalls();
    }

    static Task<> SendWaitingCalls() {
        if (!ApiManager::CheckAccessToken2()) co_await ApiManager::GetAccessToken();
        co_await ApiManager::CheckAccessToken();
    }

    bool _isDue = false;
    float _sendAt = 0;
};

DESCRIBE(ApiStarter);

}  // namespace net
