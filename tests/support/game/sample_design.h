#pragma once

#include <string>

#include "engine/core/string.h"

namespace test {

/// "shared_data.bytes", "battle_data.bytes" or "meta_collection.bytes", compiled from content/design.
const engine::Bytes& SampleDesignFile(const std::string& name);

}  // namespace test
