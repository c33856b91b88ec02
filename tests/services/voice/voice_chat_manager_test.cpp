/*
 * Takes the voice manager from having no service through two joins with a local one. Handlers
 * write each event into one list, so the order of joining, muting and leaving can be compared as a
 * whole.
 */
#include "services/voice/voice_chat_manager.h"

#include <gmock/gmock.h>

#include "services/voice/local_voice_chat_service.h"
#include "tests/support/content/content_test.h"

namespace services {
namespace {

using VoiceChatTest = test::ContentTest;

TEST_F(VoiceChatTest, IsInertWithoutAServiceAndAppliesItsSettingsAfterEachJoin) {
    LoadObjects("{AudioSource: {}, VoiceChatManager: {}}");
    const auto voice = VoiceChatManager::Instance();
    // Muting somebody before there is a service leaves no trace: "early" is missing from the
    // events below.
    voice->SetUserMuted("early", true);
    EXPECT_FALSE(voice->JoinChannel("1").Result());

    const auto service = New<LocalVoiceChatService>(VoiceChatParticipantInfo{.UserId = "me"});
    voice->Initialize(service);
    voice->SetUserMuted("loud", true);
    // Set before the join, which has to pass it on to the service's microphone.
    voice->JoinChannelSetting.IsMuted = true;
    std::vector<std::string> events;
    Tracked listener;  // The manager leaves its channel when the scene ends, after this test's body.
    voice->OnJoinedChannel += Bind(&listener, [&](const std::string& channel) { events.push_back("join " + channel); });
    voice->OnLeftChannel += Bind(&listener, [&](const std::string& channel) { events.push_back("leave " + channel); });
    voice->OnParticipantMuteStateChanged +=
        Bind(&listener, [&](const std::string& user, bool) { events.push_back("mute " + user); });

    voice->JoinChannel("1");
    voice->LeaveCurrentChannel();
    EXPECT_TRUE(voice->JoinChannel("2").Result());
    // Muting "loud" once is enough, as the manager repeats it after each join.
    EXPECT_THAT(events, testing::ElementsAre("join 1", "mute loud", "leave 1", "join 2", "mute loud"));
    EXPECT_TRUE(service->IsMicrophoneMuted());
}

}  // namespace
}  // namespace services
