#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

/// Lets a bot that fills a player's place in an online race emote now and then. Only the device that drives the bot
/// rolls; the others hear of it.
class EmoteUsingRandomlyForBot : public Component {
public:
    DESCRIBED(EmoteUsingRandomlyForBot);

    bool AllowToUseEmote() const;
    /// Sends any emote, without a roll.
    void OnEndRace();

private:
    bool IsDrivenHere() const;
    void WhenStarted() override;
    void EachFrame() override;
    void OnCarUseSkillSuceed(Weak<BaseCarController> car);
    void OnCarBeingEffectedbySkill() { MaybeSend(EmoteUsingChanceWhenAffectedBySkill, EmotesWhenHitBySkill); }
    void OnCarRankChanged(bool wasOvertaken);
    /// Nothing for an empty list.
    void MaybeSend(int chance, const std::vector<int>& emotes);

    Weak<BaseCarController> TargetCar;
    // In percent.
    int EmoteUsingChanceWhenPassOtherCar = 25;        ///< Counts when the bot is overtaken...
    int EmoteUsingChanceWhenBeingPassedThorugh = 25;  ///< ...and this when it overtakes.
    int EmoteUsingChanceWhenUseSkillSucced = 25;
    int EmoteUsingChanceWhenAffectedBySkill = 25;
    int PathPercentStartUseEmote = 5;
    std::vector<int> EmotesWhenUseSkill;
    std::vector<int> EmotesWhenHitBySkill;
    std::vector<int> EmotesWhenPassThrough;
    float EmoteCoolDownDuration = 5;  ///< Only in a custom room.

    bool Ready = false;
    float emoteCoolDownTimer = 0;
};

}  // namespace race
