#pragma once

#include <vector>

#include "engine/core/value_type.h"
#include "pipeline/core/compiler.h"

namespace pipeline {

/// One of the sections that all design files share, and the record that it fills.
struct DesignSection {
    std::string_view Name;
    const char* ContentKey;
    const ValueType& Record;
    Node Written;  ///< Without loops and formulas. Each value still knows its file and line.
};

std::vector<DesignSection> WriteOutDesign(const std::vector<SourceFile>& files);

}  // namespace pipeline
