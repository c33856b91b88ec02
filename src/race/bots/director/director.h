#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "race/basics/car_enums.h"
#include "race/bots/brain/shared_attributes.h"
#include "race/bots/director/bot_groups.h"

namespace race {

class BotBehaviourProfile;
class DirectorBotsSpecialBehaviourHandler;
class DirectorCompetitorsBuff;
class DirectorData;
class DirectorPlayerItemInteractedControl;
class RevResolver;

/// Manages a race's bots together: gives them brains when the race has loaded, follows the player through the phases of
/// `RaceBehaviourState`, and tells each bot whom it may attack. Under the `Natural` method there are no phases.
class Director : public Component {
public:
    DESCRIBED(Director);

    void Init();
    /// Starts each bot with about the player's nitro, some with less and some with more. Runs at the start signal.
    void HandleRev();
    /// The other way to start them: by the shares of good and bad starts that go with the player's result.
    void HandleRev(RevState revState);
    /// While the player is idle the bots do not keep to them.
    void SetAfk(bool afk);

    /// In the order in which the race registered them.
    const CarList& Vehicles() const { return _vehicles; }
    /// Leader first, as of the last ranking pass.
    const CarList& SoftedRankingVehicle() const { return _softedRankingVehicle; }
    void ReloadRanking() { UtilityAICarSharedAttributes::ReloadCompetitorsRanking(_softedRankingVehicle); }
    const List<Shared<AIGroup>>& Groups() const { return _groups.Groups; }
    Weak<DirectorData> Data() const { return _data; }
    Weak<BotBehaviourProfile> ThisLevelBehaviourProfile() const;
    RaceBehaviourState CurrentBehaviourState() const { return BotBehaviourStatesConfig.CurrentBehaviourState; }
    bool AIBotsInOrderState() const { return CurrentBehaviourState() == RaceBehaviourState::ORDER; }
    bool AIBotsInBreakthroughState() const { return CurrentBehaviourState() == RaceBehaviourState::BREAKTHROUGH; }
    bool IsCOBBehaviour() const;

    List<Weak<UtilityCarAI>> Bots;  ///< In the order of their cars.
    int RaceLevelProgress = 0;      ///< The player's, in percent.
    Event<RaceBehaviourState> OnChangeBotBehaviourState;

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;

    void GiveBrain(int vehicleIndex);
    void SetupBrain(UtilityCarAI& brain, int vehicleIndex);
    void InitializeBotBehaviour();
    void OnStartRace() { HandleRev(); }
    void WatchForIdlePlayer();
    void PaceBots(bool isPaced);

    void RunRankingPass();
    void BotsRankUpdate();
    void BotsInOrderStateHandler();
    void BotsInBreakthroughStateHandler();
    void SetTargetsAtTop2Cars();
    void CheckSpecialBehaviourOverride();

    void CheckChangesBehaviourBotAI();
    void UpdatePlayerPathCompletedPercents();
    void TellBotsOfState();

    Weak<DirectorCompetitorsBuff> CompetitorsBuffManager;
    Weak<DirectorPlayerItemInteractedControl> PlayerItemInteractedControl;
    Weak<DirectorBotsSpecialBehaviourHandler> BotsSpecialBehaviourHandler;
    Weak<DirectorData> _data;
    bool _removeSpeedAdjustor = false;
    std::vector<Vector3> _revResponse;  ///< By the player's `RevState`: the weights of perfect, normal and over.
    float _afkTimeThreshold = 10;

    CarList _vehicles;
    CarList _softedRankingVehicle;
    std::vector<Weak<RevResolver>> _revResolvers;
    BotGroups _groups;
    BotBehaviourStates BotBehaviourStatesConfig;
    float _timer = 0;  ///< Seconds since a finger was last on the screen.
    bool _afk = false;
    bool initialized = false;
    bool _hasSpotTargets = false;
    bool itemsBuffed = false;
    int frameCounter = 0;
    int groupValidateCounter = 0;
};

}  // namespace race
