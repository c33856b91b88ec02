/*
 * Fixes the parameter names in one place as AnimatorId constants, so a misspelt identifier fails
 * to compile instead of naming some other parameter.
 */
#pragma once

#include "common/layer.h"
#include "engine/animation/animator_controller.h"

/// The parameters of a car's animator.
namespace common::AnimatorHashLib {

constexpr AnimatorId Drift = "Drift";
constexpr AnimatorId Spin = "Spin";
constexpr AnimatorId Fly = "Fly";
constexpr AnimatorId StrongTurnHead = "StrongTurnHead";
constexpr AnimatorId TurnHead = "TurnHead";
constexpr AnimatorId Speed = "Speed";
constexpr AnimatorId Steer = "Steer";

}  // namespace common::AnimatorHashLib
