/*
 * Names the hubs of the social link and converts moments to and from the day counts that its
 * packets hold.
 */
#include "data/packets/social_packets.h"

#include <fmt/core.h>

#include "engine/text/strings.h"

namespace data::SocialPackets {
namespace {

DateTime DayZero() {
    return {1899, 12, 30};
}

}  // namespace

std::string CountryHub(int regionId) {
    return fmt::format("Country{}", regionId);
}

String OtherInPrivateHub(const String& hubName, const String& accountId) {
    for (const auto& part : Strings::Split(hubName.Str(), "_")) {
        // With "a_b" and the account "a", this skips "a" and returns "b".
        if (accountId != part) return part;
    }
    return {};
}

double ToDays(DateTime time) {
    return (time - DayZero()).TotalDays();
}

DateTime FromDays(double days) {
    // 1.5 gives noon on 31 December 1899.
    return DayZero().AddDays(days);
}

}  // namespace data::SocialPackets
