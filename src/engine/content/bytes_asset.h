#pragma once

#include "engine/core/asset.h"
#include "engine/core/string.h"

namespace engine {

/// A file of the content, as it is.
class BytesAsset : public Asset {
public:
    DESCRIBED(BytesAsset);

    Bytes Data;
};

}  // namespace engine
