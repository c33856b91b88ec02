#include "multiplayer/match/referee.h"

#include <algorithm>
#include <cmath>

#include "data/rules/race/race_limits.h"

namespace multiplayer {
namespace {

/// After so long, nobody knows how often the car has been round.
constexpr double LongAbsenceSeconds = 10;
/// A connection that is silent for longer has ended.
constexpr double LongestDelay = 5;
/// The track's length differs a little by how it is measured.
constexpr double MetresOfDoubt = 30;
/// Between a player's clock and the ticks of their race.
constexpr double SecondsOfDoubt = 0.2;

}  // namespace

Referee::Referee(Shared<StartUp::RaceRules> rules, int seat, double raceStart)
    : _rules(std::move(rules)),
      _topSpeed(_rules->TopSpeeds[seat]),
      _raceStart(raceStart),
      _last{raceStart, 0},
      _beforeFinish(_last) {}

bool Referee::Follow(float distanceOnLap, double time, double now) {
    time = std::min(time, now);
    if (time <= _last.Time) return true;  // It has been overtaken.

    const double lap = _rules->LapLength;
    double way = _last.Way + std::remainder(distanceOnLap - _last.Way, lap);
    const double furthest = FurthestSince({_raceStart, 0}, time);
    const bool hasRacedUnseen = std::exchange(_isBack, false) && time - _last.Time > LongAbsenceSeconds;
    if (hasRacedUnseen) way += lap * std::max(0.0, std::floor((furthest - way) / lap));
    if (way > furthest) return false;

    _last = {time, way};
    if (!_first) _first = _last;
    if (way < Finish()) _beforeFinish = _last;
    return true;
}

bool Referee::TakeItem(AbilityIdentity item, double now) {
    const auto pace = _rules->Items.Find([&](const auto& each) { return each->Item == item; });
    const int row = RowsUpTo(FurthestSince(_last, std::min(now, _last.Time + LongestDelay)));
    const bool isGift = _hasGift;
    if (!pace || (row <= _spentRows && !isGift)) return false;

    _item = pace;
    _usesLeft = pace->Uses;
    _readyAt = 0;
    _row = row;
    _isGift = isGift;
    _hasGift = false;
    return true;
}

bool Referee::UseItem(double time, double now) {
    if (_usesLeft <= 0 || time < _readyAt || std::abs(time - now) > LongestDelay) return false;

    // The news of a box may have come after the next row. So one row more than the car has used stays open.
    if (_usesLeft == _item->Uses && !_isGift) _spentRows = std::max(_spentRows + 1, _row - 1);
    --_usesLeft;
    _readyAt = time + _item->Cooldown / 2;  // The players' clocks are being corrected all the time.
    if (_item->Item == AbilityIdentity::Vacuum) _hasGift = true;
    return true;
}

bool Referee::HasWay(double now) const {
    return FurthestSince(_last, std::min(now, _last.Time + LongestDelay)) + MetresOfDoubt >= Finish();
}

double Referee::StartTime(double claimed) const {
    if (!_first) return claimed;
    const double driven = std::max(0.0, _first->Way - MetresOfDoubt) / _topSpeed;
    return std::min(claimed, _first->Time - driven + SecondsOfDoubt);
}

double Referee::FinishTime(double claimed, double now) const {
    const double left = Finish() - MetresOfDoubt - FurthestSince(_beforeFinish, _beforeFinish.Time);
    return std::clamp(claimed, std::min(now, _beforeFinish.Time + std::max(0.0, left) / _topSpeed), now);
}

double Referee::FurthestSince(const Sight& sight, double time) const {
    return sight.Way + Rules::FurthestPossible(_topSpeed, time - sight.Time);
}

int Referee::RowsUpTo(double way) const {
    if (way < 0) return 0;
    const double lap = _rules->LapLength;
    const double laps = std::floor(way / lap);
    const auto passed = _rules->BoxRows.Count([&](float row) { return row <= way - laps * lap; });
    return static_cast<int>(laps) * _rules->BoxRows.Count() + passed;
}

}  // namespace multiplayer
