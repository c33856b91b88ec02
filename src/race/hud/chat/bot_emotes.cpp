#include "race/hud/chat/bot_emotes.h"

#include <string>

#include "data/config/profile_queries.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/random.h"
#include "engine/text/strings.h"
#include "race/bots/brain/utility_car_ai.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(EmoteUsingRandomlyForBot, FIELD(TargetCar), FIELD(EmoteUsingChanceWhenPassOtherCar),
         FIELD(EmoteUsingChanceWhenBeingPassedThorugh), FIELD(EmoteUsingChanceWhenUseSkillSucced),
         FIELD(EmoteUsingChanceWhenAffectedBySkill), FIELD(PathPercentStartUseEmote), FIELD(EmotesWhenUseSkill),
         FIELD(EmotesWhenHitBySkill), FIELD(EmotesWhenPassThrough), FIELD(EmoteCoolDownDuration), METHOD(OnEndRace));

bool EmoteUsingRandomlyForBot::AllowToUseEmote() const {
    if (!Ready || GameStatic::Network() != GameMode::PvP || !TargetCar->IsPvPBot || !IsDrivenHere()) return false;
    if (GameStatic::Race().IsNotPvPCustom) return true;
    return emoteCoolDownTimer <= 0 && Strings::ToUpper(TargetCar->Name()).find("BOT") == std::string::npos;
}

bool EmoteUsingRandomlyForBot::IsDrivenHere() const {
    const auto brain = TargetCar->FindAttachment<UtilityCarAI>();
    return brain && brain->IsEnabled();
}

void EmoteUsingRandomlyForBot::OnEndRace() {
    if (AllowToUseEmote()) TargetCar->SendEmote.Raise(Random::Range(1, ConfigData::GetAllEmotes().Count()));
}

void EmoteUsingRandomlyForBot::WhenStarted() {
    auto& car = *TargetCar;
    for (auto* event :
         {&car.OnOilInteractCar, &car.OnRocketInteractCar, &car.OnBzkInteractCar, &car.OnSpikeInteractCar,
          &car.OnElectricStormInteractCar, &car.OnStealNitroInteractCar, &car.OnShockWaveInteractCar,
          &car.OnMagnetoInteractCar, &car.OnMagnetInteractCar, &car.OnRadarInteractCar, &car.OnHitByARocket}) {
        *event += Bind(this, &EmoteUsingRandomlyForBot::OnCarUseSkillSuceed);
    }
    car.OnInteractedByOtherCarItem += Bind(this, &EmoteUsingRandomlyForBot::OnCarBeingEffectedbySkill);
    car.OnRankChange += Bind(this, &EmoteUsingRandomlyForBot::OnCarRankChanged);
    car.OnFinish.AddListener(Bind(this, &EmoteUsingRandomlyForBot::OnEndRace));
}

void EmoteUsingRandomlyForBot::EachFrame() {
    if (!TargetCar->IsPvPBot) return;

    if (emoteCoolDownTimer > 0) emoteCoolDownTimer -= Time::Delta();
    if (!Ready && TargetCar->ActionTracker)
        Ready = TargetCar->ActionTracker->PlayerPathCompletedPercents() >= PathPercentStartUseEmote;
}

void EmoteUsingRandomlyForBot::OnCarUseSkillSuceed(Weak<BaseCarController> car) {
    if (car == TargetCar) MaybeSend(EmoteUsingChanceWhenUseSkillSucced, EmotesWhenUseSkill);
}

void EmoteUsingRandomlyForBot::OnCarRankChanged(bool wasOvertaken) {
    wasOvertaken ? MaybeSend(EmoteUsingChanceWhenPassOtherCar, EmotesWhenHitBySkill)
                 : MaybeSend(EmoteUsingChanceWhenBeingPassedThorugh, EmotesWhenPassThrough);
}

void EmoteUsingRandomlyForBot::MaybeSend(int chance, const std::vector<int>& emotes) {
    if (emotes.empty() || !AllowToUseEmote() || Random::Range(0, 100) > chance) return;

    TargetCar->SendEmote.Raise(emotes[Random::Range(0, static_cast<int>(emotes.size()))]);
    emoteCoolDownTimer = EmoteCoolDownDuration;
}

}  // namespace race
