/*
 * Opens the download manager, and the popup that offers downloads, given a single bundle by name.
 */
#include "menu/downloads/open.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

const ScreenSet downloadScreens{
    {LayerType::DownloadManagerLayer, [] { ShowDownloadManagerLayer(); }},
    {LayerType::PopupDownloadResourcesLayer,
     [] { PopupDownLoadResources::Show({.BundleNames = {"env_race03_sec01.bundle"}}); }},
};

}  // namespace
}  // namespace driver
