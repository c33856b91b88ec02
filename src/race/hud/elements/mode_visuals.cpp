/*
 * Lists the fields of the per-mode visual configurations for the engine's description macros; the
 * defaults stand with the members in the header.
 */
#include "race/hud/elements/mode_visuals.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(GameModeVisualConfigure, FIELD(TitleStayDurationMultiplier), FIELD(TitleIntroSpeed), FIELD(TitleOutroSpeed),
         FIELD(InstructionText));
// The three sounds are the only fields marked optional here; the texts and durations are not.
DESCRIBE(ElimilationModeVisualConfigure, FIELD(AnnouncementDuration), FIELD(AnnouncementNameMarkDuration),
         FIELD(TimeTriggerAlert), FIELD(BotAnnouncementSoundEffect).Optional(),
         FIELD(PlayerAnnouncementSoundEffect).Optional(), FIELD(WarningSoundEffect).Optional(), FIELD(PlayerNameText),
         FIELD(PlayerTerminatedText), FIELD(BotTerminatedText), FIELD(FailedText), FIELD(CarRemainText));
DESCRIBE(TimeAttackModeVisualConfigure, FIELD(TimeTriggerAlert), FIELD(WarningSoundEffect).Optional(),
         FIELD(FirstCheckpointText), FIELD(FailedText), FIELD(SloganText));
// Unlike the other two modes, this one has no warning sound to list.
DESCRIBE(TimeTrialModeVisualConfigure, FIELD(TimeTriggerAlert), FIELD(TargetTimeText), FIELD(FailedText),
         FIELD(SloganText));

}  // namespace race
