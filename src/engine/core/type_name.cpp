/*
 * Demangles a run-time type's name, falling back to the raw one, and strips its namespace.
 */
#include "engine/core/type_name.h"

#include <cstdlib>
#include <memory>

#include <cxxabi.h>

namespace engine {

std::string TypeName(const std::type_info& type) {
    const std::unique_ptr<char, decltype(&std::free)> demangled(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    const std::string_view name = demangled ? demangled.get() : type.name();
    // Looks only before the first `<`: `a::List<b::Item>` gives `List<b::Item>`.
    const auto scope = name.substr(0, name.find('<')).rfind("::");
    return std::string(scope == std::string_view::npos ? name : name.substr(scope + 2));
}

}  // namespace engine
