/*
 * Turns text into code points with one style for each. The rich reader walks the input once: what
 * stands between `<` and `>` either changes the running state or adds a character, and whatever is
 * not a tag is read on as ordinary text. Each added character takes a snapshot of the state at
 * that moment.
 */
#include "engine/gui/text/rich_text.h"

#include <algorithm>
#include <array>
#include <charconv>

#include "engine/core/scratch.h"
#include "engine/text/strings.h"

namespace engine {

namespace {

// In bytes, with both brackets. It bounds the search for `>`, so a stray `<` does not scan all the
// rest of a long text.
constexpr std::size_t LongestTag = 64;
constexpr float LargestTagScale = 20.0f;

struct TagColor {
    std::string_view Name;
    std::string_view Code;
};

/// Lighter than the pure hues, which are hard to read on a dark panel.
constexpr std::array<TagColor, 10> TagColors{{{"white", "#FFFFFF"},
                                              {"black", "#000000"},
                                              {"grey", "#8E9AB8"},
                                              {"red", "#FF4D5E"},
                                              {"green", "#4CD97B"},
                                              {"blue", "#4D8DFF"},
                                              {"cyan", "#2FD4FF"},
                                              {"yellow", "#FFC933"},
                                              {"orange", "#FF8A1F"},
                                              {"purple", "#B36BFF"}}};

// A value that is not a known name goes to the parser as it stands, so names and codes share one
// path.
std::optional<Color> ParseTagColor(std::string_view value) {
    const auto named = std::ranges::find(TagColors, value, &TagColor::Name);
    return Color::Parse(named == TagColors.end() ? value : named->Code);
}

// `80%` gives 0.8, and `54` at a font size of 36 gives 1.5.
std::optional<float> ParseTagScale(std::string_view value, float fontSize) {
    const bool isPercent = value.ends_with('%');
    if (isPercent) value.remove_suffix(1);

    float number = 0;
    const auto [end, fault] = std::from_chars(value.data(), value.data() + value.size(), number);
    const float scale = number / (isPercent ? 100.0f : fontSize);
    // The number must fill the whole value, so `40px` is refused. Writing the test as `!(scale >
    // 0)` also refuses NaN, which `from_chars` can read.
    if (fault != std::errc() || end != value.data() + value.size() || !(scale > 0)) return std::nullopt;
    return std::min(scale, LargestTagScale);
}

// Clearing keeps the capacity, which is how the memory of a spare text gets used again.
StyledText Emptied(StyledText text) {
    text.Characters.clear();
    text.Styles.clear();
    text.Sprites.clear();
    return text;
}

// Serves one text only, since `Read` moves the result out.
class RichTextReader {
public:
    RichTextReader(float fontSize, StyledText spare) : _fontSize(fontSize), _result(Emptied(std::move(spare))) {}

    StyledText Read(std::string_view text) {
        while (!text.empty()) {
            // For `<b>x`, `end` is 2, the tag is `b` and three bytes are dropped. When a tag is
            // turned down, only its `<` is consumed, so in `a < b <b>` the real tag behind the
            // stray bracket is still found.
            const auto end = text.front() == '<' ? text.substr(0, LongestTag).find('>') : std::string_view::npos;
            if (end != std::string_view::npos && Apply(text.substr(1, end - 1))) {
                text.remove_prefix(end + 1);
                continue;
            }
            Add(Strings::TakeCodePoint(text));
        }
        return std::move(_result);
    }

private:
    // An unreadable value leaves the stack alone, and the tag is then shown as written.
    template <class T>
    static bool Open(std::vector<T>& stack, const std::optional<T>& value) {
        if (value) stack.push_back(*value);
        return value.has_value();
    }

    // A closing tag with nothing to close still counts as a tag, so it vanishes from the text.
    template <class T>
    static bool Close(std::vector<T>& stack) {
        if (!stack.empty()) stack.pop_back();
        return true;
    }

    /// False when `tag` is not one.
    bool Apply(std::string_view tag) {
        const auto equals = tag.find('=');
        if (equals == std::string_view::npos) return ApplyBare(tag);

        const auto name = tag.substr(0, equals);
        auto value = tag.substr(equals + 1);
        // The length check keeps a single quote mark from counting as both the opening and the
        // closing one.
        if (value.size() >= 2 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);

        if (name == "color") return Open(_colors, ParseTagColor(value));
        if (name == "size") return Open(_scales, ParseTagScale(value, _fontSize));
        if (name != "sprite") return false;

        Add(StyledText::SpriteCharacter);
        // `Add` has just appended this style. The place is taken before the name goes in, so the
        // first sprite gets 0.
        _result.Styles.back().Sprite = static_cast<int>(_result.Sprites.size());
        _result.Sprites.emplace_back(value);
        return true;
    }

    bool ApplyBare(std::string_view tag) {
        if (tag == "/color") return Close(_colors);
        if (tag == "/size") return Close(_scales);

        if (tag == "b" || tag == "/b") {
            // Counting lets bold tags nest: in `<b><b>x</b>y</b>` the `y` is still bold. The floor
            // of 0 keeps a stray closing tag from cancelling a later opening one.
            _bold = std::max(0, _bold + (tag == "b" ? 1 : -1));
        } else if (tag == "i" || tag == "/i") {
            _italic = std::max(0, _italic + (tag == "i" ? 1 : -1));
        } else if (tag == "br" || tag == "lt") {
            Add(tag == "br" ? U'\n' : U'<');
        } else {
            return false;
        }
        return true;
    }

    void Add(char32_t character) {
        _result.Characters.push_back(character);
        _result.Styles.push_back({.Tint = _colors.empty() ? std::nullopt : std::optional(_colors.back()),
                                  .Scale = _scales.empty() ? 1.0f : _scales.back(),
                                  .Bold = _bold > 0,
                                  .Italic = _italic > 0});
    }

    float _fontSize;
    StyledText _result;
    Scratch<Color> _colors;
    Scratch<float> _scales;
    int _bold = 0;
    int _italic = 0;
};

}  // namespace

StyledText ParseRichText(std::string_view text, float fontSize, StyledText spare) {
    return RichTextReader(fontSize, std::move(spare)).Read(text);
}

StyledText ParsePlainText(std::string_view text, StyledText spare) {
    StyledText result = Emptied(std::move(spare));
    while (!text.empty()) result.Characters += Strings::TakeCodePoint(text);
    // Every character needs a style, even a default one, because later steps index both lists
    // alike.
    result.Styles.resize(result.Characters.size());
    return result;
}

// `a<b>` becomes `a<lt>b>`, which the rich reader turns back into `a<b>`. The plain parser would
// show the added `lt>`.
std::string EscapeRichText(std::string_view text) {
    std::string escaped;
    for (const char byte : text) {
        escaped += byte;
        if (byte == '<') escaped += "lt>";
    }
    return escaped;
}

}  // namespace engine
