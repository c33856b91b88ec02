#pragma once

#include <functional>

#include "engine/core/class_info.h"

namespace engine {

/// Gives the object that a copied reference should point at.
using ReferenceMap = std::function<Weak<Object>(Weak<Object>)>;

/// Copies a value in depth, by its description: the copy shares no list or record with the original. References pass
/// through `remap` when there is one. Of an event, only the listeners that content has bound are copied.
void CopyValue(const ValueType& type, void* to, const void* from, const ReferenceMap& remap = {});

/// The same for every described field of an object of class `info`.
void CopyFields(const ClassInfo& info, void* to, const void* from, const ReferenceMap& remap = {});

/// A copy in depth of a record's described members; absent for an absent record.
template <Described T>
Shared<T> DeepCopy(const Shared<T>& record) {
    Shared<T> copy;
    CopyValue(*T::DescribedClass().Handle(), &copy, &record);
    return copy;
}

}  // namespace engine
