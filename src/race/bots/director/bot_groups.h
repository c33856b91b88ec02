#pragma once

#include <span>
#include <vector>

#include "engine/core/shared.h"
#include "race/bots/brain/shared_attributes.h"

namespace race {

class UtilityCarAI;

/// Keeps the director's groups: gathers cars that are close, and lets go of those that drift away. The player's car can
/// be a member. A bot outside the groups may attack anyone.
class BotGroups {
public:
    void Init(List<Weak<UtilityCarAI>> bots, CarList vehicles, int groupSize, float distanceBetweenMember);

    /// Finds or founds a group for each solo bot that has company.
    void GroupingCompetitors();
    /// Drops the members that have drifted apart, and one that is left alone.
    void ManageExistedGroup();
    /// Forgets empty groups, and gives a new leader to those that have lost theirs.
    void ValidateExistedGroup();

    void SetTargetAllOpponentsForSoloBot(Weak<UtilityCarAI> bot);
    /// Gives the bot a list that it shares with nobody.
    void SetOwnTargets(Weak<UtilityCarAI> bot, std::span<const Weak<BaseCarController>> targets);

    List<Shared<AIGroup>> Groups;

private:
    void FindCompanyFor(Weak<UtilityCarAI> bot);
    bool IsNear(Weak<BaseCarController> a, Weak<BaseCarController> b) const;
    Shared<AIGroup> IfCarAlreadyInAnAvailableGroup(Weak<BaseCarController> car) const;
    bool IfCarAlreadyInAGroup(Weak<BaseCarController> car) const;
    void JoinNewBotIntoGroup(Weak<UtilityCarAI> bot, AIGroup& group);
    void FormNewGroup(CarList members);
    void SetGroupTarget(const AIGroup& group);
    void Release(Weak<BaseCarController> car);
    /// Absent for the player's.
    Weak<UtilityCarAI> BotOf(Weak<BaseCarController> car) const;

    List<Weak<UtilityCarAI>> _bots;
    std::vector<CarList> _ownTargets;  ///< By bot; refilled, so that the upkeep allocates only when a group changes.
    CarList _vehicles;
    CarList _candidates;
    int _groupSize = 0;
    float _distanceBetweenMember = 0;
};

}  // namespace race
