#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

namespace engine {

/// The name of T with its namespace, for messages. T may be incomplete.
template <class T>
constexpr std::string_view QualifiedTypeName() {
    constexpr std::string_view signature = __PRETTY_FUNCTION__;
    constexpr auto first = signature.find("T = ") + 4;
    return signature.substr(first, signature.rfind(']') - first);
}

/// The name of T without its namespace.
template <class T>
constexpr std::string_view TypeName() {
    constexpr auto name = QualifiedTypeName<T>();
    constexpr auto scope = name.substr(0, name.find('<')).rfind("::");
    return scope == std::string_view::npos ? name : name.substr(scope + 2);
}

/// The name of a run-time type without its namespace.
std::string TypeName(const std::type_info& type);

}  // namespace engine
