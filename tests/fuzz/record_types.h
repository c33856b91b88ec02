#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/core/class_info.h"

namespace fuzz {

/// One of the records that have a wire form, by two bytes.
inline const engine::ValueType& ChooseRecord(const std::uint8_t* choice) {
    static const auto types = [] {
        std::vector<const engine::ValueType*> found;
        for (const auto* info : engine::ClassInfo::All()) {
            if (std::ranges::any_of(info->Fields(), &engine::FieldInfo::Number)) found.push_back(info->Handle());
        }
        return found;
    }();
    return *types[(choice[0] | choice[1] << 8) % types.size()];
}

}  // namespace fuzz
