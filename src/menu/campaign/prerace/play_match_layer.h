#pragma once

#include <map>

#include "data/records/cars/car_data.h"
#include "engine/audio/audio_clip.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/campaign/prerace/play_match_button_play.h"
#include "menu/layer.h"
#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "services/events/menu_enums.h"
#include "ui/layers/layer_base.h"
#include "ui/layers/play_match_layer_data.h"

namespace menu {

/// The strip of buttons below a screen that was opened with a way back. Before a race the player starts that here, or
/// changes the car; elsewhere it equips the car that is shown.
class PlayMatchLayer : public LayerBase {
public:
    DESCRIBED(PlayMatchLayer);

    /// `data` belongs to the entry of the stack that the strip lies in now, and comes back with it.
    void SetupData(const PlayMatchLayerData& data);
    /// Shows the buttons that suit the screens that are open.
    void SetupButtonState();

    /// Starts the race once the energy, the load and the power of the car suffice, in this order. Each that does not
    /// opens a popup instead.
    void PlayButtonClicked(bool isReplay);
    bool IsOverPayload() const;
    void CheckPowerAndPlay(bool isReplay);
    /// Starts it without these checks.
    void OnPlayAnyway();

private:
    void WhenCreated() override;
    void WhenDisabled() override { _buttonTutorial = {}; }

    // The buttons.
    void StartRace();
    void StartRaceAgain();
    void Equip();
    void EquipAndPlay();
    void EquipAndReplay();
    void ShowGarageSelectCar();
    Task<> ExitAction();
    Task<> EquipConfirmCar();
    Task<> EquipAndFindMatch();

    Task<> OnEquipButtonClicked(Weak<Button> button, bool isRunGame);
    Task<> EquipCarAndCheckPower(Weak<Button> button, bool isRunGame);
    void OnCheckPowerRequireAndPlay(Weak<Button> button, bool isRunGame);
    /// True when the player's car has been changed to the one that is shown.
    Task<bool> EquipShownCar(Weak<Button> button);

    /// Also when what lay over the strip has closed.
    void WhenPlaceChanges();
    void ActOn(Shared<CarData> car);
    void OnRequestChangeCar(Shared<CarData> car);
    void OpenGarage(String carInstanceId);
    void OnTriggerStartRace() const;
    bool HasEnergy() const;
    /// Of the car that is shown, with its accessories.
    int Power() const;
    Weak<Button> StartButton(bool isReplay) const { return isReplay ? replayButton : playButton; }

    Weak<PlayMatchButtonPlay> playMatchButtonPlay;
    Weak<Button> exitButton;
    Weak<Button> playButton;
    Weak<Button> replayButton;
    Weak<Button> equipButton;
    Weak<Button> equipAndPlayButton;
    Weak<Button> equipAndReplayButton;
    Weak<Text> energyTxt;  ///< What the race costs.
    Weak<SceneObject> _energyCost;
    Weak<Button> changeCarButton;
    Weak<Button> confirmButton;  ///< This and the next are for an online room, and the last two for ranked play.
    Weak<Button> equipConfirmButton;
    Weak<Button> findMatchButton;
    Weak<Button> equipAndFindMatchButton;
    Weak<TargetUiTutorialTap> _playButtonTutorial;
    Weak<TargetUiTutorialTap> _replayButtonTutorial;
    Weak<TargetUiTutorialTap> _findMatchTutorialPvP;
    Weak<AudioClip> playSound;
    Weak<AudioClip> notEnoughCPSound;
    Weak<AudioClip> notEnoughEnergySound;

    /// What the strip of the topmost entry was opened with.
    PlayMatchLayerData& Data();

    Shared<CarData> _carData;                   ///< The car that the buttons act on.
    std::map<int, PlayMatchLayerData> _data;    ///< By the id of the entry.
    Weak<TargetUiTutorialTap> _buttonTutorial;  ///< Of the start button in view.
};

}  // namespace menu
