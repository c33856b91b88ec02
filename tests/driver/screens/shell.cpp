#include "menu/shell/open.h"
#include "tests/driver/screens.h"
#include "ui/layers/open_layer.h"

namespace driver {
namespace {

const ScreenSet shellScreens{
    {LayerType::LanguageLayer, [] { ShowLanguagePanel(); }},
    {LayerType::TopBarLayer,
     [] { QuickShowStack({LayerType::TopBarLayer, LayerType::BottomBarLayer}, ShowLayerType::Root); }},
};

}  // namespace
}  // namespace driver
