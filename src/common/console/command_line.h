#pragma once

#include <string>
#include <vector>

#include "common/console/console_extensions.h"
#include "engine/json/json_convert.h"
#include "engine/platform/platform.h"
#include "engine/text/base64.h"
#include "engine/text/encoding.h"

/// Records as arguments of a process: the type's name, "=", and the record's JSON in Base64.
namespace common::ConsoleExtensions {

/// Nothing follows the "=" when the record cannot be written.
template <class T>
std::string ConvertToCommandLineData(const Shared<T>& data) {
    auto argument = std::string(TypeName<T>()) + "=";
    try {
        argument += ToBase64(BytesOf(ToJson(data)));
    } catch (const std::exception& error) {
        LogError(fmt::format("Failed to convert data to command line: {}", error.what()));
    }
    return argument;
}

/// The records of that type, in order. One that cannot be read is logged and skipped.
template <class T>
List<Shared<T>> GetFromCommandLineData(const std::vector<std::string>& arguments = Platform::Arguments()) {
    const auto prefix = std::string(TypeName<T>()) + "=";
    auto records = List<Shared<T>>::New();
    for (const std::string_view argument : arguments) {
        if (!argument.starts_with(prefix)) continue;
        try {
            records.Add(FromJson<Shared<T>>(TextOf(FromBase64(argument.substr(prefix.size())))));
        } catch (const std::exception&) {
            // A record may carry a key, and the reader's message may quote it.
            LogError(fmt::format("Failed to parse command line arg '{}'", TypeName<T>()));
        }
    }
    return records;
}

}  // namespace common::ConsoleExtensions
