#pragma once

#include "data/records/matchmaking/lobby.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/players/player_portrait.h"
#include "menu/shared/players/racer_car_icon.h"
#include "ui/icons/icon_tables.h"
#include "ui/setters/state_effectors.h"

namespace menu {

/// Somebody in a room: who they are, what they drive, how they rank, and whether they are ready.
class RoomMemberView : public Component {
public:
    DESCRIBED(RoomMemberView);

    void SetActive(bool isOn) { GetObject()->SetActive(isOn); }

protected:
    void ShowMember(const MatchParticipantData& member, MemberState state);

    Weak<Text> nickName;

private:
    void ShowCar(const NetVehicleInfo& car);
    void ShowRank(int rankPoint);
    void SetupState(MemberState state);

    Weak<PlayerPortrait> portrait;
    Weak<RankIconSO> rankIconSO;
    Weak<Image> rankIcon;
    Weak<Text> rankName;
    Weak<Text> rankValue;
    Weak<RacerCarIcon> carIcon;
    Weak<Text> carName;
    Weak<SceneObject> readyNotify;  ///< Hidden until the member is ready.
    Weak<TextEffector> stateTxt;    ///< 0 for in the race, 1 for ready, as for the next.
    Weak<ImageEffectorList> stateBG;
};

}  // namespace menu
