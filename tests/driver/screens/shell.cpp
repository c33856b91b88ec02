#include "menu/shell/open.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

const ScreenSet shellScreens{{LayerType::LanguageLayer, [] { ShowLanguagePanel(); }}};

}  // namespace
}  // namespace driver
