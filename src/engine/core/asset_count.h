#pragma once

namespace engine {

/// How many assets exist, loaded or made at run time. For finding leaks.
int LiveAssetCount();

}  // namespace engine
