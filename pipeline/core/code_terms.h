#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "pipeline/core/faults.h"
#include "pipeline/core/source_tree.h"

namespace pipeline {

/// A term that C++ code asks for by name. Each pair of braces stands for a part that is only known at run time.
struct CodeTerm {
    std::string Pattern;
    int Line = 0;
};

/// The literals inside the calls that look a term up, such as `Terms::Get("Race/Lap")`, and in term constants.
std::vector<CodeTerm> FindTermsInCode(std::string_view code);

/// Notes a fault for each term of the game's code that the mounted content lacks.
void CheckTermsInCode(const SourceTree& code, Faults& faults);

}  // namespace pipeline
