/*
 * Writes a `Json` as compact or indented text, and checks texts for well-formed UTF-8. The printer
 * visits the value, picks the overload for its type and appends to one string, while arrays and
 * objects recurse through `Print`. Texts are walked one character at a time with the same decoder
 * that serves the check, so malformed bytes come out as U+FFFD.
 */
#include <cmath>

#include <fmt/core.h>

#include "engine/json/json.h"

namespace engine {
namespace {

/// The length of the well-formed character that starts the text, or 0.
std::size_t LeadingCharacterLength(std::string_view text) {
    // The text must not be empty, since its first byte is read at once.
    const auto lead = static_cast<std::uint8_t>(text.front());
    if (lead < 0x80) return 1;
    const std::size_t length = lead >= 0xF0 ? 4 : lead >= 0xE0 ? 3 : 2;
    // 0x80 to 0xBF only continue a character, 0xC0 and 0xC1 could only start an overlong one, and
    // a lead above 0xF4 would pass the end of Unicode.
    if (lead < 0xC2 || lead > 0xF4 || text.size() < length) return 0;

    // Keeps the payload bits of the first byte, to which the loop adds six for each following
    // byte. E2 82 AC gives 2, then 0x82, then 0x20AC, the euro sign.
    char32_t code = lead & (0x7F >> length);
    for (const char next : text.substr(1, length - 1)) {
        if ((next & 0xC0) != 0x80) return 0;
        code = code << 6 | (next & 0x3F);
    }
    // Refuses a character spelt with more bytes than it needs: E0 80 80 decodes to 0, which is
    // below 0x800.
    const char32_t smallest = length == 4 ? 0x10000 : length == 3 ? 0x800 : 0x80;
    const bool isSurrogate = code >= 0xD800 && code <= 0xDFFF;
    return code < smallest || code > 0x10FFFF || isSurrogate ? 0 : length;
}

}  // namespace

class JsonPrinter {
public:
    explicit JsonPrinter(bool indented) : _indented(indented) {}

    std::string Text;

    void Print(const Json& json) {
        std::visit([this](const auto& value) { PrintValue(value); }, json._value);
    }

private:
    void PrintValue(std::monostate) { Text += "null"; }
    void PrintValue(bool value) { Text += value ? "true" : "false"; }
    void PrintValue(std::int64_t value) { Text += std::to_string(value); }

    void PrintValue(const Json::Real& real) {
        if (std::isnan(real.Double)) {
            Text += R"("NaN")";
        } else if (std::isinf(real.Double)) {
            Text += real.Double > 0 ? R"("Infinity")" : R"("-Infinity")";
        } else if (real.Double == 0 && std::signbit(real.Double)) {
            Text += "-0.0";  // "-0" would come back as an integer, without its sign.
        } else {
            // Prints the shortest digits that read back as the same number: a float of 0.1 gives
            // 0.1, not 0.10000000149011612.
            Text += real.IsSingle ? fmt::format("{}", real.Single) : fmt::format("{}", real.Double);
        }
    }

    void PrintValue(const std::string& text) {
        Text += '"';
        for (std::string_view rest = text; !rest.empty();) {
            const auto length = LeadingCharacterLength(rest);
            if (length == 1) {
                PrintAscii(rest.front());
            } else {
                Text += length == 0 ? "\uFFFD" : rest.substr(0, length);
            }
            // A bad byte costs one replacement and one step, so decoding resumes at the very next
            // byte.
            rest.remove_prefix(length == 0 ? 1 : length);
        }
        Text += '"';
    }

    void PrintAscii(char letter) {
        // The two strings run in step: a newline is at index 4 of the first, and index 4 of the
        // second is `n`.
        constexpr std::string_view escaped = "\"\\\b\f\n\r\t";
        constexpr std::string_view escapes = "\"\\bfnrt";
        if (letter >= ' ' && letter != '"' && letter != '\\') {
            Text += letter;
        } else if (const auto index = escaped.find(letter); index != std::string_view::npos) {
            Text += {'\\', escapes[index]};
        } else {
            Text += fmt::format("\\u{:04x}", static_cast<int>(letter));
        }
    }

    void PrintValue(const Json::Items& items) {
        PrintContainer('[', items, ']', [this](const Json& item) { Print(item); });
    }

    void PrintValue(const Json::Members& members) {
        PrintContainer('{', members, '}', [this](const auto& member) {
            PrintValue(member.first);
            Text += _indented ? ": " : ":";
            Print(member.second);
        });
    }

    template <class Elements, class PrintElement>
    void PrintContainer(char open, const Elements& elements, char close, PrintElement printElement) {
        Text += open;
        ++_depth;
        for (const auto& element : elements) {
            if (&element != elements.data()) Text += ',';
            BreakLine();
            printElement(element);
        }
        --_depth;
        // The depth falls first, so that the closing bracket lines up with the line that opened
        // it. An empty container stays `[]`.
        if (!elements.empty()) BreakLine();
        Text += close;
    }

    void BreakLine() {
        if (_indented) Text.append(1, '\n').append(2 * _depth, ' ');
    }

    bool _indented;
    std::size_t _depth = 0;
};

std::string Json::ToString(bool indented) const {
    JsonPrinter printer(indented);
    printer.Print(*this);
    return std::move(printer.Text);
}

bool IsWellFormedUtf8(std::string_view text) {
    while (!text.empty()) {
        const auto length = LeadingCharacterLength(text);
        if (length == 0) return false;
        text.remove_prefix(length);
    }
    return true;
}

}  // namespace engine
