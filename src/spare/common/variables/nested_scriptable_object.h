#pragma once

#include "common/layer.h"
#include "engine/core/asset.h"
#include "engine/core/list.h"

namespace common {

/// A group of assets in a fixed order, such as the address, port and key of one server.
class NestedScriptableObject : public Asset {
public:
    DESCRIBED(NestedScriptableObject);

    List<Weak<Asset>> Attributes;
};

}  // namespace common
