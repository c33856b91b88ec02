/*
 * Adds the garage's screen, for which nothing is prepared here.
 */
#include "menu/garage/open.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

const ScreenSet garageScreens{{LayerType::GarageLayer, [] { ShowGarageSelectLayer(); }}};

}  // namespace
}  // namespace driver
