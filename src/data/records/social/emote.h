#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/enums/profile_enums.h"
#include "data/records/record.h"

namespace data {

struct Price;

/// One emote of the catalogue.
struct Emote {
    DESCRIBED(Emote);

    int Id{};
    String Name{};
    EmotePack Pack{};
    String ImagePath{};  ///< The content key of its animated object.
    Shared<data::Price> Price{};
};

struct BuyEmoteRequestData {
    DESCRIBED(BuyEmoteRequestData);

    int emoteID{};
    PriceType priceType{};  ///< `Ads` counts one view towards it.
};

/// The return code says everything.
struct BuyEmoteReponseData {
    DESCRIBED(BuyEmoteReponseData);
};

/// A player's emotes.
struct UserEmotesData {
    DESCRIBED(UserEmotesData);

    List<int> equipedEmoteIDs{};  ///< The quick chat's, in slot order.
    List<int> ownedEmoteIDs{};
};

/// A record without members.
struct EmoteData {
    DESCRIBED(EmoteData);
};

}  // namespace data
