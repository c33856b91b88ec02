#pragma once

#include "menu/layer.h"

namespace menu {

/// Begins a mail to the game's support that says which version this is and whose account.
void OpenSupportMail();

}  // namespace menu
