#include "data/device/config.h"
#include "engine/core/describe.h"
#include "engine/scene/component.h"
#include "net/api/session.h"
#include "net/http/web_utilities.h"
#include "net/offline/pending_queue.h"
#include "services/events/loading_events.h"
#include "services/settings/deployment.h"

namespace net {

/// Starts the `ApiManager`, on the persistent root. It asks for no token: start-up or the first call does.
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
};

DESCRIBE(ApiStarter);

}  // namespace net
