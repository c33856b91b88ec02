/*
 * Maps value types to hand-written JSON conversions, which register themselves when constructed
 * and are found through Of.
 */
#include "engine/json/json_convert.h"

#include <map>

#include <fmt/core.h>

namespace engine {
namespace {

/// Filled before `main`, and only read after.
std::map<const ValueType*, const CustomJsonForm*>& CustomJsonForms() {
    // Local to the function, so that it exists even when a form in another file is constructed
    // first.
    static std::map<const ValueType*, const CustomJsonForm*> forms;
    return forms;
}

}  // namespace

CustomJsonForm::CustomJsonForm(const ValueType& type, Writer write, Reader read) : Write(write), Read(read) {
    CustomJsonForms().emplace(&type, this);
}

const CustomJsonForm& CustomJsonForm::Of(const ValueType& type) {
    const auto found = CustomJsonForms().find(&type);
    if (found == CustomJsonForms().end()) throw InvalidOperationError(fmt::format("{} has no JSON form", type.Name));
    return *found->second;
}

}  // namespace engine
