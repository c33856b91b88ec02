#pragma once

#include "services/layer.h"

namespace services::UserData {

/// Whether the fonts of that language come from a downloaded bundle.
bool IsLanguageLoadInBundle(int languageIndex);

}  // namespace services::UserData
