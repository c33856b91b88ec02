#pragma once

#include <string>
#include <string_view>

#include "social/layer.h"

/// Keeps banned words out of what players write. The list comes from the content, which a download may update.
namespace social::ChatFilter {

/// The first use does this by itself. Without such a list nothing is banned.
void LoadBannedWords(std::string_view resourceKey);

bool ContainsBannedWord(std::string_view text);
/// The text with each banned word behind stars.
std::string CensorBannedWords(std::string_view text);

}  // namespace social::ChatFilter
