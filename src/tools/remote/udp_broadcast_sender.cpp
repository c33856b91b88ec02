/*
 * Broadcasts a greeting by UDP and raises an event for each reply. Send reads the address and
 * ports from the settings asset and opens the socket if there is none yet. EachFrame then polls
 * that same socket, so nothing is heard before the first send.
 */
#include "tools/remote/udp_broadcast_sender.h"

#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/text/encoding.h"
#include "tools/remote/remote_settings.h"

namespace tools {

DESCRIBE(UdpBroadcastSender, FIELD(_onResponse), METHOD(Send));

void UdpBroadcastSender::Send() {
    SendBroadcast("Xin chào! Ai đang online?");
}

void UdpBroadcastSender::SendBroadcast(const std::string& message) {
    const auto settings = Content::Load<RemoteSettings>("RemoteSettings");
    const auto everyone = UdpAddress::Read(settings->ScanAddress, settings->BroadcastPort);
    if (!everyone) return Log::Error("The scan address is not written in digits");
    // The socket stays open between sends, so a ResponsePort changed after the first send has no
    // effect on it.
    if (!udpClient) {
        udpClient.emplace(UdpAddress{.Port = static_cast<std::uint16_t>(settings->ResponsePort)});
        udpClient->AllowBroadcast();
    }
    udpClient->Send(*everyone, BytesOf(message));
    Log::Info("📡 Đã gửi broadcast: {}", message);
    Log::Info("⏳ Đang chờ phản hồi từ các thiết bị...");
}

void UdpBroadcastSender::EachFrame() {
    if (udpClient) ListenForResponse();
}

void UdpBroadcastSender::ListenForResponse() {
    // Empties the queue, so several replies that came since the last frame are all raised in this
    // one.
    while (const auto response = udpClient->Receive()) {
        const auto text = TextOf(response->Data);
        Log::Info("📥 Nhận phản hồi từ {}: {}", response->From.Text(), text);
        _onResponse.Raise(response->From.Text() + "  " + text);
    }
}

}  // namespace tools
