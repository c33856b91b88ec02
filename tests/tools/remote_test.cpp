/*
 * Plays the other game on this machine: a link and a plain UDP socket receive what the remote tool
 * sends. The connection has to be accepted before the tool shows the buttons for its messages,
 * which are then compared byte for byte. The scan needs no connection; it asks by datagram and
 * shows the answer.
 */
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/input_field.h"
#include "engine/net/link.h"
#include "engine/net/udp_socket.h"
#include "engine/platform/preferences.h"
#include "engine/scene/instantiate.h"
#include "engine/text/encoding.h"
#include "race/session/preparation/vehicle_information.h"
#include "tests/tools/tester_panel.h"
#include "tools/remote/remote_settings.h"

namespace tools {
namespace {

class RemoteTest : public TesterPanelTest {
protected:
    void SetUp() override {
        TesterPanelTest::SetUp();
        Instantiate(Content::Load<SceneObject>("Tools/Remote"));
        RunFrames(2);
    }

    // Waits up to five seconds. Polling takes the event away, so it is kept in the same step that
    // tests for it. After a timeout the test has failed, but the caller still gets an empty event
    // to read.
    LinkEvent NextAtTarget() {
        std::optional<LinkEvent> event;
        EXPECT_TRUE(RunUntil([&] { return (event = Target.Poll()).has_value(); }, 5));
        return event.value_or(LinkEvent{});
    }
    /// What the target gets after a press of the button.
    Bytes SentBy(std::string_view button) {
        Tap(button);
        return NextAtTarget().Data;
    }

    Link Target{{.Host = "127.0.0.1"}};  ///< The other game.
};

TEST_F(RemoteTest, ItsThreeMessagesArriveByteForByte) {
    EXPECT_EQ(Named<InputField>("IpAddressInput")->GetText(), "127.0.0.1");
    EXPECT_EQ(Named<InputField>("PortInput")->GetText(), "9050");
    // No text, zero, one more than the highest port 65535, and digits with a letter behind them:
    // none may lead to a request.
    for (const auto* const port : {"", "0", "65536", "12x"}) {
        Named<InputField>("PortInput")->SetText(port);
        Tap("ConnectButton");
        RunSeconds(1);
        EXPECT_FALSE(Target.Poll());
    }

    Named<InputField>("PortInput")->SetText(std::to_string(Target.Port()));
    Tap("ConnectButton");
    const auto request = NextAtTarget();
    EXPECT_EQ(request.Type, LinkEvent::Requested);
    // The first two bytes are the length plus one, lowest byte first: 17 letters give 18, or 0x12.
    // The size 19 must be stated, or the text would end at the zero byte.
    EXPECT_EQ(TextOf(request.Data), std::string("\x12\0tessaloon-qa-link", 19));
    // The tool waits for this answer before it shows its next page.
    request.Peer->Accept();
    EXPECT_TRUE(RunUntil([] { return static_cast<bool>(ScreenReader::Find("ReplayButton")); }, 5));
    EXPECT_EQ(Preferences::GetInt("Port"), Target.Port());

    EXPECT_EQ(SentBy("ReplayButton"), Bytes{0});

    Content::Load<RaceInformation>("RaceInformation")->VehicleInfos.Add(New<VehicleInformation>());
    auto& car = *Content::Load<RaceInformation>("RaceInformation")->VehicleInfos.First();
    car.MaxSpeed = 250;
    car.MaxAcceleration = 30;
    car.NitroDuration = 3;
    car.NitroMaxSpeedScale = 1.2f;
    car.NitroMaxAccelScale = 1.5f;
    // The message number 1 is followed by five floats of four bytes, lowest byte first. 250 is
    // 0x437A0000 and so arrives as 0, 0, 0x7A, 0x43. With the first byte that makes 21.
    EXPECT_EQ(SentBy("StatsButton"), (Bytes{1,    0,    0,    0x7A, 0x43, 0,    0, 0xF0, 0x41, 0,   0,
                                            0x40, 0x40, 0x9A, 0x99, 0x99, 0x3F, 0, 0,    0xC0, 0x3F}));

    Tap("ChangeButton");
    Named<InputField>("IpChangeInput")->SetText("10.0.0.9");
    Named<InputField>("PortChangeInput")->SetText("9051");
    // The address has eight letters, so its length is written as 9. The port 9051 is 0x235B and
    // begins with 0x5B.
    EXPECT_EQ(SentBy("SendChangeButton"),
              (Bytes{2, 9, 0, '1', '0', '.', '0', '.', '0', '.', '9', 0x5B, 0x23, 0, 0, 0, 0}));

    // Each press goes back one page: from the change to the messages, then to the connection,
    // where there is no way further back.
    Tap("BackButton");
    EXPECT_TRUE(ScreenReader::Find("ReplayButton"));
    Tap("BackButton");
    EXPECT_TRUE(ScreenReader::Find("ConnectButton"));
    EXPECT_FALSE(ScreenReader::Find("BackButton"));
}

TEST_F(RemoteTest, TheScanShowsWhoAnswers) {
    UdpSocket device(*UdpAddress::Read("127.0.0.1", 0));
    const auto settings = Content::Load<RemoteSettings>("RemoteSettings");
    // The question goes to this machine alone and to the port the device was given. All of this
    // has to be set before the scan starts.
    settings->ScanAddress = "127.0.0.1";
    settings->BroadcastPort = device.Port();
    settings->ResponsePort = 0;
    RunSeconds(1);
    EXPECT_FALSE(device.Receive());  // Nobody has asked for a scan.

    Tap("ScanButton");
    std::optional<UdpSocket::Datagram> question;
    // The test must stop here if no question comes, because the next lines read it.
    ASSERT_TRUE(RunUntil([&] { return (question = device.Receive()).has_value(); }, 5));
    EXPECT_EQ(TextOf(question->Data), "Xin chào! Ai đang online?");
    // The answer goes to the port from which the question came.
    device.Send(*UdpAddress::Read("127.0.0.1", question->From.Port), BytesOf("Pixel"));
    EXPECT_TRUE(
        RunUntil([] { return Named<Text>("ScanResultText")->GetText().find("Pixel") != std::string::npos; }, 5));
}

}  // namespace
}  // namespace tools
