/*
 * Registers the sample classes with the engine's descriptions, so that content can name their
 * fields and methods, and holds the journal the components write to. A field or method left out
 * here can't be written in the tests' YAML.
 */
#include "tests/engine/content/sample_classes.h"

#include "engine/core/describe.h"
#include "engine/core/global.h"

namespace sample {

DESCRIBE(Bell, FIELD(Pitch), FIELD(Volume), METHOD(Ring), METHOD(RingTimes));
DESCRIBE(Doorbell, FIELD(OnPressed));
// Next and Instrument may stay empty; without Optional, a reference that finds no target makes the
// load fail.
DESCRIBE(Tune, FIELD(Beats), FIELD(Bars), FIELD(Next).Optional(), FIELD(Instrument).Optional(), METHOD(SetBeats));
DESCRIBE(BellTower, FIELD(_bigBell), FIELD(_rope));
DESCRIBE(BellRinger, FIELD(Target).Optional(), FIELD(Ringable).Optional(), FIELD(Bells), FIELD(Melody).Optional(),
         FIELD(Later), FIELD(Caption));
DESCRIBE(TiltedTransform);
DESCRIBE_ENUM(Metal, Tin, Brass, Iron);
DESCRIBE(Casting, FIELD(Alloy), FIELD(Weight));
DESCRIBE(CrackedCasting, FIELD(Length));
DESCRIBE(Foundry, FIELD(Owner), FIELD(Founded), FIELD(Shift), FIELD(Staff), FIELD(Castings), FIELD(Stock),
         FIELD(Orders));

std::vector<std::string>& Journal() {
    // The local type gives the journal an entry of its own in Global, apart from other uses of a
    // plain vector of strings.
    struct Entries : std::vector<std::string> {};
    return Global<Entries>();
}

}  // namespace sample
