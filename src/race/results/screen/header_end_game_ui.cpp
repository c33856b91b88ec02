#include "race/results/screen/header_end_game_ui.h"

#include "common/components/hierarchy.h"
#include "data/rules/race/race_rewards.h"
#include "engine/core/describe.h"

namespace race {

DESCRIBE(HeaderEndGameUi, FIELD(_effectImg), FIELD(_flareImg), FIELD(_cupsImgs), FIELD(_rankImg),
         FIELD(_backGroundHeaderTextImg), FIELD(_lightBeamImgs), FIELD(_rankText), FIELD(_rankNumberSprites),
         FIELD(_backGroundHeaderTextSprites), FIELD(_cupSprites), FIELD(_vfxConfettiObj), FIELD(_vfxSparkle),
         FIELD(_flareAnimation).Optional(), FIELD(_lightBeamAnimations));

void HeaderEndGameUi::Set(int raceStanding, bool isWon) {
    if (raceStanding < 1) Log::Error("Rank number: {}!", raceStanding);
    const int index = std::max(raceStanding - 1, 0);
    const int honours = Rules::PlaceThatCounts(raceStanding, isWon) - 1;

    SetRank(index, honours);
    SetCup(honours);
    _backGroundHeaderTextImg->SetSprite(
        _backGroundHeaderTextSprites[std::min(honours, _backGroundHeaderTextSprites.Count() - 1)]);
    SetCelebration(honours == 0);
}

void HeaderEndGameUi::SetRank(int index, int honours) {
    const bool hasPicture = honours == index && _rankNumberSprites.HasIndex(honours);
    Helper::SetActive(_rankImg, hasPicture);
    Helper::SetActive(_rankText, !hasPicture);
    if (hasPicture) _rankImg->SetSprite(_rankNumberSprites[honours]);
    _rankText->SetText(std::to_string(index + 1));
}

void HeaderEndGameUi::SetCup(int index) {
    for (const auto& cup : _cupsImgs) {
        Helper::SetActive(cup, _cupSprites.HasIndex(index));
        if (_cupSprites.HasIndex(index)) cup->SetSprite(_cupSprites[index]);
    }
}

void HeaderEndGameUi::SetCelebration(bool isWinner) {
    _effectImg->SetEnabled(isWinner);
    _flareImg->SetEnabled(isWinner);
    _vfxSparkle->SetActive(isWinner);
    for (const auto& confetti : _vfxConfettiObj) confetti->SetActive(isWinner);
    for (const auto& beam : _lightBeamImgs) Helper::SetActive(beam, isWinner);
    if (!isWinner) return;

    if (_flareAnimation) _flareAnimation->Play();
    for (const auto& animation : _lightBeamAnimations) animation->Play();
}

}  // namespace race
