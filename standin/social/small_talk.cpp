#include "standin/social/small_talk.h"

#include <map>
#include <span>

#include "data/packets/social_packets.h"
#include "standin/social/chat_log.h"

namespace standin::SmallTalk {
namespace {

struct Line {
    int Speaker;  ///< Which of those who take part.
    const char* Text;
    MessageType Type = MessageType::Text;
};

constexpr Line World[] = {
    {0, "Morning everyone! Who else is stuck behind the first rocket gate?"},
    {1, "Everybody, once. Save your shield for the last bend."},
    {1, "And brake before it, not in it."},
    {2, "or just take the pickup and drive through"},
    {2, "1", MessageType::Emote},
    {0, "That worked, thank you!"},
    {3, "Does anybody know if the rain makes the slicks worse, or is that only me?"},
    {4, "Only you :)"},
    {5,
     "Sold my old spoiler on the market, so I can finally afford the next upgrade. Three more levels and every slot is "
     "open. Wish me luck with the fuse!"},
    {6, "Good luck!"},
    {6, "2", MessageType::Emote},
    {7, "Looking for a few relaxed races tonight, any map."},
    {3, "I'm in"},
};

constexpr Line Country[] = {
    {0, "Anybody from around here?"},
    {1, "Here! Say hello when you see me on the track."},
    {0, "3", MessageType::Emote},
};

void Speak(Database& database, const std::string& hubName, std::span<const Line> lines,
           const std::vector<Shared<Account>>& speakers) {
    constexpr double minutesBetween = 17;
    auto time = DateTime::UtcNow().AddMinutes(-minutesBetween * static_cast<double>(lines.size()));
    for (const auto& line : lines) {
        ChatItemData message{.TimeSend = time, .hubName = hubName, .Message = line.Text, .messageType = line.Type};
        ChatLog::Stamp(message, *speakers.at(line.Speaker % speakers.size()));
        ChatLog::Add(database, message);
        time = time.AddMinutes(minutesBetween);
    }
}

}  // namespace

void Begin(Database& database, const std::vector<Shared<Account>>& residents) {
    Speak(database, std::string(SocialPackets::WorldHub), World, residents);

    std::map<int, std::vector<Shared<Account>>> byRegion;
    for (const auto& resident : residents) byRegion[resident->Player->RegionID].push_back(resident);
    for (const auto& [region, locals] : byRegion) Speak(database, SocialPackets::CountryHub(region), Country, locals);
}

}  // namespace standin::SmallTalk
