#include "menu/settings/open.h"
#include "tests/driver/screens.h"
#include "ui/layers/open_layer.h"

namespace driver {
namespace {

const ScreenSet settingsScreens{
    {LayerType::SettingLayer, [] { ShowSettingLayer(); }},
    {LayerType::SelectAccountLayer, [] { ShowSelectAccountLayer(); }},
    {LayerType::SupportLayer, [] { QuickShowStack({LayerType::SupportLayer}, ShowLayerType::PopupNormal); }},
    {LayerType::RatingLayer, [] { ShowRatingUsLayer({}); }},
};

}  // namespace
}  // namespace driver
