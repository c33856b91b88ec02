#pragma once

#include "engine/gui/text/text.h"
#include "menu/shared/players/player_portrait.h"

namespace data {
struct ClientData;
}

namespace menu {

/// A row in a list of players who are about to race.
class ClientInLoading : public Component {
public:
    DESCRIBED(ClientInLoading);

    /// `index` is shown as the player's number.
    void Init(int index, const ClientData& member);

private:
    Weak<Text> indexText;
    Weak<PlayerPortrait> portrait;
    Weak<Text> nickName;
    Weak<Image> rankIcon;
    Weak<Text> rankValue;
    Weak<Image> carIcon;
    Weak<Text> carName;
};

}  // namespace menu
