#pragma once

#include <string>
#include <vector>

#include "engine/core/asset.h"
#include "tools/layer.h"

namespace tools {

/// A sheet with design values, in a spreadsheet service.
struct SheetInfo {
    DESCRIBED(SheetInfo);

    /// Where its cells can be read. Nothing is escaped, and the address holds the key: never log it.
    std::string URL(const std::string& service) const;

    std::string Name;
    std::string ID;
    std::string Key;
};

/// Where the design values are kept. Only the content's authors use it.
class SheetCollection : public Asset {
public:
    DESCRIBED(SheetCollection);

    std::string Service;  ///< Its secure address, with a slash at the end.
    std::string DefaultID;
    std::string Key;
    std::vector<SheetInfo> Collection;
};

}  // namespace tools
