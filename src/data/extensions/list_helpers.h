#pragma once

#include <algorithm>

#include "data/layer.h"
#include "engine/core/described.h"
#include "engine/core/list.h"
#include "engine/core/log.h"
#include "engine/core/shared.h"
#include "engine/math/random.h"

namespace data {
namespace TUtilitis {

// With fewer than two items, these two change nothing and give a default T. Otherwise they give the item that moved.

template <class T>
T ListMoveFirstItemToLast(List<T> list) {
    if (list.Count() < 2) return T();

    std::ranges::rotate(list.Edit(), list.Edit().begin() + 1);
    return list.Last();
}

template <class T>
T ListMoveLastItemToFirst(List<T> list) {
    if (list.Count() < 2) return T();

    std::ranges::rotate(list.Edit(), list.Edit().end() - 1);
    return list.First();
}

/// Any member but the greatest, unless that is the only one.
template <DescribedEnum E>
E GetRandomEnumValue() {
    auto values = EnumValues<E>();
    std::ranges::sort(values);
    return values.at(Random::Range(0, static_cast<int>(values.size()) - 1));
}

}  // namespace TUtilitis

namespace ListExtensions {

/// Replaces the first match. False when there is none.
template <class T, class Predicate>
bool Replace(const List<T>& list, Predicate oldItemSelector, const std::type_identity_t<T>& newItem) {
    const int index = list.FindIndex(oldItemSelector);
    if (index >= 0) list[index] = newItem;
    return index >= 0;
}

template <class T, class Predicate>
void ReplaceOrAdd(List<T>& list, Predicate oldItemSelector, const std::type_identity_t<T>& newItem) {
    if (!Replace(list, oldItemSelector, newItem)) list.Add(newItem);
}

}  // namespace ListExtensions

namespace DataManagerHelper {

/// Passes the record on, and logs an error when it is absent.
template <class T>
Shared<T> CheckNull(Shared<T> record) {
    if (!record) Log::Error("Chưa có dữ liệu {}!!!", QualifiedTypeName<T>());
    return record;
}

}  // namespace DataManagerHelper
}  // namespace data
