#include "race/hud/screen/hud_anim_controller.h"

#include <utility>

#include "common/events/static_event_broker.h"
#include "data/config/game_flags.h"
#include "data/records/player/player_data.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "net/store/player.h"
#include "race/basics/listening.h"
#include "race/session/session_slots.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(BaseHUDAnimController, FIELD(_hudCanvasGroup), FIELD(miniGameUis), FIELD(hudUis), FIELD(currentLayout));
DESCRIBE(HUDAnimController, FIELD(_nitroCanvasGroup), FIELD(_pauseButton).Optional(), FIELD(_pingIcon).Optional(),
         FIELD(_itemBtnRect), FIELD(_skillBtnRect), FIELD(_nitroBtnRect), METHOD(NitroFadeIn));

namespace {

/// What cannot be seen takes no touches. Slow motion does not hold it up.
void FadeHudGroup(Weak<CanvasGroup> group, bool isIn, float seconds) {
    group->SetBlocksTouches(isIn);
    Tweens::Fade(group, isIn ? 1 : 0, seconds).Unscaled();
}

}  // namespace

void BaseHUDAnimController::TransitionMiniGame(float transitionTime) {
    for (auto& element : miniGameUis) element.StartTransition(transitionTime);
}

void BaseHUDAnimController::TransitionHUD(float transitionTime) {
    for (auto& element : hudUis) element.StartTransition(transitionTime);
}

void BaseHUDAnimController::HUDFadeIn(float duration) {
    _hudCanvasGroup->SetAlpha(0);
    FadeHudGroup(_hudCanvasGroup, true, duration);
}

void BaseHUDAnimController::PutHUDAway() {
    for (auto* const elements : {&miniGameUis, &hudUis}) {
        for (auto& element : *elements) element.Setup(currentLayout->Value());
    }
    TransitionHUD(0);
}

void HUDAnimController::ShowHub(float duration) {
    HUDFadeIn(duration);
    ReturnHUDDefault(duration);
}

void HUDAnimController::ReturnHUDDefault(float transitionTime) {
    _returnHUDTime = transitionTime;
    for (auto& element : hudUis) {
        const auto rect = element.RectTrans;
        const bool waits =
            rect == _nitroBtnRect || (_isDontShowUiWithShowHub && (rect == _itemBtnRect || rect == _skillBtnRect));
        if (!waits) element.ReturnDefaultPos(transitionTime);
    }
}

void HUDAnimController::HUDFadeOut(float duration) {
    FadeHudGroup(_hudCanvasGroup, false, duration);
    FadeHudGroup(_nitroCanvasGroup, false, duration);
    for (const auto& object : {_pauseButton, _pingIcon}) {
        if (object) object->SetActive(false);
    }
}

void HUDAnimController::NitroFadeIn(float duration) {
    FadeHudGroup(_nitroCanvasGroup, true, duration);
}

void HUDAnimController::ShowItemButton() {
    BringIn(_itemBtnRect, _returnHUDTime);
    BringIn(_skillBtnRect, _returnHUDTime);
}

void HUDAnimController::ReSetupUI(int layout) {
    for (auto& element : miniGameUis) element.Setup(layout);
    for (auto& element : hudUis) {
        if (element.CanReverseLayout()) element.Setup(layout);
    }
}

void HUDAnimController::WhenCreated() {
    _hudCanvasGroup->SetAlpha(0);
    _hudCanvasGroup->SetBlocksTouches(false);
    if (GameStatic::Network() == GameMode::PvP) _nitroCanvasGroup->SetAlpha(0);
}

void HUDAnimController::WhenStarted() {
    _isDontShowUiWithShowHub = SessionSlots::Current().IsTutorial();
    Player::CurrentCar()->OnFinish.AddListener(Bind(this, [this] { HUDFadeOut(0.5f); }));
    PutHUDAway();
    CheckNitroInTut();
}

void HUDAnimController::Listen(bool isListening) {
    const Listening listen(this, isListening);
    listen(Broker().OnShowHub, &HUDAnimController::ShowHub);
    listen(Broker().OnShowItemButton, &HUDAnimController::ShowItemButton);
    listen(Broker().OnShowNitroButton, &HUDAnimController::ShowNitroButton);
    listen(Broker().OnResetLayoutUI, &HUDAnimController::ReSetupUI);
}

void HUDAnimController::CheckNitroInTut() {
    const auto player = DataManagerStatic::PlayerData();
    const bool isTesters = std::exchange(ConfigData::Flags().LoadTutorial, false);
    if (!player || (player->HasCompletedTutorialOne && !isTesters)) BringIn(_nitroBtnRect, 0);
}

void HUDAnimController::BringIn(Weak<RectTransform> rect, float seconds) {
    const auto element = std::ranges::find(hudUis, rect, &TransitionUIElement::RectTrans);
    if (element != hudUis.end()) element->ReturnDefaultPos(seconds);
}

}  // namespace race
