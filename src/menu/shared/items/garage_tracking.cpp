#include "menu/shared/items/garage_tracking.h"

#include "menu/shared/items/car_screen_state.h"
#include "services/analytics/analytics.h"
#include "services/user/user_data.h"

namespace menu {

void GarageUtilities::TrackingGarageEvent(std::string value) {
    FirebaseManager::FirebaseUITrackingLog("ui_garage", value);
}

void GarageUtilities::TrackingGarageFromCampaignEvent(std::string value) {
    FirebaseManager::FirebaseUITrackingLog("ui_mainmenu", value);
}

void TrackOnCarScreen(std::string_view garageKey, std::string_view campaignKey, int carId) {
    switch (CarScreenState::Current().LayerOpen) {
        case LayerType::GarageLayer: return GarageUtilities::TrackingGarageEvent(Format(garageKey, carId));
        case LayerType::MainMenuLayer:
            if (campaignKey.empty()) return;
            return GarageUtilities::TrackingGarageFromCampaignEvent(
                Format(campaignKey, UserData::MapSelectedOnSectionIndex() + 1,
                       UserData::MatchDisplayIndexSelectedOnSection(), carId));
        default: return;
    }
}

void TrackOnCarScreen(const std::string& action, int carId) {
    TrackOnCarScreen("ui_garage_ownedcar_detail_car{0}_" + action, "ui_mainmenu_prerace_map{0}_stage{1}_" + action,
                     carId);
}

}  // namespace menu
