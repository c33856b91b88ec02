/*
 * Reads names and values from a JSON file in the persistent folder, and answers null instead of
 * throwing when parsing fails.
 */
#include "services/settings/settings_file.h"

#include "engine/core/log.h"
#include "engine/json/json.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"

namespace services {

Dictionary<std::string, std::string> ReadSettingsFile(std::string_view fileName) {
    const auto file = Platform::PersistentFolder() / fileName;
    if (!Files::Exists(file)) return nullptr;

    try {
        const auto json = Json::Parse(Files::ReadText(file));
        // Filled apart from the result, so that a failure midway gives null and not half the
        // members.
        auto values = Dictionary<std::string, std::string>::New();
        // {"a": "x", "b": 5} gives the texts x and 5.
        for (const auto& [name, value] : json.AsObject())
            values.Set(name, value.IsText() ? value.AsText() : value.ToString());
        return values;
    } catch (const Error&) {
        // The parser's own message quotes the text, which may hold a secret.
        Log::Error("{} is not a readable JSON object, and is ignored", file.string());
        return nullptr;
    }
}

}  // namespace services
