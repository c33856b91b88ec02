#pragma once

#include <string_view>

#include "data/layer.h"

/// What a player may write about themselves. Banned words are a matter of their own.
namespace data::Rules {

inline constexpr int LeastNicknameLength = 3;
inline constexpr int MostNicknameLength = 14;
inline constexpr int MostDescriptionLength = 30;  ///< In characters.

/// Basic letters and digits, with dots, hyphens and underscores only inside.
bool IsNickname(std::string_view text);

}  // namespace data::Rules
