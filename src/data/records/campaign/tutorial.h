#pragma once

#include "data/records/enums/tutorial_enums.h"
#include "data/records/record.h"

namespace data {

struct CarData;
struct CarEnemy;
struct RewardItem;

/// One tutorial race.
struct TutorialConfig {
    DESCRIBED(TutorialConfig);

    String MapName{};             ///< The track's scene.
    Shared<CarData> PlayerCar{};  ///< The first tutorial presents it as a reward afterwards.
    List<Shared<CarEnemy>> EnemieCars{};
    List<String> TipKeyI2{};  ///< Terms of the tips.
    List<Shared<RewardItem>> Rewards{};
};

/// The sections of the garage tutorial.
struct GarageTutorial {
    DESCRIBED(GarageTutorial);

    int SectionAmount{};
    Dictionary<int, List<Shared<RewardItem>>> RewardItems{};  ///< By section.
};

/// The player level from which the fuse tutorial is offered.
struct WorkShopTutorial {
    DESCRIBED(WorkShopTutorial);

    int LevelShowFuseTut{};
};

/// When a tutorial of the main menu opens.
struct MainMenuTutorial {
    DESCRIBED(MainMenuTutorial);

    int Level{};  ///< A player level or a campaign stage, as the configuration's switch says.
    MenuTutorialType Type{};
};

/// Reports that a tutorial race was finished or skipped.
struct SetDoneTutorialRequestData {
    DESCRIBED(SetDoneTutorialRequestData);

    int TutIndex{};  ///< From 1.
    bool SkipTutorial{};
};

/// Reports a finished section of the garage tutorial.
struct CompleteGarageTutSectionRequestData {
    DESCRIBED(CompleteGarageTutSectionRequestData);

    int Section{};
};

/// Reports a finished section, or the whole, of a tutorial of the main menu.
struct TutorialCompleteData {
    DESCRIBED(TutorialCompleteData);

    int Type{};  ///< A `MenuTutorialType`.
    int Section{};
};

}  // namespace data
