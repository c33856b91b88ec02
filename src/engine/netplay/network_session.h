#pragma once

#include <concepts>
#include <cstdint>
#include <string_view>

#include "engine/core/frame_system.h"
#include "engine/core/type_name.h"
#include "engine/net/net_data_reader.h"
#include "engine/net/net_data_writer.h"

namespace engine {

/// A record that an end sends apart from any object. Both ends know it by the name of its type.
template <class M>
concept NetworkMessage = NetRecord<M> && std::default_initializable<M>;

/// Stands for a type on the wire, by its name.
constexpr std::uint16_t NameCode(std::string_view name) {
    std::uint32_t hash = 2166136261;
    for (const char letter : name) hash = (hash ^ static_cast<std::uint8_t>(letter)) * 16777619;
    return static_cast<std::uint16_t>(hash ^ hash >> 16);
}

/// The common part of a server and a client. A frame begins with what has come, and what it produces is sent together
/// at its end.
class NetworkSession : FrameSystem {
public:
    /// The shared time; see "engine/netplay/network_time.h".
    virtual double Now() const = 0;
    virtual double RoundTripSeconds() const = 0;

    /// The one that was made last and still exists, or null.
    static NetworkSession* Current();

protected:
    NetworkSession();
    ~NetworkSession() override;

    template <NetworkMessage M>
    static NetDataWriter Pack(const M& message) {
        NetDataWriter writer;
        writer.PutAll(NameCode(TypeName<M>()), message);
        return writer;
    }

private:
    void Run(FramePhase phase) final { phase == FramePhase::Input ? Receive() : Send(); }
    virtual void Receive() = 0;
    virtual void Send() = 0;
};

}  // namespace engine
