#include "spare/menu/shared/texts/tmp_count_down_extention.h"

#include "engine/core/describe.h"
#include "services/time/countdowns.h"
#include "services/time/server_clock.h"

namespace menu {

DESCRIBE(TMPCountDown_Extention, FIELD(_text), FIELD(frontText));

void TMPCountDown_Extention::StartCountDown() {
    const auto now = RequestResponeHandler::UtcNow();
    const auto midnight = now.Date().AddDays(1);
    StartRoutine(TUtilitis::CountDownTimeRoutine(
        midnight, _text, {}, static_cast<float>((midnight - now).TotalSeconds()), false, frontText));
}

}  // namespace menu
