#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "pipeline/core/faults.h"

namespace pipeline {

/// The terms that the mounted content has a text for in that language.
std::vector<std::string> TermsIn(std::string_view language);

/// Notes a fault for each English text that another of the mounted languages lacks.
void CheckTranslations(Faults& faults);

}  // namespace pipeline
