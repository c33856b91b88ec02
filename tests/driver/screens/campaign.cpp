#include "menu/campaign/open.h"
#include "menu/shared/bars/mark_tab.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

const ScreenSet campaignScreens{
    {LayerType::CampaignHorizontalLayer, [] { ShowCampaignHorizontalLayer(menu::MarkTab(BottomBarTabType::Pve)); }},
    {LayerType::SelectMapLayer, [] { ShowSelectMapLayer(); }},
};

}  // namespace
}  // namespace driver
