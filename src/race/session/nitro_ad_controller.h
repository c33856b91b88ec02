#pragma once

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace data {
struct NitroAds;
}

namespace race {

class BaseCarController;
class LeaderBoardController;

/// Offers a player who is falling behind a full tank for watching an advert, at most once a race. It talks to the HUD
/// through the broker's nitro events.
class NitroAdController : public Component {
public:
    DESCRIBED(NitroAdController);

    /// Allows the offer, once the standings are there. An online race cannot be paused, so it never makes it.
    void Init();
    /// How much of the race the player has driven, in percent.
    int GetProgress() const;

private:
    void WhenCreated() override;
    void EachFrame() override;

    void AdsRegister();
    void OpenOffer();
    void HandlerClickWatchAds();
    void OnNitroAdsPause();
    void OnNitroAdsResume();
    void VideoRewardedHandler();
    void VideoFailedToLoadHander();
    void VideoClosedHander();
    void GrantNitro();
    static bool IsNitroAd();

    Weak<BaseCarController> _playerCar;
    Weak<LeaderBoardController> _leaderBoardController;
    Shared<NitroAds> _nitroAds;  ///< Absent until `Init`.
    int _currentProgress = 0;
    bool _hasOpenNitroAds = false;
    bool _isWatchedAds = false;
};

}  // namespace race
