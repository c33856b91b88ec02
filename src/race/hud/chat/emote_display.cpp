#include "race/hud/chat/emote_display.h"

#include <algorithm>
#include <utility>

#include "common/loading/loading_helper.h"
#include "common/time/delays.h"
#include "data/config/profile_queries.h"
#include "data/records/matchmaking/participant.h"
#include "data/records/social/emote.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/render/camera.h"
#include "engine/scene/instantiate.h"
#include "engine/tasks/wait.h"
#include "net/store/social/friends.h"
#include "race/blackboard/game_world.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(EmoteMessageInGameUI, FIELD(EmoteContainer), FIELD(EmoteDisplayCanvas), FIELD(emoteScale));
DESCRIBE(InGameQuickChatDisplay, FIELD(EmoteQuickChatPrefab), FIELD(BubbleHeightOwnCar),
         FIELD(BubbleHeightOpponentCar));

namespace {

constexpr int EmoteHearingRange = 150;
constexpr float EmoteLingerSeconds = 0.1f;

struct UnusedEmotePrefabs {
    std::vector<Weak<EmotePrefabHandler>> Emotes;
};

}  // namespace

void EmoteMessageInGameUI::Initialize(Weak<BaseCarController> targetCar) {
    TargetCar = targetCar;
    if (!targetCar) return;

    targetCar->SendEmote += Bind(this, &EmoteMessageInGameUI::OnSendEmoteInfo);
    targetCar->ReceiveEmote += Bind(this, &EmoteMessageInGameUI::ReceivedEmoteInfo);
}

void EmoteMessageInGameUI::OnSendEmoteInfo(int emoteID) {
    ReceivedEmoteInfo(emoteID);
    TargetCar->OnHeraldSendEmote.Raise(emoteID);
}

void EmoteMessageInGameUI::ReceivedEmoteInfo(int emoteID) {
    for (const auto& emote : ConfigData::GetAllEmotes()) {
        if (emote->Id != emoteID) continue;
        StopRoutines();
        StartRoutine(OnReceivedEmoteInfoAsync(emoteID, emote->ImagePath.Str()));
        return;
    }
    Log::Warning("There is no emote {}", emoteID);
}

void EmoteMessageInGameUI::SetInRange(bool isInRange) {
    if (!isInRange) SetVisibility(false);
}

Routine EmoteMessageInGameUI::OnReceivedEmoteInfoAsync(int emoteID, std::string address) {
    ReturnEmotePrefab();
    _currentEmote = GetEmotePrefabFromPool(emoteID);
    if (!_currentEmote) {
        const auto original = co_await LoadingHelper::AssetBundleLoadDataByKeyAsync<EmotePrefabHandler>(address);
        _currentEmote = Instantiate(original, EmoteContainer);
        _currentEmote->Find<EmotePoolObject>()->manuallyPushBack = true;
    }
    _currentEmote->GetObject()->SetParent(EmoteContainer, Keep::LocalPose);
    _currentEmote->GetObject()->SetActive(true);
    _currentEmote->GetTransform()->SetLocalScale(Vectors::One * emoteScale);
    _currentEmote->ExecuteEmoteAnimation(true, true);
    _currentEmote->SwitchAudioTo3D(EmoteHearingRange);
    SetVisibility(true);

    co_await WaitSeconds(_currentEmote->AnimationLength() + EmoteLingerSeconds);
    ReturnEmotePrefab();
}

Weak<EmotePrefabHandler> EmoteMessageInGameUI::GetEmotePrefabFromPool(int emoteID) {
    auto& unused = Global<UnusedEmotePrefabs>().Emotes;
    std::erase_if(unused, [](const auto& emote) { return !emote; });
    const auto found = std::ranges::find(unused, emoteID, [](const auto& emote) { return emote->EmoteID; });
    if (found == unused.end()) return nullptr;

    const auto emote = *found;
    unused.erase(found);
    return emote;
}

void EmoteMessageInGameUI::ReturnEmotePrefab() {
    SetVisibility(false);
    if (!_currentEmote) return;

    _currentEmote->GetObject()->SetActive(false);
    Global<UnusedEmotePrefabs>().Emotes.push_back(std::exchange(_currentEmote, nullptr));
}

void InGameQuickChatDisplay::WhenStarted() {
    Helper::WaitUntil(
        this, [] { return static_cast<bool>(Player::CurrentCar()); },
        Bind(this, &InGameQuickChatDisplay::AddParticipantEmoteUis));
}

void InGameQuickChatDisplay::LateInFrame() {
    const auto camera = Camera::Main();
    if (!camera) return;

    for (const auto& display : playerEmoteUISorted) {
        if (!display->IsVisibility()) {
            display->Deep = Math::Infinity;  // So that it takes no far place from one that shows.
        } else if (display->TargetCar) {
            display->Follow(*camera, display->TargetCar->IsPlayerCar ? BubbleHeightOwnCar : BubbleHeightOpponentCar);
        }
    }
    CarOverlay::Arrange(playerEmoteUISorted, SCALE_RATIO);
}

Task<> InGameQuickChatDisplay::AddParticipantEmoteUis() {
    const auto members = GameStatic::Race().LobbyMembers;
    const auto barred = members.IsEmpty() ? nullptr : co_await DataManagerStatic::GetBarredIDs();
    if (!IsAlive()) co_return;

    const auto cars = GameWorldBlackboard::GetVehicleList();
    for (int seat = 0; seat < cars.Count(); ++seat) {
        const auto player = members.HasIndex(seat) ? members[seat].As<Client>() : nullptr;
        if (player && barred.Contains(player->AccountId)) continue;
        playerEmoteUISorted.push_back(Instantiate(EmoteQuickChatPrefab, GetObject()));
        playerEmoteUISorted.back()->Initialize(cars[seat]);
    }
}

}  // namespace race
