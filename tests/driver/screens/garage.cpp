#include "menu/garage/open.h"
#include "menu/shared/bars/mark_tab.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

const ScreenSet garageScreens{
    {LayerType::GarageLayer, [] { ShowGarageSelectLayer({}, menu::MarkTab(BottomBarTabType::Garage)); }}};

}  // namespace
}  // namespace driver
