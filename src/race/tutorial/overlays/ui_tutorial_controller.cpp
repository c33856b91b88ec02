#include "race/tutorial/overlays/ui_tutorial_controller.h"

#include "common/events/static_event_broker.h"
#include "common/time/time_system.h"
#include "engine/core/describe.h"
#include "engine/gui/controls/button.h"
#include "race/basics/listening.h"
#include "race/tutorial/game_play_tutorial_manager.h"
#include "race/tutorial/overlays/prompt_parts.h"
#include "race/tutorial/overlays/prompts.h"
#include "race/tutorial/overlays/tutorial_flourishes.h"

namespace race {

DESCRIBE(UiTutorialController, FIELD(_story), FIELD(_swipeHandTut), FIELD(_guideLineTut), FIELD(_itemBoxTut),
         FIELD(_useItemTut), FIELD(_tapUseNitroTut), FIELD(_nitroTutorial), FIELD(_doubleTapUseNitroTut),
         FIELD(_dodgeRocketTut), FIELD(_endGameTutorial), FIELD(_checkMark), FIELD(_remindDrive));
DESCRIBE(PopupNotifyOutTutorial, FIELD(_popup), FIELD(_escapeButton), FIELD(_yesButton), FIELD(_noButton),
         FIELD(_dimButton));

void UiTutorialController::Listen(bool isListening) {
    auto& broker = Broker();
    const std::initializer_list<std::pair<Event<bool>&, Weak<TutorialPrompt>>> prompts{
        {broker.OnShowSwipeHandTutorial, _swipeHandTut}, {broker.OnShowGuidlineTutorial, _guideLineTut},
        {broker.OnShowItemBoxTutorial, _itemBoxTut},     {broker.OnShowUseItemTutorial, _useItemTut},
        {broker.OnShowTapUseNitroTut, _tapUseNitroTut},  {broker.OnShowDoubleTapUseNitroTut, _doubleTapUseNitroTut},
        {broker.OnShowNitroTut, _nitroTutorial},         {broker.OnShowDodgeRocketTut, _dodgeRocketTut},
    };
    for (const auto& [event, prompt] : prompts) {
        if (prompt) Listening(&*prompt, isListening)(event, &TutorialPrompt::SetShown);
    }

    const Listening listen(this, isListening);
    listen(broker.OnStartStoryTutorial, &UiTutorialController::StartStory);
    listen(broker.OnShowEndGameTutorial, &UiTutorialController::ShowEndGameTutorial);
    listen(broker.OnShowCheckMark, &UiTutorialController::ShowCheckMark);
    listen(broker.OnShowRemidDrive, &UiTutorialController::RemindDrive);
}

void UiTutorialController::StartStory() {
    _story->StartStory();
}

void UiTutorialController::ShowEndGameTutorial(bool isShown) {
    isShown ? _endGameTutorial->Show() : _endGameTutorial->Hide();
}

void UiTutorialController::ShowCheckMark() {
    _checkMark->Show();
}

void PopupNotifyOutTutorial::Listen(bool isListening) {
    const Listening listen(this, isListening);
    listen(Broker().OnShowNotifyOutTut, &PopupNotifyOutTutorial::Show);
    for (const auto& button : {_escapeButton, _noButton, _dimButton}) {
        if (button) listen(button->OnClick, &PopupNotifyOutTutorial::Hide);
    }
    if (_yesButton) listen(_yesButton->OnClick, &PopupNotifyOutTutorial::Leave);
}

void PopupNotifyOutTutorial::Leave() {
    TimeSystem::Resume();
    GamePlayTutorialManager::Instance()->QuickEndTutorial();
}

}  // namespace race
