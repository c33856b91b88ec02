#pragma once

#include "engine/net/net_data_reader.h"
#include "engine/net/net_data_writer.h"
#include "race/layer.h"

namespace race {

/// A record of an online race that a byte ahead of its fields tells from the others.
class INetworkData {
public:
    virtual ~INetworkData() = default;

    virtual std::uint8_t DataType() const = 0;
    /// Without the byte.
    virtual void Serialize(NetDataWriter& writer) const = 0;
    virtual void Deserialize(NetDataReader& reader) = 0;
};

}  // namespace race
