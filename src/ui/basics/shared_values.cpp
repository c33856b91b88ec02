#include "ui/basics/shared_values.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(SharedColors, FIELD(Colors));
DESCRIBE(SharedSprites, FIELD(Sprites));
DESCRIBE(SharedVector2, FIELD(ListPos));
DESCRIBE(SharedVector3, FIELD(ListPos));
DESCRIBE(MatchStateColor, FIELD(State), FIELD(Sprite));
DESCRIBE(SharedMatchStateColor, FIELD(MatchStateColors));

void SharedSprites::CopySpritesToSelf(int targetCount) {
    if (Sprites.IsEmpty()) return Log::Warning("Sprite list is empty, nothing to copy.");

    for (int source = 0; Sprites.Count() < targetCount; source = (source + 1) % (Sprites.Count() / 2)) {
        Sprites.Add(Sprites[source]);
    }
}

}  // namespace ui
