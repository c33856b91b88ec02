#pragma once

#include <vector>

#include "engine/gui/graphics/image.h"
#include "menu/layer.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Tells that a friend request has been sent, for the first time or once more.
class ProfilePopupAddFriendLayer : public LayerBase {
public:
    DESCRIBED(ProfilePopupAddFriendLayer);

    void SetUpTextData(bool isSentSecondTime);
    void Close();

private:
    Weak<SceneObject> _textSentFirstTime;
    Weak<SceneObject> _textSentSecondTime;
};

enum class ProfileCarStatus { MaxSpeed, Acceleration, Durability, Nitro };
DESCRIBED_ENUM(ProfileCarStatus);

struct CarStatusInfo {
    DESCRIBED(CarStatusInfo);

    ProfileCarStatus Name{};
    float Value = 0;
};

/// Bars for a car's stats, each as a share of the best in the garage. Both lists are in the order of
/// `ProfileCarStatus`.
class ProfileDetailStatusController : public Component {
public:
    DESCRIBED(ProfileDetailStatusController);

    void UpdateStatus();

    std::vector<CarStatusInfo> RealData;

private:
    std::vector<CarStatusInfo> _garageBaseStatus;
    Weak<Image> maxSpeedFill;
    Weak<Image> accelerationFill;
    Weak<Image> durabilityFill;
    Weak<Image> nitroFill;
};

}  // namespace menu
