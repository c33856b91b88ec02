#pragma once

#include "data/records/matchmaking/lobby.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// What a room is going to race, with the ways to change that and the player's car.
class LobbyRoomMapInfo : public Component {
public:
    DESCRIBED(LobbyRoomMapInfo);

    /// A player who is ready changes nothing.
    void SetMapInfo(const Lobby& room, bool isReady);

private:
    void SetMapName(const Lobby& room);
    void ShowSettings();
    void ShowCars();

    Weak<Text> mapName;
    Weak<Text> modePlay;
    Weak<Text> roomState;
    Weak<Text> numberOfLaps;
    Weak<Image> mapBackGround;
    Weak<Sprite> mapRandomSprite;
    Weak<SceneObject> raceGO;
    Weak<Image> raceImg;
    Weak<Button> settingRoomButton;  ///< For the owner.
    Weak<Button> changeCarButton;
};

}  // namespace menu
