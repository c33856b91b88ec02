/*
 * Gives an analytics event its named values, each held as text, a 64-bit whole number or a double,
 * in a list that keeps the order in which they were added.
 */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/dictionary.h"
#include "services/layer.h"

namespace services {

struct AnalyticsParameter {
    AnalyticsParameter(std::string_view name, std::string_view text) : Name(name), Value(std::string(text)) {}
    AnalyticsParameter(std::string_view name, int number) : Name(name), Value(std::int64_t{number}) {}
    // A float lands here too, since promotion to double is preferred to conversion to int.
    AnalyticsParameter(std::string_view name, double number) : Name(name), Value(number) {}

    std::string Name;
    std::variant<std::string, std::int64_t, double> Value;
};

using AnalyticsParameters = std::vector<AnalyticsParameter>;
/// The attribution service takes only text.
using AttributionValues = Dictionary<std::string, std::string>;

}  // namespace services
