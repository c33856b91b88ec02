#include "pipeline/atlases/icon_font.h"

#include <vector>

#include <fmt/core.h>

#include "engine/content/spelling.h"

namespace pipeline {
namespace {

constexpr double IconEm = 512;
constexpr double IconAscent = 448;

/// The text between the next `opening` and the quote after it. `text` moves past it, or becomes empty.
std::string_view TakeAttribute(std::string_view& text, std::string_view opening) {
    const auto start = text.find(opening);
    text = start == text.npos ? "" : text.substr(start + opening.size());
    const std::string_view value = text.substr(0, text.find('"'));
    text.remove_prefix(value.size());
    return value;
}

}  // namespace

IconFont::IconFont(std::string_view font) {
    while (!font.empty()) {
        const std::string_view name = TakeAttribute(font, "glyph-name=\"");
        const std::string_view outline = TakeAttribute(font, " d=\"");
        if (!outline.empty()) _outlines.emplace(name, outline);
    }
}

std::string IconFont::Element(std::string_view name, const Node& origin) const {
    const auto found = _outlines.find(name);
    if (found == _outlines.end()) {
        std::vector<std::string_view> known;
        for (const auto& outline : _outlines) known.push_back(outline.first);
        origin.Fail(fmt::format("unknown glyph '{}'{}", name, SpellingHint(name, known)));
    }
    // A font's y runs up from the baseline.
    return fmt::format(R"svg(<path transform="scale({0} -{0}) translate(0 -{1})" d="{2}"/>)svg", 100 / IconEm,
                       IconAscent, found->second);
}

}  // namespace pipeline
