/*
 * Works out short turns and single-channel views of tweened values.
 */
#include "engine/animation/tween_value.h"

namespace engine {

TweenValue TweenValue::NearestTurnTo(const TweenValue& other) const {
    TweenValue turn = *this - other;
    // From 350 to 10 degrees the difference of -340 becomes 20, so the result is 370 and the value
    // turns forward through 360.
    for (double& degrees : turn.Channels) degrees = std::remainder(degrees, 360.0);
    return other + turn;
}

TweenProperty TweenProperty::Channel(int index) const {
    // Each write reads the whole value afresh, because a copy kept from the start would undo
    // changes made to the other channels meanwhile.
    const auto write = [index, whole = *this](const TweenValue& channel) {
        TweenValue value = whole.Read();
        value.Channels.at(index) = channel.Channels[0];
        whole.Write(value);
    };
    return {.Target = Target, .Read = [index, read = Read] { return read().Channels.at(index); }, .Write = write};
}

}  // namespace engine
