/*
 * Turns JSON text into a `Json` by letting the library's parser report events. Each opening
 * bracket pushes a container on a stack, each finished value goes through `Put` into the container
 * on top, and each closing bracket pops its container and puts it into the one beneath. A value
 * that finds the stack empty is the result. Errors in the text leave as `FormatError` exceptions,
 * not as a false return.
 */
#include <charconv>
#include <utility>

#include <nlohmann/json.hpp>

#include "engine/core/errors.h"
#include "engine/json/json.h"

namespace engine {
namespace {

/// Builds a `Json` from the events of the library's parser, which fixes the names of these functions.
class JsonBuilder final : public nlohmann::json_sax<nlohmann::json> {
public:
    Json Result;

    bool null() override { return Put(nullptr); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(std::int64_t value) override { return Put(value); }
    bool number_unsigned(std::uint64_t value) override {
        // An integer above the signed 64-bit range, such as 9223372036854775808, becomes a double
        // and may lose its last digits.
        return std::in_range<std::int64_t>(value) ? Put(value) : Put(static_cast<double>(value));
    }
    bool number_float(double value, const std::string& text) override {
        Json::Real real{value, static_cast<float>(value)};
        // Reads the float from the text itself, because rounding to double and then to float can
        // end on a different neighbour. When the number is out of a float's range, `from_chars`
        // leaves the cast value in place.
        std::from_chars(text.data(), text.data() + text.size(), real.Single);
        return Put(real);
    }
    bool string(std::string& text) override { return Put(std::move(text)); }
    bool binary(binary_t&) override { return false; }

    bool start_object(std::size_t) override { return Open(true); }
    bool key(std::string& name) override {
        // The null holds the place until `Put` overwrites it with the value that follows. Repeated
        // names are all kept, in order.
        _open.back().Members.emplace_back(std::move(name), nullptr);
        return true;
    }
    bool end_object() override { return Put(Close().Members); }
    bool start_array(std::size_t) override { return Open(false); }
    bool end_array() override { return Put(Close().Items); }

    bool parse_error(std::size_t position, const std::string&, const nlohmann::json::exception&) override {
        // The library's own message quotes the input, which may hold a secret.
        throw FormatError("The text is not valid JSON at byte " + std::to_string(position));
    }

private:
    struct Container {
        bool IsObject = false;
        Json::Members Members;
        Json::Items Items;
    };

    bool Open(bool isObject) {
        if (_open.size() >= Json::MaxDepth) throw FormatError("The JSON text is nested too deeply");
        _open.push_back({.IsObject = isObject});
        return true;
    }

    Container Close() {
        auto container = std::move(_open.back());
        _open.pop_back();
        return container;
    }

    bool Put(Json value) {
        if (_open.empty()) {
            Result = std::move(value);
        } else if (_open.back().IsObject) {
            _open.back().Members.back().second = std::move(value);
        } else {
            _open.back().Items.push_back(std::move(value));
        }
        return true;
    }

    std::vector<Container> _open;
};

}  // namespace

Json Json::Parse(std::string_view text) {
    // The library would take a zero byte for the end of the text.
    if (text.find('\0') != std::string_view::npos) throw FormatError("The JSON text holds a zero byte");
    JsonBuilder builder;
    nlohmann::json::sax_parse(text, &builder);
    return std::move(builder.Result);
}

}  // namespace engine
