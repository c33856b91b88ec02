#include "menu/pvp/open.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

const ScreenSet pvpScreens{
    {LayerType::PvPMenuLayer, [] { ShowPVPMenuLayer(PVPSection::Rank); }},
};

}  // namespace
}  // namespace driver
