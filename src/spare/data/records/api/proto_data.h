#pragma once

#include "data/wire/protobuf_serializer.h"

namespace data {

/// A value kept in its wire form.
template <class T>
struct ProtoData {
    explicit ProtoData(const T& value) : Data(ProtobufSerializer::Serialize(value)) {}

    /// Decodes anew at each call.
    T Value() const { return ProtobufSerializer::Deserialize<T>(Data); }

    Bytes Data;
};

}  // namespace data
