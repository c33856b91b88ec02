#include "spare/data/records/rank/mode_reward.h"

#include <algorithm>
#include <utility>

#include "engine/core/describe.h"

namespace data {

DESCRIBE(RankRewardPoint, FIELD(Description), FIELD(_point), FIELD(_maxObtainable));
DESCRIBE(RankRewardPhase, FIELD(Description), FIELD(_rankPoint));
DESCRIBE(RankReward, FIELD(_rewardPhase));
DESCRIBE(ModeRewardSO, FIELD(_rankReward));

int RankRewardPhase::GetPoint(int position) const {
    if (_rankPoint.empty()) return 0;
    return _rankPoint[std::clamp(position, 0, static_cast<int>(_rankPoint.size()) - 1)].Point();
}

bool RankRewardPhase::CanObtain(int position) const {
    return position >= 0 && std::cmp_less(position, _rankPoint.size()) && !_rankPoint[position].IsObtained();
}

int RankReward::GetReward(int position) const {
    for (const auto& phase : _rewardPhase) {
        if (phase.CanObtain(position)) return phase.GetPoint(position);
    }
    return _rewardPhase.empty() ? 0 : _rewardPhase.back().GetPoint(position);
}

}  // namespace data
