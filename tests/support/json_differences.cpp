/*
 * Walks two documents side by side and notes a line with the path wherever they part. `Compare`
 * descends through objects and arrays of equal length by calling itself, and whatever it cannot
 * descend into becomes an entry in `Found`.
 */
#include "tests/support/json_differences.h"

#include <fmt/core.h>

namespace test {
namespace {

using engine::Json;

constexpr std::size_t MostDifferences = 8;

class Comparison {
public:
    void Compare(const std::string& path, const Json& client, const Json& server) {
        // Equal branches end here, and so does the whole walk once the list is full.
        if (client == server || Found.size() == MostDifferences) return;
        if (client.IsObject() && server.IsObject()) return CompareMembers(path, client, server);
        // Arrays of unequal length are reported as a whole, such as "3 items" against "4 items",
        // because one insertion would shift every later index.
        if (client.IsArray() && server.IsArray() && client.AsArray().size() == server.AsArray().size()) {
            for (std::size_t index = 0; index < client.AsArray().size(); ++index)
                Compare(fmt::format("{}[{}]", path, index), client.AsArray()[index], server.AsArray()[index]);
            return;
        }
        Found.push_back(fmt::format("{}: {} on the client, {} on the server", path, Brief(client), Brief(server)));
    }

    std::vector<std::string> Found;

private:
    void CompareMembers(const std::string& path, const Json& client, const Json& server) {
        const auto prefix = path.empty() ? path : path + ".";
        for (const auto& [name, value] : client.AsObject()) Compare(prefix + name, value, server[name]);
        for (const auto& [name, value] : server.AsObject()) {
            if (client[name].IsNull()) Compare(prefix + name, {}, value);
        }
    }

    static std::string Brief(const Json& value) {
        // A text of 80 characters stays whole; one of 81 is cut to 80 plus dots.
        constexpr std::size_t longest = 80;
        if (value.IsArray()) return fmt::format("{} items", value.AsArray().size());
        const auto text = value.ToString();
        return text.size() > longest ? text.substr(0, longest) + "..." : text;
    }
};

}  // namespace

std::vector<std::string> Differences(const Json& client, const Json& server) {
    Comparison comparison;
    comparison.Compare({}, client, server);
    return std::move(comparison.Found);
}

}  // namespace test
