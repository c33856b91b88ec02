#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "services/analytics/tracking.h"

namespace services {

/// What the stand-in shows for an ad, over everything else. It runs on real time, since a race pauses for an ad.
class AdTestCard : public Component {
public:
    DESCRIBED(AdTestCard);

    /// `onGone` runs once, and is told whether the card was watched to its end.
    void Open(AdsFormat format, Action<bool> onGone);
    void Watch();
    void Close() { Finish(false); }

private:
    Routine Play();
    void Finish(bool wasWatched);

    Weak<Button> _watchAd;
    Weak<Image> _progress;
    Weak<SceneObject> _rewardHint;
    float _seconds = 3;
    Action<bool> _onGone;
};

}  // namespace services
