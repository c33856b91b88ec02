#include "race/results/screen/chest_progress.h"

#include "common/components/hierarchy.h"
#include "common/events/static_event_broker.h"
#include "common/loading/loading_helper.h"
#include "common/text/ui_text_content.h"
#include "common/time/delays.h"
#include "data/config/campaign_queries.h"
#include "data/config/chest_queries.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(ChestProgressAnimaion, FIELD(_chestRect), FIELD(_haloRect), FIELD(_canvasGroup), FIELD(_maskIcon),
         FIELD(_progressText), FIELD(_fadeInDuration), FIELD(_chestScaleDuration), FIELD(_fillDuration),
         FIELD(_chestBounceDuration), FIELD(_haloScaleDuration), FIELD(_haloRotateDuration), FIELD(_starVfx),
         FIELD(_confettiVfx));
DESCRIBE(ChestProgress, FIELD(_chestIconImg), FIELD(_chestMaskImg), FIELD(_progressText), FIELD(_notifyText),
         FIELD(_chestNameText), FIELD(_claimButton), FIELD(_notifyObject), FIELD(_animation));

namespace {

constexpr int FullChestPercent = 100;

void LeaveFromChestPanel() {
    Broker().OnReturnMainMenu.Raise(Player::CurrentCar()->FinishedRace());
}

}  // namespace

void ChestProgressAnimaion::Prepare() {
    _canvasGroup->SetAlpha(0);
    _chestRect->SetLocalScale(Vectors::Zero);
    ShowPercent(0);
}

Tween ChestProgressAnimaion::StartAnim() {
    return Tweens::Sequence(this)
        .Append(Tweens::Fade(_canvasGroup, 1, _fadeInDuration).With(Ease::Linear))
        .Append(Tweens::Scale(_chestRect, 1, _chestScaleDuration).With(Ease::OutBack))
        .Append(Tweens::Count(0, _ratio, _fillDuration, Bind(this, &ChestProgressAnimaion::ShowPercent))
                    .With(Ease::OutSine))
        .OnComplete(_ratio == FullChestPercent ? Action<>(Bind(this, &ChestProgressAnimaion::Celebrate)) : OnComplete);
}

void ChestProgressAnimaion::ShowPercent(int percent) {
    _maskIcon->SetFillAmount(1 - static_cast<float>(percent) / FullChestPercent);
    _progressText->SetText(Format("{0:D2}%", percent));
}

void ChestProgressAnimaion::Celebrate() {
    constexpr float TiltDegrees = 30;
    _starVfx->SetActive(true);
    _chestRect->SetLocalEulerAngles({0, 0, TiltDegrees});
    Tweens::RotateLocal(_chestRect, Vectors::Zero, _chestBounceDuration).With(Ease::OutBack);
    Tweens::Scale(_chestRect, 1, _chestBounceDuration).From(0).With(Ease::OutBack);

    Tweens::RotateLocal(_haloRect, Vector3(0, 0, 360), _haloRotateDuration, Turn::Full)
        .With(Ease::Linear)
        .Repeat(Tween::Forever);
    Tweens::Scale(_haloRect, 1, _haloScaleDuration).With(Ease::OutBack).OnComplete(Bind(this, [this] {
        _confettiVfx->SetActive(true);
        OnComplete();
    }));
}

ChestProgress::Progress ChestProgress::GetChestData(int mapIndex, int levelIndex) {
    List<Shared<RewardItem>> chests;  // Of every stage, absent where it has none.
    for (const auto& map : ConfigData::GetAllCampaignConfig())
        chests.AddRange(map->RaceConfig->RaceLevels.Select(&RaceLevel::ChestReward));

    const int current = ConfigData::GetMatchNumber(mapIndex, levelIndex) - 1;
    int next = current;
    while (chests.HasIndex(next) && !chests[next]) ++next;
    if (!chests.HasIndex(next)) return {};

    const auto chest = ConfigData::GetChestItemById(std::to_string(chests[next]->ItemId));
    if (next == current) return {chest, FullChestPercent, 0};

    int previous = current - 1;  // Ends before the first stage when that many wins lead to the first chest.
    while (previous >= 0 && !chests[previous]) --previous;
    const float share = static_cast<float>(current - previous) / static_cast<float>(next - previous);
    return {chest, Math::RoundToInt(share * FullChestPercent), next - current};
}

bool ChestProgress::Init() {
    const auto [chest, ratio, remaining] = GetChestData(GameStatic::Stage().Map, GameStatic::Stage().Level);
    haveChest = remaining == 0;
    if (!chest || (haveChest && !Broker().HasChest())) return false;

    for (const auto& image : {_chestIconImg, _chestMaskImg})
        LoadingHelper::LoadSpriteAsync(image, "Sprite/Chest/" + chest->Sprite.Str());
    Log::Info("Chest Name key: {}", chest->Name.Str());
    _chestNameText->SetText(UITextContent::GetI2(chest->Name));
    _notifyText->SetText(
        haveChest ? UITextContent::GetI2("ui_ingame_result_reward_tip_full")
                  : UITextContent::StringFormat(UITextContent::GetI2("ui_ingame_result_reward_tip"), remaining));

    _animation->SetData(ratio);
    _animation->Prepare();
    _animation->OnComplete = Bind(this, &ChestProgress::AnimationCompleteHander);
    return true;
}

Tween ChestProgress::Show() {
    GetObject()->SetActive(true);
    return _animation->StartAnim();
}

void ChestProgress::AnimationCompleteHander() {
    constexpr float SecondsBeforeLeaving = 1;
    if (!haveChest) {
        Helper::Delay(this, SecondsBeforeLeaving, LeaveFromChestPanel);
        return;
    }
    Helper::SetActive(_claimButton, true);
    Helper::SetActive(_chestNameText, true);
    Helper::SetActive(_notifyObject, false);
    Helper::SetActive(_progressText, false);
}

void ChestProgress::ClickClaim() {
    GetObject()->SetActive(false);
    Broker().OpenChestInGame(LeaveFromChestPanel);
}

}  // namespace race
