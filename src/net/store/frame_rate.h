#pragma once

#include <optional>
#include <string_view>

#include "net/layer.h"

namespace net::DataManagerStatic {

/// Sets the target frame rate, and logs who did so and why.
void SetApplicationFps(int fps, std::string_view setterSource, std::optional<std::string_view> note = {});

}  // namespace net::DataManagerStatic
