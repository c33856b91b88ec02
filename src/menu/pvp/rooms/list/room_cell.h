#pragma once

#include <vector>

#include "data/records/matchmaking/lobby.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/cancellation.h"
#include "menu/layer.h"

namespace menu {

struct LobbyStateData {
    DESCRIBED(LobbyStateData);

    LobbyState State = LobbyState::Waiting;
    std::string I2Txt;  ///< A term, or else shown as it is.
    Color TxtColor = Colors::White;
};

/// What a room is doing, in words.
class LobbyStateDisplay : public Component {
public:
    DESCRIBED(LobbyStateDisplay);

    void SetState(LobbyState state);

private:
    Weak<Text> stateTxt;
    std::vector<LobbyStateData> dataList;
};

/// A room in the list of those that can be joined.
class RoomInformationsPreviewer : public Component {
public:
    DESCRIBED(RoomInformationsPreviewer);

    void InitializeRoomData(const Shared<Lobby>& lobby);

private:
    void SetMap(const Lobby& lobby);
    void OnJoinButtonClick();

    Weak<Button> joinButton;
    Weak<Text> roomIDField;
    Weak<Text> roomNameField;
    Weak<Text> participantStatusField;
    Weak<Text> mapNameTxt;
    Weak<Image> mapBackGround;
    Weak<Image> raceImg;
    Weak<SceneObject> dimGO;  ///< Over a full room.
    Weak<Sprite> mapRandomSprite;
    Weak<LobbyStateDisplay> lobbyStateDisplay;

    int _lobbyId = 0;
    CancellationSource _latestPictures;
};

}  // namespace menu
