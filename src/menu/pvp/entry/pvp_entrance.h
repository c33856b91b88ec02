#pragma once

#include "engine/core/list.h"
#include "engine/core/string.h"
#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "services/multiplayer/pvp_enums.h"

namespace menu {

/// The way from the home into online play: its button opens the PvP menu, and a tap on the car leads to the ranked race
/// of that car. On the way the player may have to fetch content, and the matchmaking server is connected.
class ShowPVPMenuLayerButton : public Component {
public:
    DESCRIBED(ShowPVPMenuLayerButton);

private:
    void WhenCreated() override;

    void WapperShowPVPPanel();
    Task<> ShowGaraPvP();
    void StartConnectToServer(PVPSection section);

    Task<> ShowPVPPanel();
    void ShowDownloadConsentPopup(List<String> bundles);
    Task<> TryFetchPVPSeasonInfo();
    void ShowPvpMenuLayer();
    Task<> OpenFindRank();

    PVPSection _pvpSection = PVPSection::Rank;  ///< The button's own.
    int racesBeforeConsent = 10;  ///< Until so many online races are finished, missing content does not hold them up.

    bool _isShowPvPMenuLayer = true;
    PVPSection _sectionToOpen = PVPSection::Rank;
    bool isDownloadBundle = false;  ///< The player has agreed to the download.
};

}  // namespace menu
