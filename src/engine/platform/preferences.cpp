#include "engine/platform/preferences.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <optional>

#include "engine/core/application.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/text/checksum.h"
#include "engine/text/encoding.h"
#include "engine/text/strings.h"

namespace engine::Preferences {

namespace {

constexpr std::string_view TextType = "text";
constexpr std::string_view IntType = "int";
constexpr std::string_view FloatType = "float";

struct Entry {
    std::string Type;
    std::string Value;
};
using Entries = std::map<std::string, Entry, std::less<>>;

/// The first line, which earlier versions did not write.
std::string ChecksumLine(std::string_view otherLines) {
    return fmt::format("checksum {:08x}\n", Checksum(otherLines));
}

/// After the checksum comes a line "type key value" for each preference, percent-encoded, so that damage to one spares
/// the others.
std::string FileText(const Entries& entries) {
    std::string lines;
    for (const auto& [key, entry] : entries) {
        lines += fmt::format("{} {} {}\n", entry.Type, PercentEncode(key), PercentEncode(entry.Value));
    }
    return ChecksumLine(lines) + lines;
}

bool ReadLine(const std::string& line, Entries& entries) {
    const auto words = Strings::Split(line, " ");
    if (words.size() != 3 || (words[0] != TextType && words[0] != IntType && words[0] != FloatType)) return false;

    const auto key = PercentDecode(words[1]);
    const auto value = PercentDecode(words[2]);
    if (key && value) entries[*key] = {words[0], *value};
    return key && value;
}

/// Reads what can be read. False when anything was damaged.
bool ReadText(std::string_view text, Entries& entries) {
    const auto checkedLines = text.substr(std::min(text.size(), ChecksumLine({}).size()));
    const bool isChecked = text.starts_with(ChecksumLine(checkedLines));

    auto lines = Strings::Split(isChecked ? checkedLines : text, "\n");
    bool isIntact = lines.back().empty() && !text.empty();  // A last line without its end may have been cut short.
    lines.pop_back();
    for (const auto& line : lines) isIntact &= ReadLine(line, entries);
    return isIntact;
}

/// The same for a file; a missing one counts as damaged.
bool ReadFile(const Files::Path& path, Entries& entries) {
    bool isIntact = false;
    if (Files::Exists(path))
        Guarded("Loading the preferences", [&] { isIntact = ReadText(Files::ReadText(path), entries); });
    return isIntact;
}

class PreferenceFile {
public:
    PreferenceFile() : _path(Platform::PersistentFolder() / "preferences") {
        Load();
        Application::OnPause() += [](bool paused) {
            if (paused) Preferences::Save();
        };
    }
    PreferenceFile(const PreferenceFile&) = delete;
    /// Later than any quit listener, which may still set something.
    ~PreferenceFile() { Save(); }

    bool Has(std::string_view key) const { return _entries.contains(key); }

    std::optional<std::string_view> Find(std::string_view key, std::string_view type) const {
        const auto found = _entries.find(key);
        if (found == _entries.end() || found->second.Type != type) return std::nullopt;
        return found->second.Value;
    }

    void Set(std::string_view key, std::string_view type, std::string_view value) {
        if (Find(key, type) == value) return;
        _entries[std::string(key)] = {std::string(type), std::string(value)};
        NoteChange();
    }

    void Delete(std::string_view key) {
        if (_entries.erase(std::string(key)) > 0) NoteChange();
    }

    void Clear(const std::function<bool(std::string_view)>& isKept) {
        std::erase_if(_entries, [&](const auto& entry) { return !isKept || !isKept(entry.first); });
        NoteChange();
    }

    void Save() {
        if (!_changed) return;

        _changed = !Guarded("Saving the preferences", [&] { Files::WriteKeepingPrevious(_path, FileText(_entries)); });
    }

private:
    void NoteChange() {
        _changed = true;
        if (Application::IsPaused()) Save();  // A paused program may be ended without notice.
    }

    void Load() {
        if (ReadFile(_path, _entries)) return;

        if (Entries previous; ReadFile(Files::PreviousOf(_path), previous)) _entries = std::move(previous);
        if (!Files::Exists(_path)) return;

        const auto kept = Files::Path(_path).concat(".damaged");
        Log::Warning("Some preferences could not be read; the file is kept as {}", kept.string());
        Guarded("Keeping the damaged preferences", [&] { Files::Move(_path, kept); });
        _changed = true;
        Save();
    }

    Files::Path _path;
    Entries _entries;
    bool _changed = false;
};

template <class Number>
Number GetNumber(std::string_view key, std::string_view type, Number fallback) {
    // Not `ParseNumber`: a stored float may be infinite. On a fault the fallback is left as it is.
    if (const auto text = Global<PreferenceFile>().Find(key, type)) {
        std::from_chars(text->data(), text->data() + text->size(), fallback);
    }
    return fallback;
}

}  // namespace

std::string GetString(std::string_view key, std::string_view fallback) {
    return std::string(Global<PreferenceFile>().Find(key, TextType).value_or(fallback));
}
int GetInt(std::string_view key, int fallback) {
    return GetNumber(key, IntType, fallback);
}
float GetFloat(std::string_view key, float fallback) {
    return GetNumber(key, FloatType, fallback);
}

void SetString(std::string_view key, std::string_view value) {
    Global<PreferenceFile>().Set(key, TextType, value);
}
void SetInt(std::string_view key, int value) {
    Global<PreferenceFile>().Set(key, IntType, fmt::format("{}", value));
}
void SetFloat(std::string_view key, float value) {
    Global<PreferenceFile>().Set(key, FloatType, fmt::format("{}", value));
}

bool HasKey(std::string_view key) {
    return Global<PreferenceFile>().Has(key);
}
void DeleteKey(std::string_view key) {
    Global<PreferenceFile>().Delete(key);
}
void DeleteAll(const std::function<bool(std::string_view key)>& isKept) {
    Global<PreferenceFile>().Clear(isKept);
}
void Save() {
    Global<PreferenceFile>().Save();
}

}  // namespace engine::Preferences
