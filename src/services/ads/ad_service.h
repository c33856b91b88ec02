#pragma once

#include <string>

#include "engine/core/event.h"
#include "engine/tasks/task.h"
#include "services/analytics/tracking.h"

namespace services {

struct AdUnit {
    AdsFormat Format{};
    std::string Id;
};

/// An ad that has been shown.
struct AdInfo {
    AdUnit Unit;
    std::string Placement;
    std::string NetworkName;
    double Revenue = 0;  ///< US dollars.
    std::string RevenuePrecision;
};

/// The outside service that mediates between ad networks. It raises its events on the main thread.
class IAdService {
public:
    struct Callbacks {
        Event<> OnLoaded;
        Event<> OnLoadFailed;
        Event<> OnDisplayed;
        Event<> OnDisplayFailed;
        Event<AdInfo> OnRevenuePaid;
        Event<AdInfo> OnRewardReceived;  ///< Rewarded ads only.
        Event<> OnClosed;
    };

    /// The one in use: a `LocalAdService`, unless another is put here before the persistent root is made.
    static Shared<IAdService>& Current();

    virtual ~IAdService() = default;

    /// Whether the player has to be asked for consent, and there is a form to ask with.
    virtual Task<bool> NeedsConsentForm() = 0;
    virtual Task<> ShowConsentForm() = 0;
    /// No unit is ready before this has finished.
    virtual Task<> Initialize(std::string sdkKey) = 0;

    virtual bool IsReady(const AdUnit& unit) const = 0;
    virtual void Load(AdUnit unit) = 0;
    /// Uses up what was loaded.
    virtual void Show(AdUnit unit, std::string placement) = 0;

    Callbacks Rewarded;
    Callbacks Interstitial;
};

}  // namespace services
