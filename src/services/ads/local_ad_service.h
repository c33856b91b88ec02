#pragma once

#include <set>

#include "services/ads/ad_service.h"

namespace services {

class AdTestCard;

/// Stands in for the ad networks: each ad is an `AdTestCard`, which pays only when it has been watched. A load takes a
/// frame, and fails while the device has no network. It collects nothing, so it asks for no consent.
class LocalAdService : public IAdService, public Tracked {
public:
    Task<bool> NeedsConsentForm() override { co_return false; }
    Task<> ShowConsentForm() override { co_return; }
    Task<> Initialize(std::string sdkKey) override;

    bool IsReady(const AdUnit& unit) const override { return _ready.contains(unit.Id); }
    void Load(AdUnit unit) override;
    void Show(AdUnit unit, std::string placement) override;

private:
    Task<> FinishLoading(AdUnit unit);
    void FinishShowing(const AdInfo& ad, bool wasWatched);
    Callbacks& CallbacksOf(const AdUnit& unit) { return unit.Format == AdsFormat::Reward ? Rewarded : Interstitial; }

    bool _isInitialized = false;
    std::set<std::string> _loading;
    std::set<std::string> _ready;
    Weak<AdTestCard> _card;
};

}  // namespace services
