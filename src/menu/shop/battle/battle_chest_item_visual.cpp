#include "menu/shop/battle/battle_chest_item_visual.h"

#include "data/config/chest_queries.h"
#include "data/display/names.h"
#include "data/display/time_texts.h"
#include "data/rules/chests/battle_chest_price.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shop/events.h"
#include "ui/icons/item_pictures.h"

namespace menu {

DESCRIBE(BattleChestItemVisual, FIELD(_controller), FIELD(chestName), FIELD(maxWaitTimeTxt), FIELD(timerTxt),
         FIELD(openNowInProgressChestPrice), FIELD(chestImg), FIELD(chestDoorImg), FIELD(_animator), FIELD(_audio),
         FIELD(_noneLook), FIELD(_lockedLook), FIELD(_readyToUnlockLook), FIELD(_inProgressLook), FIELD(_availableLook),
         FIELD(_connectionErrorLook));

void BattleChestItemVisual::WhenCreated() {
    EventManager::OnConnectionError += Bind(this, [this] { ShowLook(_connectionErrorLook); });
    _controller->OnInit += Bind(this, &BattleChestItemVisual::Init);
    _controller->OnCountDownDuration += Bind(this, [this](std::string left) { timerTxt->SetText(std::move(left)); });
    _controller->OnOpenNowPriceChange +=
        Bind(this, [this](std::string price) { openNowInProgressChestPrice->SetText(std::move(price)); });
    _controller->OnPlayDropAnim += Bind(this, &BattleChestItemVisual::HandlePlayDropAnim);
}

void BattleChestItemVisual::ShowLook(Weak<SceneObject> look) {
    for (const auto& each :
         {_noneLook, _lockedLook, _readyToUnlockLook, _inProgressLook, _availableLook, _connectionErrorLook})
        each->SetActive(each == look);
    const bool hasChest = look != _noneLook && look != _connectionErrorLook;
    chestImg->GetObject()->SetActive(hasChest);
    chestName->GetObject()->SetActive(hasChest && look != _inProgressLook);  // The countdown takes its place.
}

void BattleChestItemVisual::SetNameAndSprite(const BattleChestItem& chest) {
    const auto design = ConfigData::GetChestItemById(chest.ChestId);
    if (!design) return;
    chestName->SetText(QuorUtils::GetI2(design->Name));
    QuorUtils::SetChestSpriteToImgAsync(chestImg, chest.ChestId);
    QuorUtils::SetChestDoorSpriteToImgAsync(chestDoorImg, chest.ChestId);
}

void BattleChestItemVisual::Init() {
    static const AnimatorId isReady("isReady");
    const auto chest = _controller->GetBattleChestItem();
    if (!chest || chest->State == BattleChestState::None || !chest->HasPlayedAnim) return ShowLook(_noneLook);

    SetNameAndSprite(*chest);
    const auto wait = QuorUtils::ConvertTime(Rules::BattleChestUnlockHours(chest->Difficulty) * 3600);
    maxWaitTimeTxt->SetText(Format(QuorUtils::GetI2("{0}h:{1}m"), wait.Hours, wait.Minutes));
    openNowInProgressChestPrice->SetText(std::to_string(_controller->OpenNowPrice()));
    switch (chest->State) {
        case BattleChestState::Available: ShowLook(_availableLook); break;
        case BattleChestState::InProgress: ShowLook(_inProgressLook); break;
        case BattleChestState::ReadyToUnlock: ShowLook(_readyToUnlockLook); break;
        case BattleChestState::Locked:
        case BattleChestState::None: ShowLook(_lockedLook); break;
    }
    _animator->SetBool(isReady, chest->State == BattleChestState::Available);
}

void BattleChestItemVisual::HandlePlayDropAnim() {
    static const AnimatorId shouldDrop("shouldDrop");
    Init();
    _animator->SetTrigger(shouldDrop);
    _audio->Play();
}

}  // namespace menu
