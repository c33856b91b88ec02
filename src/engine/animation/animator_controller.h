#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/animation_clip.h"
#include "engine/core/dictionary.h"

namespace engine {

/// The name of a state, a parameter or a clip, as a number. Text converts to it, also at compile time.
struct AnimatorId {
    constexpr AnimatorId() = default;
    constexpr AnimatorId(int hash) : Hash(hash) {}
    template <std::convertible_to<std::string_view> Text>
    constexpr AnimatorId(const Text& name) {
        std::uint32_t hash = 2'166'136'261U;  // FNV-1a
        for (const char letter : std::string_view(name))
            hash = (hash ^ static_cast<std::uint8_t>(letter)) * 16'777'619U;
        Hash = static_cast<int>(hash);
    }

    bool operator==(const AnimatorId&) const = default;

    int Hash = 0;
};

/// A number, `true`, `false` or `trigger`. Flags are kept as 0 and 1.
struct AnimatorParameter {
    float Value = 0;
    bool IsTrigger = false;
};
void ReadContent(const Node& node, AnimatorParameter& parameter);

/// `Flag`, `not Flag`, `Speed > 0.1` or `Speed < 0.1`, or several joined with `and`.
struct AnimatorCondition {
    struct Comparison {
        std::string Parameter;
        bool IsGreater = true;
        float Threshold = 0.5f;
    };

    std::vector<Comparison> All;
};
void ReadContent(const Node& node, AnimatorCondition& condition);

struct AnimatorTransition {
    DESCRIBED(AnimatorTransition);

    std::string State;
    AnimatorCondition When;
    /// How far the state must have played, in lengths. Without a condition the default is 1.
    std::optional<float> At;
    float FadeSeconds = 0.1f;
};

/// Plays one clip, or blends the two of `Clips` whose thresholds lie round the parameter `Blend`.
struct AnimatorState {
    DESCRIBED(AnimatorState);

    Weak<AnimationClip> Clip;
    std::string Blend;
    Dictionary<float, Weak<AnimationClip>> Clips;  ///< By rising threshold.
    float Speed = 1;
    std::vector<AnimatorTransition> Transitions;
};

/// The states that an `Animator` moves between, starting in the first. docs/animation.md shows how one is written.
class AnimatorController : public Asset {
public:
    DESCRIBED(AnimatorController);

    static constexpr int NotFound = -1;

    int IndexOfState(AnimatorId name) const;
    int IndexOfParameter(AnimatorId name) const;
    /// Each once, in the order of the states.
    std::vector<Weak<AnimationClip>> Clips() const;

    Dictionary<std::string, AnimatorParameter> Parameters;
    Dictionary<std::string, AnimatorState> States;
    /// Tried before a state's own. One does not lead into the current state again, unless a trigger sets it off.
    std::vector<AnimatorTransition> FromAnyState;

private:
    void WhenLoaded() override;
    void CheckParameter(const std::string& name) const;
    void CheckTransitions(const std::vector<AnimatorTransition>& transitions) const;

    std::vector<AnimatorId> _stateIds;
    std::vector<AnimatorId> _parameterIds;
};

}  // namespace engine
