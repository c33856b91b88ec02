#pragma once

#include "engine/net/net_data_reader.h"
#include "engine/net/net_data_writer.h"

/// Arrays with a 32-bit count. A null one arrives empty.
namespace data::NetDataExtensions {

/// No element may be absent.
template <class T>
void PutArray(NetDataWriter& writer, const List<T>& items) {
    writer.Put(static_cast<std::int32_t>(items.Count()));
    for (const T& item : items) writer.Put(item);
}

/// T is the element type: `GetArray<Shared<Client>>(reader)`.
template <class T>
List<T> GetArray(NetDataReader& reader) {
    return reader.GetItems<T>(reader.Get<std::int32_t>());
}

inline void PutStringArray(NetDataWriter& writer, const List<String>& texts) {
    PutArray(writer, texts);
}

inline List<String> GetStringArray(NetDataReader& reader) {
    return GetArray<String>(reader);
}

}  // namespace data::NetDataExtensions
