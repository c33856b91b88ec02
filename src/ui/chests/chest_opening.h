#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/controls/toggle.h"
#include "ui/chests/card_flip_animation.h"
#include "ui/chests/chest_cells.h"
#include "ui/chests/chest_video.h"

namespace ui {

enum class ChestOpenProcessStep { Accessory, Car, Blueprint, OpenDone, Close, None, OpenAll };

/// The chest that the tutorial gives.
inline constexpr std::string_view TutorialChestId = "5";

/// What the menu's chest screen and the race's have in common: the clip, then the cards, dealt and turned one kind at a
/// time or, for a free chest, all together. The screen beside it hears the events, and decides what closing means.
class ChestOpening : public Component {
public:
    DESCRIBED(ChestOpening);
    using Step = ChestOpenProcessStep;

    /// Puts its own bed in the music's place, reports the opening and plays it.
    void Begin(Shared<ChestItem> chest, ChestRewardData rewards, std::string_view chestInstanceID = {});
    /// Brings the music back. Its screen closes.
    void Leave();

    void SkipOpenVideo(bool isActive);
    void TapToClaimClick();
    void FlipCardsClick();
    void TapToContinuteClick();

    void SetSkipOffered(bool isOffered) const;
    void SetChestAreaTouchable(bool isTouchable) const;
    void HideContainers() const;
    bool AreAllCardsFlipped() const;
    bool IsFreeChest() const { return isFreeChest; }
    /// The step whose cards stay in view at the end.
    Step FinalCardsStep() const { return canvasNotTurnedOffOnComplete; }

    Event<> OnLoaded;   ///< There is something to see.
    Event<> OnFlipAll;  ///< The player has asked for it.
    Event<> OnDone;     ///< Every card has been seen.
    Event<> OnClose;    ///< The player has then tapped to go on.

    /// A double tap hurries the dealing, or turns the next few cards.
    bool checkDoubleClick = false;

private:
    void WhenCreated() override;
    void EachFrame() override;

    void ResetUI();
    Routine Load();
    Step CheckLastStep() const;

    void SetStep(Step step);
    void SetItemContainerActive(Step step, bool isActive) const;
    void HandleOpenAccessory();
    void Deal(ChestCells::Cells dealt, int cardsPerDoubleTap, Step current, Step next);
    Routine ProcessRewardItems(ChestCells::Cells dealt, Step current, Step next);
    Routine FlipCards(List<Weak<CardFlipAnimation>> cards);
    void OnCardOpenDone();
    void OpenChestDone();
    void DetectDoubleClick();
    void OpenCards();

    Weak<ChestCells> cells;
    Weak<ChestVideo> video;
    Weak<Button> tabToClaimButton;
    Weak<Button> tabToContinuteButton;
    Weak<Button> flipCardsButton;
    Weak<Toggle> skipToggle;
    Weak<CanvasGroup> chestCanvasGroup;
    Weak<CanvasGroup> itemRewardsAccessoryContainer;
    Weak<CanvasGroup> itemRewardsCarContainer;
    Weak<CanvasGroup> itemRewardsBlueprinContainer;
    Weak<CanvasGroup> itemRewardsOtherContainer;
    Weak<SceneObject> blockImage;  ///< Takes the taps while cards are dealt.
    Weak<AudioSource> musicBed;
    Weak<AudioSource> audioSource;
    Weak<AudioClip> showCardClip;
    Weak<AudioClip> flipCardClip;
    float timeSpawnCard = 0.2f;
    int freeCardsPerDoubleTap = 1;
    bool waitsForEachFlip = false;       ///< Whether cards that are turned together turn one after the other.
    bool shrinksFewAccessories = false;  ///< Fewer accessories than one draw may give get small cells, as more do.

    Shared<ChestItem> chestItem;
    ChestRewardData chestRewardData;
    bool isFreeChest = false;
    Step chestOpenProcessStep = Step::None;  ///< What the continue button runs.
    Step currentOpenStep = Step::None;
    Step canvasNotTurnedOffOnComplete = Step::None;
    List<Weak<CardFlipAnimation>> animFlipCards;  ///< Of this step, as they were dealt.
    int totalCardsToOpen = 0;                     ///< By one double tap.
    int currentCardIndex = 0;
    bool isRunning = false;
    bool fastOpen = false;
    float lastClickTime = -1;
};

}  // namespace ui
