/*
 * Opens the campaign's two screens, the campaign itself and its choice of maps, without preparing
 * data.
 */
#include "menu/campaign/open.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

const ScreenSet campaignScreens{
    {LayerType::CampaignHorizontalLayer, [] { ShowCampaignHorizontalLayer(); }},
    {LayerType::SelectMapLayer, [] { ShowSelectMapLayer(); }},
};

}  // namespace
}  // namespace driver
