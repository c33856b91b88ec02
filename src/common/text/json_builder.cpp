/*
 * Collects quoted values by key and joins them into one object. Appending 1 and then 2 to the key
 * a builds {"a": ["1","2"]}.
 */
#include "common/text/json_builder.h"

#include "engine/json/json.h"
#include "engine/text/strings.h"

namespace common {
namespace {

std::string QuotedForJson(const std::string& text) {
    return Json(text).ToString(false);
}

}  // namespace

JsonBuilder& JsonBuilder::Append(const std::string& key, const FormatArgument& value) {
    _keyValue.GetOrAdd(key).push_back(QuotedForJson(ToText(value)));
    return *this;
}

std::string JsonBuilder::Build() const {
    std::vector<std::string> members;
    for (const auto& [key, values] : _keyValue) {
        const auto joined = Strings::Join(",", values);
        // Only a single value stands without brackets. A key that was given an empty list is
        // written as [], and a list of one looks like a plain value.
        members.push_back(QuotedForJson(key) + ": " + (values.size() == 1 ? joined : "[" + joined + "]"));
    }
    return "{" + Strings::Join(",", members) + "}";
}

}  // namespace common
