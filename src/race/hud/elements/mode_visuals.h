#pragma once

#include <string>

#include "engine/audio/audio_clip.h"
#include "engine/content/terms.h"
#include "engine/core/asset.h"
#include "race/layer.h"

namespace race {

/// The texts, alerts and title card of one game mode.
class GameModeVisualConfigure : public Asset {
public:
    DESCRIBED(GameModeVisualConfigure);

    float TitleStayDurationMultiplier = 1;
    float TitleIntroSpeed = 1;
    float TitleOutroSpeed = 1;
    TermKey InstructionText;
};

class ElimilationModeVisualConfigure : public GameModeVisualConfigure {
public:
    DESCRIBED(ElimilationModeVisualConfigure);

    float AnnouncementDuration = 1;
    float AnnouncementNameMarkDuration = 1;
    int TimeTriggerAlert = 5;  ///< The clock warns when so many seconds are left; the other modes have one too.
    Weak<AudioClip> BotAnnouncementSoundEffect;
    Weak<AudioClip> PlayerAnnouncementSoundEffect;
    Weak<AudioClip> WarningSoundEffect;
    TermKey PlayerNameText{"Race/You"};
    TermKey PlayerTerminatedText{"Race/YouEliminated"};
    TermKey BotTerminatedText{"Race/Eliminated"};
    TermKey FailedText{"Race/MissionFailed"};
    TermKey CarRemainText{"Race/CarsAlive"};
};

/// What the HUD shows of the check-point mode.
class TimeAttackModeVisualConfigure : public GameModeVisualConfigure {
public:
    DESCRIBED(TimeAttackModeVisualConfigure);

    int TimeTriggerAlert = 5;
    Weak<AudioClip> WarningSoundEffect;
    TermKey FirstCheckpointText{"Race/FirstCheckpoint"};
    TermKey FailedText{"Race/OutOfTime"};
    TermKey SloganText{"Race/TooSlow"};
};

class TimeTrialModeVisualConfigure : public GameModeVisualConfigure {
public:
    DESCRIBED(TimeTrialModeVisualConfigure);

    int TimeTriggerAlert = 10;
    TermKey TargetTimeText{"Race/TargetTime"};
    TermKey FailedText{"Race/OutOfTime"};
    TermKey SloganText{"Race/TooSlow"};
};

}  // namespace race
