/*
 * Sorts the bots into groups of nearby cars and gives each bot its list of targets to match.
 * Grouped bots share the Members list of their group, while a solo bot has a list from _ownTargets
 * with all vehicles. Init must come first, as it sets the bots, the limits and one list per bot.
 * ManageExistedGroup can leave groups empty or without their leader, which ValidateExistedGroup
 * then clears up.
 */
#include "race/bots/director/bot_groups.h"

#include "race/bots/brain/utility_car_ai.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

void BotGroups::Init(List<Weak<UtilityCarAI>> bots, CarList vehicles, int groupSize, float distanceBetweenMember) {
    _bots = std::move(bots);
    _vehicles = std::move(vehicles);
    _groupSize = groupSize;
    _distanceBetweenMember = distanceBetweenMember;
    _ownTargets.assign(_bots.size(), {});
    Groups.Clear();
}

void BotGroups::GroupingCompetitors() {
    for (const auto& bot : _bots) {
        // The status is read anew for each bot, because a group founded for an earlier one may
        // already have taken in this one.
        if (bot->GroupStatus == BotGroupStatus::Solo) FindCompanyFor(bot);
    }
}

void BotGroups::ManageExistedGroup() {
    for (const auto& group : Groups) {
        for (const auto& car : group->ValidateMembers()) Release(car);
        if (group->Members.Count() != 1) continue;

        // The last bot gets its own list before the shared one is cleared, or it would be left
        // without targets.
        Release(group->Members[0]);
        group->Members.Clear();
    }
}

void BotGroups::ValidateExistedGroup() {
    for (int index = 0; index < Groups.Count();) {
        const auto group = Groups[index];
        if (group->LeaderStillInCharge()) {
            ++index;
            continue;
        }
        // The index stays, as the next group moves into this place. A refounded group goes to the
        // end and passes when the loop reaches it, since its first member now leads it.
        Groups.RemoveAt(index);
        if (!group->Members.IsEmpty()) FormNewGroup(group->Members);
    }
}

void BotGroups::SetTargetAllOpponentsForSoloBot(Weak<UtilityCarAI> bot) {
    bot->GroupStatus = BotGroupStatus::Solo;
    SetOwnTargets(bot, _vehicles.Items());
}

void BotGroups::SetOwnTargets(Weak<UtilityCarAI> bot, std::span<const Weak<BaseCarController>> targets) {
    auto& list = _ownTargets.at(_bots.IndexOf(bot));
    list.Edit().assign(targets.begin(), targets.end());
    bot->SetTargetOpponents(list);
}

void BotGroups::FindCompanyFor(Weak<UtilityCarAI> bot) {
    const auto car = bot->Target();
    _candidates.Clear();
    _candidates.Add(car);

    if (const auto player = Player::CurrentCar(); IsNear(car, player)) {
        // A group with room takes precedence over founding one, and the candidates gathered so far
        // are then dropped.
        if (const auto group = IfCarAlreadyInAnAvailableGroup(player)) return JoinNewBotIntoGroup(bot, *group);
        if (!IfCarAlreadyInAGroup(player) && _candidates.Count() < _groupSize) _candidates.Add(player);
    }
    for (const auto& other : _bots) {
        if (other == bot || !IsNear(car, other->Target())) continue;

        if (other->GroupStatus == BotGroupStatus::Solo) {
            // With a size of 3, the bot, the player and one more solo bot fill the list, and the
            // next solo bot nearby ends the search.
            if (_candidates.Count() >= _groupSize) break;
            _candidates.Add(other->Target());
        } else if (const auto group = IfCarAlreadyInAnAvailableGroup(other->Target())) {
            return JoinNewBotIntoGroup(bot, *group);
        }
    }
    // The group keeps its list, so it needs a copy: _candidates is cleared for the next bot.
    _candidates.Count() == 1 ? SetTargetAllOpponentsForSoloBot(bot) : FormNewGroup(_candidates.Copy());
}

bool BotGroups::IsNear(Weak<BaseCarController> a, Weak<BaseCarController> b) const {
    // The limit itself counts as near, and ValidateMembers removes only beyond it, so a pair
    // exactly 35 apart can both join and stay.
    return a && b && UtilityAICarSharedAttributes::PathGap(*a, *b) <= _distanceBetweenMember;
}

Shared<AIGroup> BotGroups::IfCarAlreadyInAnAvailableGroup(Weak<BaseCarController> car) const {
    return Groups.Find([&](const Shared<AIGroup>& group) { return group->HasRoom() && group->Members.Contains(car); });
}

bool BotGroups::IfCarAlreadyInAGroup(Weak<BaseCarController> car) const {
    return Groups.Any([&](const Shared<AIGroup>& group) { return group->Members.Contains(car); });
}

void BotGroups::JoinNewBotIntoGroup(Weak<UtilityCarAI> bot, AIGroup& group) {
    group.Members.Add(bot->Target());
    SetGroupTarget(group);
}

void BotGroups::FormNewGroup(CarList members) {
    // The first member becomes the leader, so the list must not be empty. From FindCompanyFor,
    // that is the bot that was looking for company.
    Groups.Add(New<AIGroup>({members[0], members, _groupSize, _distanceBetweenMember}));
    SetGroupTarget(*Groups.Last());
}

void BotGroups::SetGroupTarget(const AIGroup& group) {
    for (const auto& car : group.Members) {
        const auto bot = BotOf(car);
        // The player's car has no bot to update, but it stays a target for the others.
        if (!bot) continue;

        bot->GroupStatus = BotGroupStatus::Grouped;
        bot->SetTargetOpponents(group.Members);
    }
}

void BotGroups::Release(Weak<BaseCarController> car) {
    if (const auto bot = BotOf(car)) SetTargetAllOpponentsForSoloBot(bot);
}

Weak<UtilityCarAI> BotGroups::BotOf(Weak<BaseCarController> car) const {
    if (car == Player::CurrentCar()) return nullptr;
    return _bots.Find([&](const Weak<UtilityCarAI>& bot) { return bot->Target() == car; });
}

}  // namespace race
