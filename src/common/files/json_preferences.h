#pragma once

#include <string_view>

#include "common/layer.h"
#include "engine/json/json_convert.h"
#include "engine/platform/preferences.h"

/// Typed preferences, kept as JSON text.
namespace common::Helper {

/// Writes the preferences to storage at once.
template <class T>
void SavePref(std::string_view key, const T& data) {
    Preferences::SetString(key, ToJson(data));
    Preferences::Save();
}

/// A default T for a missing key. Throws `FormatError` when the text is no T.
template <class T>
T LoadPref(std::string_view key) {
    return Preferences::HasKey(key) ? FromJson<T>(Preferences::GetString(key)) : T();
}

}  // namespace common::Helper
