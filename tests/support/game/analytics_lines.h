#pragma once

#include <vector>

#include "engine/json/json.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/text/strings.h"
#include "services/analytics/local_analytics.h"

namespace test {

/// The values of each line that the analytics stand-in has written with that name and kind, oldest first.
inline std::vector<engine::Json> AnalyticsLines(std::string_view name, std::string_view kind = "event") {
    std::vector<engine::Json> found;
    const auto file = engine::Platform::PersistentFolder() / services::AnalyticsFileName;
    if (!engine::Files::Exists(file)) return found;

    const auto text = engine::Files::ReadText(file);
    for (const auto& line : engine::Strings::Split(text, "\n")) {
        if (line.empty()) continue;
        const auto json = engine::Json::Parse(line);
        if (json["name"] == name && json["kind"] == kind) found.push_back(json["values"]);
    }
    return found;
}

}  // namespace test
