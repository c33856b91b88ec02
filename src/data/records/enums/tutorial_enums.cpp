#include "data/records/enums/tutorial_enums.h"

#include "engine/core/describe.h"

namespace data {

DESCRIBE_ENUM(TutType, GamePlayTut, GarageTut, WorkshopTut);
DESCRIBE_ENUM(MenuTutorialType, TapToStart, Gara, WorkShop, PvP, Chest, Quest);
DESCRIBE_ENUM(GarageTutorialTabServer, S1_GotoGarage, S1_SelectAccessory, S1_IntroCarIndex, S1_SwitchSkillView,
              S1_IntroCarSkill, S1_TutEquipAccessory, S2_GotoGarage, S2_ToUpgrade, S2_TutUpgrade, Final);
DESCRIBE_ENUM(GamePlayTutStepServer, PromptSwipteHand, PromptGuideline, PromptNitro, PromptQuickNitro, PromptItemBox,
              PromtUseItem, PromptDodgeRocket, PromptFullQuickNitro, Final);

}  // namespace data
