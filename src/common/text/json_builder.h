#pragma once

#include <string>
#include <vector>

#include "common/layer.h"
#include "engine/core/dictionary.h"
#include "engine/text/format.h"

namespace common {

/// Writes one flat JSON object whose values are texts. A key that gets several values becomes an array.
class JsonBuilder {
public:
    /// A number is written as text too.
    JsonBuilder& Append(const std::string& key, const FormatArgument& value);
    template <class T>
    JsonBuilder& Append(const std::string& key, const List<T>& values) {
        _keyValue.GetOrAdd(key);
        for (const auto& value : values) Append(key, value);
        return *this;
    }

    std::string Build() const;

private:
    Dictionary<std::string, std::vector<std::string>> _keyValue;  ///< The values are already quoted.
};

}  // namespace common
