#pragma once

#include <vector>

#include "common/components/singleton.h"
#include "engine/core/event.h"
#include "race/layer.h"
#include "race/session/modes/game_play_mode.h"

namespace race {

class Attachment;
class BaseCarController;
class TutorialController;

/// The tutorial's line-up: that of the first tutorial configuration, or two plain bots without one.
class ModeTutorial : public GamePlayMode {
public:
    List<Shared<CarEnemy>> Enemies() const override;
};

/// Sets the tutorial race up once its track is loaded: builds and places the cars, loads the HUD, closes the start-up
/// screen and hands over to `TutorialController`.
class GamePlayTutorialManager : public GameSingleton<GamePlayTutorialManager> {
public:
    DESCRIBED(GamePlayTutorialManager);

    /// The title of the race, in the player's language.
    static std::string GetMapNameI2();
    /// Skips the rest, and with it the reward.
    void QuickEndTutorial();
    /// Leaves the tutorial for the main menu.
    static void ReturnToMenu();

    List<Weak<BaseCarController>> Cars = List<Weak<BaseCarController>>::New();  ///< The player's comes first.
    bool IsCompleteInit = false;

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void EachFrame() override;
    void WhenDestroyed() override;

    Task<> Init();
    Task<> CreateVehicles();
    void SetupVehiclesByStartPosTrans();
    void ActiveCars();
    void PutCarsIntoRace();
    void HandOver();

    Weak<TutorialController> tutorialController;
    Weak<BaseCarController> _baseVehicle;
    Event<> _onCompleteLoading;
    std::vector<Weak<Transform>> _startPosTras;  ///< In the order of `Cars`.
    std::vector<Weak<Attachment>> _defaultAttachments;
    std::vector<Weak<Attachment>> _defaultBotAttachments;  ///< The bots get these too.
    bool _isSkipping = false;
};

}  // namespace race
