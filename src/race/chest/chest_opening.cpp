/*
 * Runs the opening of a chest from its video to the last card. `Begin` resets the screen and loads
 * the video and the cells, and the video is given `TapToClaimClick` to start the dealing.
 * `SetStep` then moves through accessories, cars and blueprints, or a single step with all cards
 * for a free chest, passing over empty groups. In each step the cards are dealt, flipped by button
 * or double tap, and reported through `OnCardOpenDone`, which offers the next step or finishes.
 */
#include "race/chest/chest_opening.h"

#include <utility>

#include "common/components/hierarchy.h"
#include "common/events/static_event_broker.h"
#include "data/config/chest_queries.h"
#include "data/records/chests/gacha_config.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/platform/input.h"
#include "engine/tasks/wait.h"
#include "services/analytics/chest_tracking.h"
#include "services/cache/game_cache.h"
#include "services/events/tutorial_end_events.h"
#include "services/user/user_data.h"
#include "ui/layers/layer_base.h"

namespace race {
namespace {

constexpr float ClipShareBeforeClaim = 0.95f;
constexpr float SecondsBetweenFlips = 0.1f;
constexpr float DoubleClickThreshold = 0.25f;

/// The number by which analytics know a chest's family.
int ChestKindCode(const String& chestId) {
    // The first match decides, so a free shop chest gives 1 even if a later test would also hold.
    if (ConfigData::IsFreeChestInShop(chestId)) return 1;
    if (ConfigData::IsCarChest(chestId)) return 2;
    return ConfigData::IsAccessoryChest(chestId) ? 3 : 4;
}

int AccessoriesInOneDraw(const ChestItem& chest) {
    // The gacha configuration takes precedence over the first default reward. With neither, the
    // draw counts as 0.
    if (chest.GachaConfig) return chest.GachaConfig->NumberAccessoryUnlock;
    return chest.DefaultRewardItems.IsEmpty() ? 0 : chest.DefaultRewardItems.First()->AccessoryDatas.Count();
}

}  // namespace

DESCRIBE(ChestOpening, FIELD(cells), FIELD(video), FIELD(tabToClaimButton), FIELD(tabToContinuteButton),
         FIELD(flipCardsButton), FIELD(skipToggle), FIELD(chestCanvasGroup), FIELD(itemRewardsAccessoryContainer),
         FIELD(itemRewardsCarContainer), FIELD(itemRewardsBlueprinContainer), FIELD(itemRewardsOtherContainer),
         FIELD(blockImage), FIELD(audioSource), FIELD(showCardClip), FIELD(flipCardClip), FIELD(timeSpawnCard),
         FIELD(freeCardsPerDoubleTap), FIELD(waitsForEachFlip), FIELD(shrinksFewAccessories), METHOD(SkipOpenVideo),
         METHOD(TapToClaimClick), METHOD(FlipCardsClick), METHOD(TapToContinuteClick));

void ChestOpening::Begin(Shared<ChestItem> chestItem, ChestRewardData rewards, std::string_view chestInstanceID) {
    _chestItem = std::move(chestItem);
    _rewards = std::move(rewards);
    _isFreeChest = ConfigData::IsFreeChest(_chestItem->ChestId);
    GameCache::Current().DeactiveOnAndroidBack = true;
    EventManager::OnCardOpenDone.Set(Bind(this, &ChestOpening::OnCardOpenDone));
    // Has to come before `Load` is started, since it stops this object's routines.
    ResetUI();

    // Closing only raises `OnClose`, so the user's own value returns when `RestoreMusic` is
    // called.
    Broker().OnChangeSound.Raise(0);
    FirebaseManager::LogTrackingOpenChestLayer(_chestItem, _rewards, ChestKindCode(_chestItem->ChestId),
                                               chestInstanceID);
    StartRoutine(Load());
}

void ChestOpening::RestoreMusic() {
    Broker().OnChangeSound.Raise(UserData::SettingData()->Sound);
}

void ChestOpening::ResetUI() {
    StopRoutines();
    _animFlipCards = {};
    _isDealing = false;
    _currentOpenStep = Step::None;
    for (const auto& button : {tabToClaimButton, tabToContinuteButton, flipCardsButton})
        Helper::SetActive(button, false);
    // Set without notifying, so that the reset is not taken for a tap by the player.
    skipToggle->SetIsOnWithoutNotify(false);
    SetSkipOffered(true);
    Helper::SetActive(chestCanvasGroup, true);
    SetGroupShown(chestCanvasGroup, true);
    blockImage->SetActive(false);
    HideContainers();
}

Routine ChestOpening::Load() {
    const auto creation = _isFreeChest ? cells->InitFreeChestData(_rewards) : cells->InitData(_rewards);
    const auto clip = co_await video->LoadClip(_chestItem, GetHighestQuality(_rewards));
    // The cells are requested before the clip and awaited after it, so the video starts only when
    // both are ready and cards exist by the time it calls back.
    co_await creation;
    video->Play(clip, ClipShareBeforeClaim, Bind(this, [this] { OnLoaded.Raise(); }),
                Bind(this, &ChestOpening::TapToClaimClick));
}

void ChestOpening::SetSkipOffered(bool isOffered) const {
    Helper::SetActive(skipToggle, isOffered);
}

void ChestOpening::SkipOpenVideo(bool isActive) {
    if (isActive) video->SkipVideo();
}

void ChestOpening::SetChestAreaTouchable(bool isTouchable) const {
    chestCanvasGroup->SetInteractable(isTouchable);
    chestCanvasGroup->SetBlocksTouches(isTouchable);
}

void ChestOpening::HideContainers() const {
    for (const Step step : {Step::Accessory, Step::Car, Step::Blueprint, Step::OpenAll})
        SetItemContainerActive(step, false);
}

void ChestOpening::SetItemContainerActive(Step step, bool isActive) const {
    // A step without a container, such as `None` or `OpenDone`, changes nothing, so `SetStep` can
    // pass any step here.
    if (step == Step::Accessory) SetGroupShown(itemRewardsAccessoryContainer, isActive);
    if (step == Step::Car) SetGroupShown(itemRewardsCarContainer, isActive);
    if (step == Step::Blueprint) SetGroupShown(itemRewardsBlueprinContainer, isActive);
    if (step == Step::OpenAll) SetGroupShown(itemRewardsOtherContainer, isActive);
}

ChestOpenProcessStep ChestOpening::CheckLastStep() const {
    if (_isFreeChest) return Step::OpenAll;
    // Tested in reverse order of play, so the first group found with content is the last one
    // dealt. Accessories and a car without blueprints give `Car`.
    if (!_rewards.BlueprintDatas.IsEmpty()) return Step::Blueprint;
    if (!_rewards.CarDatas.IsEmpty()) return Step::Car;
    return _rewards.AccessoryDatas.IsEmpty() ? Step::None : Step::Accessory;
}

void ChestOpening::TapToClaimClick() {
    // A starting value for the container left on show at the end. Each group that is dealt
    // replaces it with its own.
    _canvasNotTurnedOffOnComplete = _isFreeChest ? Step::OpenAll : Step::Accessory;
    SetStep(_canvasNotTurnedOffOnComplete);
}

void ChestOpening::TapToContinuteClick() {
    SetStep(_nextStep);
}

void ChestOpening::SetStep(Step step) {
    // Returns before the containers are touched, so the final cards stay in view while the owner
    // closes the screen.
    if (step == Step::Close) return OnClose.Raise();

    _fastOpen = false;
    // The flip check must count only the cards of the new step.
    _animFlipCards = {};
    Helper::SetActive(tabToContinuteButton, false);
    // Hidden before the new one is shown, so a step that follows itself stays visible.
    SetItemContainerActive(_currentOpenStep, false);
    SetItemContainerActive(step, true);

    switch (step) {
        case Step::Accessory: return HandleOpenAccessory();
        case Step::Car: return Deal(cells->Cars(), 1, step, Step::Blueprint);
        case Step::Blueprint: return Deal(cells->Blueprints(), 1, step, Step::OpenDone);
        case Step::OpenAll:
            cells->FitFreeGrid();
            return Deal(cells->All(), freeCardsPerDoubleTap, step, Step::OpenDone);
        case Step::OpenDone: return OpenChestDone();
        case Step::Close:
        case Step::None: return;
    }
}

void ChestOpening::HandleOpenAccessory() {
    const int inOneDraw = AccessoriesInOneDraw(*_chestItem);
    const auto count = std::ssize(cells->Accessories());
    // With 10 in a draw, 11 cards are small and 10 are not; 9 are small only if
    // `shrinksFewAccessories` is set.
    cells->SetAccessoriesSmall(count > inOneDraw || (shrinksFewAccessories && count < inOneDraw));
    Deal(cells->Accessories(), inOneDraw, Step::Accessory, Step::Car);
}

void ChestOpening::Deal(ChestCells::Cells dealt, int cardsPerDoubleTap, Step current, Step next) {
    _currentOpenStep = current;
    // An empty group leads straight to the next without a tap. The current step is already stored,
    // so `SetStep` hides the empty container.
    if (dealt.empty()) return SetStep(next);

    // This is how many cards one double tap flips, not the size of the group.
    _totalCardsToOpen = cardsPerDoubleTap;
    _currentCardIndex = 0;
    StartRoutine(ProcessRewardItems(std::move(dealt), current, next));
}

Routine ChestOpening::ProcessRewardItems(ChestCells::Cells dealt, Step current, Step next) {
    // The block stays up while cards are dealt, and the flip button appears only afterwards.
    blockImage->SetActive(true);
    _isDealing = true;
    for (const auto& cell : dealt) {
        if (const auto card = cell->Find<CardFlipAnimation>()) {
            card->AudioSource = audioSource;
            card->ShowCardClip = showCardClip;
            card->FlipCardClip = flipCardClip;
            card->PlayShowCardSound();
            _animFlipCards.Add(card);
        }
        // A cell without a flip animation is still shown, but is not counted among the cards to
        // flip.
        cell->Activate();
        // A double tap during the deal sets `_fastOpen`. The wait under way runs out, and the
        // remaining cells then appear at once.
        if (!_fastOpen) co_await WaitSeconds(timeSpawnCard);
    }
    _isDealing = false;
    blockImage->SetActive(false);

    Helper::SetActive(flipCardsButton, true);
    _nextStep = next;
    _canvasNotTurnedOffOnComplete = current;
}

void ChestOpening::FlipCardsClick() {
    Helper::SetActive(flipCardsButton, false);
    OnFlipAll.Raise();
    // The routine has its own list, so it can go on after `SetStep` has emptied the member.
    StartRoutine(FlipCards(_animFlipCards));
}

Routine ChestOpening::FlipCards(List<Weak<CardFlipAnimation>> cards) {
    for (const auto& card : cards) {
        // The wait precedes the first card too. Without waiting for each flip, ten cards start
        // from 0.1 s to 1 s after the click.
        co_await WaitSeconds(SecondsBetweenFlips);
        const auto flip = card->StartCardFlip();
        if (waitsForEachFlip) co_await flip;
    }
}

bool ChestOpening::AreAllCardsFlipped() const {
    // `All` holds for an empty list, so emptiness is tested separately; otherwise a step with no
    // cards yet would count as finished.
    return !_animFlipCards.IsEmpty() && _animFlipCards.All([](const Weak<CardFlipAnimation>& card) {
        return card->CurrentStep == CardFlipAnimation::CardFlipStep::ShowPopup;
    });
}

void ChestOpening::OnCardOpenDone() {
    // Cards report one by one, and only the report that completes the group goes further.
    if (!AreAllCardsFlipped()) return;

    Helper::SetActive(flipCardsButton, false);
    Helper::SetActive(tabToContinuteButton, true);
    // After the last group the screen finishes without a tap. `SetStep` hides the continue button,
    // and `OpenChestDone` shows it again, now to close.
    if (_currentOpenStep == CheckLastStep()) SetStep(Step::OpenDone);
}

void ChestOpening::OpenChestDone() {
    SetSkipOffered(false);
    // `SetStep` has just hidden this container. Showing it again keeps the last cards on screen.
    SetItemContainerActive(_canvasNotTurnedOffOnComplete, true);
    Helper::SetActive(tabToContinuteButton, true);
    _nextStep = Step::Close;
    OnDone.Raise();
}

void ChestOpening::EachFrame() {
    if (!checkDoubleClick || !Input::PointerWentDown()) return;

    const auto selected = PointerRouter::Selected();
    // Such a tap is dropped before its time is stored, so it cannot be half of a double tap.
    if (selected && selected->Tag() == "ElementNotInteractable") return;
    // The time is stored for every other tap, so each is compared with the one before. Taps at 0,
    // 0.2 and 0.4 s make two double taps.
    if (Time::Now() - std::exchange(_lastClickTime, Time::Now()) >= DoubleClickThreshold) return;

    if (_isDealing) {
        _fastOpen = true;
    } else {
        OpenCards();
    }
}

void ChestOpening::OpenCards() {
    // The index carries over between double taps. With five cards and three a tap, the first flips
    // 0 to 2 and the second 3 and 4, where the range check ends the loop.
    for (int left = _totalCardsToOpen; left > 0 && _animFlipCards.HasIndex(_currentCardIndex); --left)
        _animFlipCards[_currentCardIndex++]->StartCardFlip();
}

}  // namespace race
