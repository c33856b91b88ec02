/*
 * Reads an animator's parameters, states and transitions from content, checks that the names in
 * them fit together, and finds a state or parameter by its id. The `ReadContent` functions turn
 * the text of a parameter into a number and that of a condition into a list of comparisons.
 * `WhenLoaded` needs the fields filled: it hashes the names into the two id lists that the lookups
 * search, then throws a `ContentError` for a transition, condition or blend that names something
 * the controller lacks.
 */
#include "engine/animation/animator_controller.h"

#include <algorithm>
#include <iterator>
#include <sstream>

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(AnimatorTransition, FIELD(State).Named("state"), FIELD(When).Named("when"), FIELD(At).Named("at"),
         FIELD(FadeSeconds).Named("fade"));
DESCRIBE(AnimatorState, FIELD(Clip).Named("clip").Optional(), FIELD(Blend).Named("blend"), FIELD(Clips).Named("clips"),
         FIELD(Speed).Named("speed"), FIELD(Transitions).Named("to"));
DESCRIBE(AnimatorController, FIELD(Parameters).Named("parameters"), FIELD(States).Named("states"),
         FIELD(FromAnyState).Named("any"));

namespace {

int IndexOfId(const std::vector<AnimatorId>& ids, AnimatorId wanted) {
    const auto found = std::ranges::find(ids, wanted);
    return found == ids.end() ? AnimatorController::NotFound : static_cast<int>(found - ids.begin());
}

AnimatorCondition::Comparison ReadComparison(std::span<const std::string> words, const Node& where) {
    // A lone word keeps the defaults of `Comparison`, greater than 0.5, so a flag kept as 1 passes
    // and one kept as 0 does not. `not` turns the same comparison round.
    if (words.size() == 1) return {.Parameter = words[0]};
    if (words.size() == 2 && words[0] == "not") return {.Parameter = words[1], .IsGreater = false};
    // The sign must stand between spaces: `Speed>1` arrives as a single word and is taken for the
    // name of a flag.
    if (words.size() == 3 && (words[1] == ">" || words[1] == "<")) {
        return {words[0], words[1] == ">", Node::Scalar(words[2], where.Where()).Float()};
    }
    where.Fail("a condition is 'Flag', 'not Flag', 'Number > 1' or 'Number < 1'");
}

}  // namespace

void ReadContent(const Node& node, AnimatorParameter& parameter) {
    const std::string& text = node.Text();
    parameter.IsTrigger = text == "trigger";
    // Whatever is not one of the three words must parse as a number. A trigger starts at 0, which
    // is unset.
    parameter.Value = text == "true" ? 1 : text == "false" || parameter.IsTrigger ? 0 : node.Float();
}

void ReadContent(const Node& node, AnimatorCondition& condition) {
    std::istringstream text(node.Text());
    const std::vector<std::string> words(std::istream_iterator<std::string>(text), {});
    condition.All.clear();
    // `Grounded and Speed > 0.1` gives the words 0 to 4: the first round takes word 0 and stops at
    // `and`, `++first` steps over that, and the second takes words 2 to 4. An empty text or an
    // `and` at the end leaves an empty span, which `ReadComparison` refuses.
    for (auto first = words.begin();; ++first) {
        const auto last = std::find(first, words.end(), "and");
        condition.All.push_back(ReadComparison({first, last}, node));
        if ((first = last) == words.end()) return;
    }
}

int AnimatorController::IndexOfState(AnimatorId name) const {
    return IndexOfId(_stateIds, name);
}

int AnimatorController::IndexOfParameter(AnimatorId name) const {
    return IndexOfId(_parameterIds, name);
}

std::vector<Weak<AnimationClip>> AnimatorController::Clips() const {
    std::vector<Weak<AnimationClip>> clips;
    const auto add = [&](Weak<AnimationClip> clip) {
        // A state may have no `Clip`, and several states may share one, so empty and repeated
        // clips are dropped here.
        if (clip && std::ranges::count(clips, clip) == 0) clips.push_back(clip);
    };
    for (const auto& [name, state] : States) {
        add(state.Clip);
        for (const auto& [threshold, clip] : state.Clips) add(clip);
    }
    return clips;
}

void AnimatorController::WhenLoaded() {
    // An index into these lists also serves `Animator::StateAt` as an index into `States`, so the
    // ids must keep the order of the entries. They are taken just once, here; a name added to the
    // dictionaries afterwards is not found.
    _stateIds = States.Keys().Select([](const std::string& name) { return AnimatorId(name); }).Items();
    _parameterIds = Parameters.Keys().Select([](const std::string& name) { return AnimatorId(name); }).Items();
    if (States.IsEmpty()) throw ContentError(fmt::format("The controller {} has no states", Name()));

    CheckTransitions(FromAnyState);
    for (const auto& [name, state] : States) {
        CheckTransitions(state.Transitions);
        // A state that does not blend needs no further check; its `Clip` may even be empty.
        if (state.Blend.empty() && state.Clips.IsEmpty()) continue;

        CheckParameter(state.Blend);
        // Blending looks for the two thresholds round the parameter's value, so 0, 2, 5 is
        // accepted and 0, 5, 2 is refused rather than sorted.
        if (state.Clips.IsEmpty() || !std::ranges::is_sorted(state.Clips.Keys().Items())) {
            throw ContentError(fmt::format("The state {} of {} needs clips by rising threshold", name, Name()));
        }
    }
}

void AnimatorController::CheckParameter(const std::string& name) const {
    if (Parameters.ContainsKey(name)) return;
    throw ContentError(fmt::format("The controller {} has no parameter '{}'", Name(), name));
}

void AnimatorController::CheckTransitions(const std::vector<AnimatorTransition>& transitions) const {
    for (const AnimatorTransition& transition : transitions) {
        if (!States.ContainsKey(transition.State)) {
            throw ContentError(fmt::format("The controller {} has no state '{}'", Name(), transition.State));
        }
        for (const auto& comparison : transition.When.All) CheckParameter(comparison.Parameter);
    }
}

}  // namespace engine
