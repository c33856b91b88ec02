#pragma once

#include "data/records/api/http_response.h"
#include "engine/tasks/task.h"
#include "services/events/slots.h"

namespace data {
struct ClaimRankMilestoneRequest;
}

/// Rank.
namespace services::EventManager {

inline constexpr Provider<Task<ReplyStatus>(Shared<ClaimRankMilestoneRequest>)> ClaimRankMilestone;
inline constexpr Multicast<int> UpRankType;
inline constexpr Multicast<> UpRankComplete;

}  // namespace services::EventManager
