#include "menu/shared/items/garage_tracking.h"

#include "services/analytics/analytics.h"
#include "services/user/user_data.h"
#include "ui/layers/menu_place.h"

namespace menu {

void GarageUtilities::TrackingGarageEvent(std::string value) {
    FirebaseManager::FirebaseUITrackingLog("ui_garage", value);
}

void GarageUtilities::TrackingGarageFromCampaignEvent(std::string value) {
    FirebaseManager::FirebaseUITrackingLog("ui_mainmenu", value);
}

void TrackOnCarScreen(std::string_view garageKey, std::string_view campaignKey, int carId) {
    const auto place = MenuPlace::Now();
    if (place.Screen == LayerType::GarageLayer) GarageUtilities::TrackingGarageEvent(Format(garageKey, carId));
    if (place.Race == RaceAhead::Stage && !campaignKey.empty())
        GarageUtilities::TrackingGarageFromCampaignEvent(Format(campaignKey, UserData::MapSelectedOnSectionIndex() + 1,
                                                                UserData::MatchDisplayIndexSelectedOnSection(), carId));
}

void TrackOnCarScreen(const std::string& action, int carId) {
    TrackOnCarScreen("ui_garage_ownedcar_detail_car{0}_" + action, "ui_mainmenu_prerace_map{0}_stage{1}_" + action,
                     carId);
}

}  // namespace menu
