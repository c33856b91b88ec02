#include "ui/chests/chest_opening.h"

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
#include "services/cache/back_key.h"
#include "services/user/user_data.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/layer_base.h"

namespace ui {
namespace {

constexpr float ClipShareBeforeClaim = 0.95f;
constexpr float SecondsBetweenFlips = 0.1f;
constexpr float DoubleClickThreshold = 0.25f;

/// The number by which analytics know a chest's family.
int ChestKindCode(const String& chestId) {
    if (ConfigData::IsFreeChestInShop(chestId)) return 1;
    if (ConfigData::IsCarChest(chestId)) return 2;
    return ConfigData::IsAccessoryChest(chestId) ? 3 : 4;
}

int AccessoriesInOneDraw(const ChestItem& chest) {
    if (chest.GachaConfig) return chest.GachaConfig->NumberAccessoryUnlock;
    return chest.DefaultRewardItems.IsEmpty() ? 0 : chest.DefaultRewardItems.First()->AccessoryDatas.Count();
}

}  // namespace

DESCRIBE(ChestOpening, FIELD(cells), FIELD(video), FIELD(tabToClaimButton), FIELD(tabToContinuteButton),
         FIELD(flipCardsButton), FIELD(skipToggle), FIELD(chestCanvasGroup), FIELD(itemRewardsAccessoryContainer),
         FIELD(itemRewardsCarContainer), FIELD(itemRewardsBlueprinContainer), FIELD(itemRewardsOtherContainer),
         FIELD(blockImage), FIELD(musicBed), FIELD(audioSource), FIELD(showCardClip), FIELD(flipCardClip),
         FIELD(timeSpawnCard), FIELD(freeCardsPerDoubleTap), FIELD(waitsForEachFlip), FIELD(shrinksFewAccessories),
         METHOD(SkipOpenVideo), METHOD(TapToClaimClick), METHOD(FlipCardsClick), METHOD(TapToContinuteClick));

void ChestOpening::WhenCreated() {
    // The popup of a won car brings the music back, which would play beside the bed.
    Broker().OnChangeSound += Bind(this, [this](float volume) {
        if (volume > 0 && musicBed->IsPlaying()) Broker().OnChangeSound.Raise(0);
    });
}

void ChestOpening::Begin(Shared<ChestItem> chest, ChestRewardData rewards, std::string_view chestInstanceID) {
    chestItem = std::move(chest);
    chestRewardData = std::move(rewards);
    isFreeChest = ConfigData::IsFreeChest(chestItem->ChestId);
    BackKey::Hold(this);
    EventManager::OnCardOpenDone.Set(Bind(this, &ChestOpening::OnCardOpenDone));
    ResetUI();

    Broker().OnChangeSound.Raise(0);
    musicBed->SetVolume(UserData::SettingData()->Sound);
    musicBed->Play();
    FirebaseManager::LogTrackingOpenChestLayer(chestItem, chestRewardData, ChestKindCode(chestItem->ChestId),
                                               chestInstanceID);
    StartRoutine(Load());
}

void ChestOpening::Leave() {
    BackKey::LetGo(this);
    musicBed->Stop();
    Broker().OnChangeSound.Raise(UserData::SettingData()->Sound);
}

void ChestOpening::ResetUI() {
    StopRoutines();
    animFlipCards = {};
    isRunning = false;
    currentOpenStep = Step::None;
    for (const auto& button : {tabToClaimButton, tabToContinuteButton, flipCardsButton})
        Helper::SetActive(button, false);
    skipToggle->SetIsOnWithoutNotify(false);
    SetSkipOffered(true);
    Helper::SetActive(chestCanvasGroup, true);
    TUtilitis::SetActive(chestCanvasGroup, true);
    blockImage->SetActive(false);
    HideContainers();
}

Routine ChestOpening::Load() {
    const auto creation = isFreeChest ? cells->InitFreeChestData(chestRewardData) : cells->InitData(chestRewardData);
    const auto clip = co_await video->LoadClip(chestItem, GetHighestQuality(chestRewardData));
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
    if (step == Step::Accessory) TUtilitis::SetActive(itemRewardsAccessoryContainer, isActive);
    if (step == Step::Car) TUtilitis::SetActive(itemRewardsCarContainer, isActive);
    if (step == Step::Blueprint) TUtilitis::SetActive(itemRewardsBlueprinContainer, isActive);
    if (step == Step::OpenAll) TUtilitis::SetActive(itemRewardsOtherContainer, isActive);
}

ChestOpenProcessStep ChestOpening::CheckLastStep() const {
    if (isFreeChest) return Step::OpenAll;
    if (!chestRewardData.BlueprintDatas.IsEmpty()) return Step::Blueprint;
    if (!chestRewardData.CarDatas.IsEmpty()) return Step::Car;
    return chestRewardData.AccessoryDatas.IsEmpty() ? Step::None : Step::Accessory;
}

void ChestOpening::TapToClaimClick() {
    canvasNotTurnedOffOnComplete = isFreeChest ? Step::OpenAll : Step::Accessory;
    SetStep(canvasNotTurnedOffOnComplete);
}

void ChestOpening::TapToContinuteClick() {
    SetStep(chestOpenProcessStep);
}

void ChestOpening::SetStep(Step step) {
    if (step == Step::Close) return OnClose.Raise();

    fastOpen = false;
    animFlipCards = {};
    Helper::SetActive(tabToContinuteButton, false);
    SetItemContainerActive(currentOpenStep, false);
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
    const int inOneDraw = AccessoriesInOneDraw(*chestItem);
    const auto count = std::ssize(cells->Accessories());
    cells->SetAccessoriesSmall(count > inOneDraw || (shrinksFewAccessories && count < inOneDraw));
    Deal(cells->Accessories(), inOneDraw, Step::Accessory, Step::Car);
}

void ChestOpening::Deal(ChestCells::Cells dealt, int cardsPerDoubleTap, Step current, Step next) {
    currentOpenStep = current;
    if (dealt.empty()) return SetStep(next);

    totalCardsToOpen = cardsPerDoubleTap;
    currentCardIndex = 0;
    StartRoutine(ProcessRewardItems(std::move(dealt), current, next));
}

Routine ChestOpening::ProcessRewardItems(ChestCells::Cells dealt, Step current, Step next) {
    blockImage->SetActive(true);
    isRunning = true;
    for (const auto& cell : dealt) {
        if (const auto card = cell->Find<CardFlipAnimation>()) {
            card->AudioSource = audioSource;
            card->ShowCardClip = showCardClip;
            card->FlipCardClip = flipCardClip;
            card->PlayShowCardSound();
            animFlipCards.Add(card);
        }
        cell->Activate();
        if (!fastOpen) co_await WaitSeconds(timeSpawnCard);
    }
    isRunning = false;
    blockImage->SetActive(false);

    Helper::SetActive(flipCardsButton, true);
    chestOpenProcessStep = next;
    canvasNotTurnedOffOnComplete = current;
}

void ChestOpening::FlipCardsClick() {
    Helper::SetActive(flipCardsButton, false);
    OnFlipAll.Raise();
    StartRoutine(FlipCards(animFlipCards));
}

Routine ChestOpening::FlipCards(List<Weak<CardFlipAnimation>> cards) {
    for (const auto& card : cards) {
        co_await WaitSeconds(SecondsBetweenFlips);
        const auto flip = card->StartCardFlip();
        if (waitsForEachFlip) co_await flip;
    }
}

bool ChestOpening::AreAllCardsFlipped() const {
    return !animFlipCards.IsEmpty() && animFlipCards.All([](const Weak<CardFlipAnimation>& card) {
        return card->CurrentStep == CardFlipAnimation::CardFlipStep::ShowPopup;
    });
}

void ChestOpening::OnCardOpenDone() {
    if (!AreAllCardsFlipped()) return;

    Helper::SetActive(flipCardsButton, false);
    Helper::SetActive(tabToContinuteButton, true);
    if (currentOpenStep == CheckLastStep()) SetStep(Step::OpenDone);
}

void ChestOpening::OpenChestDone() {
    SetSkipOffered(false);
    SetItemContainerActive(canvasNotTurnedOffOnComplete, true);
    Helper::SetActive(tabToContinuteButton, true);
    chestOpenProcessStep = Step::Close;
    OnDone.Raise();
}

void ChestOpening::EachFrame() {
    if (checkDoubleClick && Input::PointerWentDown()) DetectDoubleClick();
}

void ChestOpening::DetectDoubleClick() {
    const auto selected = PointerRouter::Selected();
    if (selected && selected->Tag() == "ElementNotInteractable") return;
    if (Time::Now() - std::exchange(lastClickTime, Time::Now()) >= DoubleClickThreshold) return;

    if (isRunning) {
        fastOpen = true;
    } else {
        OpenCards();
    }
}

void ChestOpening::OpenCards() {
    for (int left = totalCardsToOpen; left > 0 && animFlipCards.HasIndex(currentCardIndex); --left)
        animFlipCards[currentCardIndex++]->StartCardFlip();
}

}  // namespace ui
