#pragma once

namespace engine {

/// False in the release build, which players get.
#ifdef NDEBUG
inline constexpr bool IsDeveloperBuild = false;
#else
inline constexpr bool IsDeveloperBuild = true;
#endif

}  // namespace engine
