#pragma once

#include "data/records/matchmaking/lobby.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/routine.h"
#include "menu/layer.h"
#include "menu/shared/players/racer_car_icon.h"
#include "ui/icons/icon_tables.h"
#include "ui/layers/layer_base.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// One place on the grid of a ranked match: a racer, or the search for one.
class FindMatchItem : public Component {
public:
    DESCRIBED(FindMatchItem);

    void Setup(const data::Client& clientData);
    void Setup(const Bot& bot);
    /// Back to the search.
    void ReloadSlot();

private:
    void EachFrame() override;

    void ShowMember(const MatchParticipantData& member, Color nameColor);
    /// Adds its dots one after the other.
    Routine AnimateText();

    Weak<RankIconSO> rankIconSO;
    Weak<Text> nameClient;
    Weak<Image> rankIcon;
    Weak<Text> rankPointTxt;  ///< The rank's name.
    Weak<RacerCarIcon> carIcon;
    Weak<Text> carName;
    Weak<Text> carType;
    Weak<Transform> loadingIcon;
    Weak<Text> loadingTxt;
    Weak<SceneObject> infoGO;
    Weak<SceneObject> loadingObject;
    float rotateSpeed = -100;  ///< Degrees a second.

    RoutineHandle _search;
};

/// The player waits here while a ranked match fills up, and may leave. The matchmaking server starts the race.
class FindMatchLayer : public LayerBase {
public:
    DESCRIBED(FindMatchLayer);

    /// Begins a search.
    void Init();
    void HideLayer() override;

private:
    void WhenCreated() override;

    void InitLayout();
    void OnFindRankMatchSuccess(Shared<Lobby> lobby, int timeLeft);
    void OnOtherClientJoinRankMatch(Shared<Client> client);
    void OnClientQuitRankRoom(int clientId);
    void UpdateLobbyData(Shared<Lobby> lobby);
    Routine StartCountDown(float duration, float timeToAddBot);
    void OnBackButtonClicked();
    Task<> QuitRankRoom();

    Weak<FindMatchItem> findMatchItemPF;
    Weak<Transform> findMathItemContainer;
    Weak<SceneObject> bottomBar;
    Weak<Text> timeCountDown;

    MonoPool<FindMatchItem> _findMatchItemPool;
};

}  // namespace menu
