#pragma once

#include <string>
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

/// `version` is what the files call `$version`.
std::vector<DesignSection> WriteOutDesign(const std::vector<SourceFile>& files, const std::string& version = "");

}  // namespace pipeline
