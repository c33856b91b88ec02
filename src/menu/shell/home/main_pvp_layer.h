#pragma once

#include "data/records/cars/car_data.h"
#include "data/records/rank/rank_messages.h"
#include "engine/animation/tween.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "engine/platform/device.h"
#include "engine/tasks/cancellation.h"
#include "engine/text/format.h"
#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "menu/stand/cameras/car_garage_render_texture.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// The home: the player's car, and the season of the online races.
class MainPvPLayer : public LayerBase {
public:
    DESCRIBED(MainPvPLayer);

private:
    void WhenCreated() override;
    void WhenDestroyed() override { _countdown.Cancel(); }

    /// Each time the screen comes into view, also from below another.
    Task<> Init();
    /// Fetches the car's content if need be. False without it.
    Task<bool> HasCarContent(int carId);
    void FetchAgain();
    void HandlerNetworkChanged(Reachability);
    void ShowCar(const Shared<CarData>& car);
    void ShowPower(int power) { _powerText->SetText(ToText(power, "N0")); }
    void ShowNoSeason();
    /// Again when it has ended.
    Task<> ShowSeason();
    void SetSeasson(Shared<PVPSeasonInfo> season);

    int SEASON_DURATION_IN_DAYS = 14;
    Weak<CarGarageRenderTexture> _carGarageRenderTexture;
    Weak<Text> _carNameText;
    Weak<Text> _powerText;
    Weak<Text> _seasonText;
    Weak<Text> _seasonTimeText;
    Weak<SceneObject> _bundleProgress;  ///< While the car's content downloads.
    Weak<SceneObject> _noInternet;      ///< Where it cannot.
    Weak<TargetUiTutorialTap> _tutorialTapRace;

    CancellationSource _countdown;
    Tween _retry;
    float _secondsToRetry = 10;  ///< Twice as long after each failure, since a download may never succeed.
};

}  // namespace menu
