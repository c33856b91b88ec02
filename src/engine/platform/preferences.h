#pragma once

#include <functional>
#include <string>
#include <string_view>

/// Small values that outlast the program, in one file of the persistent folder. They are saved when the program is
/// paused and when the engine shuts down. A key holds one value; read as another type, it gives the fallback.
namespace engine::Preferences {

std::string GetString(std::string_view key, std::string_view fallback = {});
int GetInt(std::string_view key, int fallback = 0);
float GetFloat(std::string_view key, float fallback = 0);

void SetString(std::string_view key, std::string_view value);
void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);

bool HasKey(std::string_view key);
void DeleteKey(std::string_view key);
/// All but those that are to be kept, if any.
void DeleteAll(const std::function<bool(std::string_view key)>& isKept = {});

/// Saves now, if anything has changed. A failure is logged, and the next save tries again.
void Save();

}  // namespace engine::Preferences
