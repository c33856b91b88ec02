#include "spare/menu/profile/profile_popups.h"

#include "engine/core/describe.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(ProfilePopupAddFriendLayer, FIELD(_textSentFirstTime), FIELD(_textSentSecondTime), METHOD(Close));
DESCRIBE_ENUM(ProfileCarStatus, MaxSpeed, Acceleration, Durability, Nitro);
DESCRIBE(CarStatusInfo, FIELD(Name), FIELD(Value));
DESCRIBE(ProfileDetailStatusController, FIELD(RealData), FIELD(_garageBaseStatus), FIELD(maxSpeedFill),
         FIELD(accelerationFill), FIELD(durabilityFill), FIELD(nitroFill), METHOD(UpdateStatus));

void ProfilePopupAddFriendLayer::SetUpTextData(bool isSentSecondTime) {
    _textSentFirstTime->SetActive(!isSentSecondTime);
    _textSentSecondTime->SetActive(isSentSecondTime);
}

void ProfilePopupAddFriendLayer::Close() {
    CloseTopLayer();
}

void ProfileDetailStatusController::UpdateStatus() {
    const std::array fills{maxSpeedFill, accelerationFill, durabilityFill, nitroFill};
    for (std::size_t status = 0; status < fills.size(); ++status)
        fills[status]->SetFillAmount(RealData.at(status).Value / _garageBaseStatus.at(status).Value);
}

}  // namespace menu
