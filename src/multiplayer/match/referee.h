#pragma once

#include "common/time/pace.h"
#include "data/records/match/start_up.h"
#include "multiplayer/layer.h"

namespace multiplayer {

/// Follows one car's race on the match server, and tells what cannot be true of it. It simulates nothing. An honest
/// player is never refused: what a bad link holds up may come seconds late and all at once, and some of it never.
///
/// All times are those of the server's clock.
class Referee {
public:
    Referee(Shared<StartUp::RaceRules> rules, int seat, double raceStart);

    /// The car was at that place of the lap then, by the player's clock. False where it cannot have been.
    bool Follow(float distanceOnLap, double time, double now);

    /// The player has come back, and has caught up with a race that maybe nobody else has seen.
    void WelcomeBack() { _isBack = true; }

    /// Each item needs a box that the car has been near since it used the last one.
    bool TakeItem(AbilityIdentity item, double now);
    /// `time` is the player's word for when it was.
    bool UseItem(double time, double now);
    bool UseSkill() { return _skills.Allows(); }

    /// Whether the car can have come to the finish.
    bool HasWay(double now) const;
    /// The car's own time for its start or finish, as far as what has been seen of it leaves that open.
    double StartTime(double claimed) const;
    double FinishTime(double claimed, double now) const;

private:
    struct Sight {
        double Time;
        double Way;  ///< In metres from the gate at the start; negative on the grid.
    };

    double FurthestSince(const Sight& sight, double time) const;
    /// How many rows of boxes the car has come to.
    int RowsUpTo(double way) const;
    double Finish() const { return double{_rules->LapLength} * _rules->LapCount; }

    const Shared<StartUp::RaceRules> _rules;
    const float _topSpeed;
    const double _raceStart;
    std::optional<Sight> _first;
    Sight _last;          ///< The latest.
    Sight _beforeFinish;  ///< The latest before the finish.

    bool _isBack = false;

    Shared<StartUp::ItemPace> _item;  ///< The one in hand.
    int _usesLeft = 0;
    double _readyAt = 0;
    int _row = 0;           ///< At which it was taken.
    int _spentRows = 0;     ///< Whose items have been used.
    bool _hasGift = false;  ///< A vacuum gives an item for what it has sucked in.
    bool _isGift = false;   ///< The one in hand is that.
    Pace _skills{2, 15};    ///< The quickest bots take ten seconds from one to the next.
};

}  // namespace multiplayer
