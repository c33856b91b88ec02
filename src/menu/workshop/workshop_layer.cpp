#include "menu/workshop/workshop_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/workshop_queries.h"
#include "data/display/level_texts.h"
#include "data/records/workshop/workshop_messages.h"
#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "engine/text/format.h"
#include "menu/campaign/open.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/shared/prices/checkout.h"
#include "menu/workshop/accessory_item.h"
#include "menu/workshop/events.h"
#include "menu/workshop/workshop_tracking.h"
#include "net/store/garage/workshop.h"
#include "net/store/player.h"
#include "services/analytics/analytics.h"
#include "services/cache/workshop_tutorial_data.h"
#include "services/events/store_events.h"
#include "services/sound/sound_manager.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/popup_ok_layer.h"

namespace menu {
namespace {

constexpr float LevelBarSeconds = 0.2f;

Action<LayerManager::Response> FillWith(WorkShopLayerData workshop) {
    return [=](LayerManager::Response response) {
        if (const auto screen = response->GetLayer<WorkShopLayer>(LayerType::WorkShopLayer))
            screen->SetupData(workshop);
    };
}

Task<> TrackOpening() {
    co_await NextFrame();
    if (WSTutorialData::Current().IsInTutorial) EventManager::OnShowPromptFuseMainAccessoryWSTut.CallIfSet();
    FirebaseManager::FirebaseLogEventWithoutParam("workshop");
}

/// Takes the bar there, by way of its end when a level has been gained.
void MoveBar(Weak<Image> bar, float progress, bool isLevelUp) {
    Tweens::Kill(bar);
    if (!isLevelUp) {
        Tweens::Fill(bar, progress, LevelBarSeconds);
        return;
    }
    const auto sequence = Tweens::Sequence(bar).Append(Tweens::Fill(bar, 1, LevelBarSeconds));
    if (progress < 1) sequence.Append(Tweens::Fill(bar, progress, LevelBarSeconds).From(0));
}

}  // namespace

DESCRIBE(WorkShopLayer, FIELD(wsLevel), FIELD(expProgressBar), FIELD(levelPercentTxt), FIELD(levelUpFx),
         FIELD(levelUpFlash), FIELD(toggleChangeWSView), FIELD(manual), FIELD(wsFuseInfoManager),
         FIELD(fuseIngredients), FIELD(accessoryDataPanel), FIELD(lockFuseQuality), FIELD(processFuseBtn),
         FIELD(fuseButtonTxt), FIELD(fuseReadyGO), FIELD(fusePriceCashGO), FIELD(fusePriceCashTxt),
         FIELD(fusePriceGoldGO), FIELD(fusePriceGoldTxt), FIELD(soundCurrency), FIELD(soundNotEnoughCurrency),
         FIELD(soundFuseSuccess), FIELD(fuseSuccessVfx), FIELD(fuseSuccessVfx2), FIELD(timeBetweenFuseAnimations),
         METHOD(ProcessFuseBtnClick), METHOD(HandleToggleChangeWSView), METHOD(InfoBtnClick),
         METHOD(UpgradeWSBtnClick));
DESCRIBE(WorkShopButton, FIELD(workshopButton));

void WorkShopLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        const bool isOpen = LayerManager::Instance()->GetShowingLayerType().Contains(LayerType::WorkShopLayer);
        if (isOpen && !_isFusing) ShowWorkshopAnew();
    });
    EventManager::OnSelectWSAccessoryItem += Bind(this, &WorkShopLayer::OnSelectWSAccessoryItem);
    EventManager::OnRemoveFuseMainItem += Bind(this, &WorkShopLayer::OnRemoveFuseMainItem);
    EventManager::OnQuickSelectIngredientQuality += Bind(this, &WorkShopLayer::OnQuickSelectIngredientQuality);
    EventManager::OnQuickRemoveIngredientQuality += Bind(this, &WorkShopLayer::OnQuickRemoveIngredientQuality);
    EventManager::OnRemoveFuseIngredientDataItem += Bind(this, &WorkShopLayer::OnRemoveFuseIngredientDataItem);
    EventManager::OnUpgradeWSSuccess += Bind(this, &WorkShopLayer::OnUpgradeWSSuccess);
}

void WorkShopLayer::WhenDestroyed() {
    EventManager::OnSelectWSAccessoryItem -= Bind(this, &WorkShopLayer::OnSelectWSAccessoryItem);
    EventManager::OnRemoveFuseMainItem -= Bind(this, &WorkShopLayer::OnRemoveFuseMainItem);
    EventManager::OnQuickSelectIngredientQuality -= Bind(this, &WorkShopLayer::OnQuickSelectIngredientQuality);
    EventManager::OnQuickRemoveIngredientQuality -= Bind(this, &WorkShopLayer::OnQuickRemoveIngredientQuality);
    EventManager::OnRemoveFuseIngredientDataItem -= Bind(this, &WorkShopLayer::OnRemoveFuseIngredientDataItem);
    EventManager::OnUpgradeWSSuccess -= Bind(this, &WorkShopLayer::OnUpgradeWSSuccess);
}

void WorkShopLayer::SetupData(const WorkShopLayerData& data) {
    WorkShopLayerData::ViewState = AccessoryViewState::CombatPower;
    toggleChangeWSView->SetIsOnWithoutNotify(false);
    _isFusing = false;
    manual->SetActive(false);
    _lastWSLevel = DataManagerStatic::WorkShopData()->Level;
    SetupWSLevel();
    SetMain(data.AccessoryData);
    accessoryDataPanel->InitDataLayout();
    TrackOpening();
}

void WorkShopLayer::ShowWorkshopAnew() {
    SetupWSLevel();
    SetMain({});
    accessoryDataPanel->ReloadData();
}

void WorkShopLayer::SetMain(Shared<AccessoryData> accessory) {
    _selection.SetMain(accessory);
    wsFuseInfoManager->SetupFuseAccessory(_selection);
    ShowSelection();
}

void WorkShopLayer::ShowSelection() {
    wsFuseInfoManager->UpdateFuseRate(_selection);
    fuseIngredients->Show(_selection);
    accessoryDataPanel->ResetQuickSelectAmount();
    lockFuseQuality->SetActive(_selection.MissingLevel());
    UpdatePrice();
    EventManager::OnReloadDataItemWS.Raise();
}

void WorkShopLayer::UpdatePrice() {
    const auto price = _selection.FusePrice();
    const bool canFuse = !_isFusing && _selection.MissingLevel() == 0;
    processFuseBtn->SetInteractable(canFuse);
    fuseReadyGO->SetActive(canFuse && !_selection.IsMainLegendary() && price->GetIntPrice() > 0);
    fuseButtonTxt->SetText(UITextContent::GetI2(_isFusing                      ? "ui_workshop_upgrading"
                                                : _selection.IsMainLegendary() ? "ui_workshop_maxupgrade"
                                                                               : "ui_garage_upgrade"));
    fusePriceCashGO->SetActive(!_isFusing && price->Cash > 0);
    fusePriceGoldGO->SetActive(!_isFusing && price->Gold > 0);
    fusePriceCashTxt->SetText(ToText(price->Cash, "N0"));
    fusePriceGoldTxt->SetText(ToText(price->Gold, "N0"));
    const auto& player = *DataManagerStatic::PlayerData();
    fusePriceCashTxt->SetColor(player.Cash < price->Cash ? Colors::Red : Colors::White);
    fusePriceGoldTxt->SetColor(player.Gold < price->Gold ? Colors::Red : Colors::White);
}

void WorkShopLayer::SetupWSLevel() {
    const auto workshop = DataManagerStatic::WorkShopData();
    const auto level = ConfigData::GetWorkShopInfoByLevel(workshop->Level);
    const bool isMax = workshop->Level >= ConfigData::GetMaxLevelWorkShop();
    const float progress = isMax || !level || level->ExpUpgrade <= 0
                               ? 1
                               : static_cast<float>(workshop->Exp) / static_cast<float>(level->ExpUpgrade);
    const bool isLevelUp = _lastWSLevel < workshop->Level;
    if (isLevelUp) {
        levelUpFx->Play();
        levelUpFlash->PlayAnim();
    }
    MoveBar(expProgressBar, progress, isLevelUp);
    _lastWSLevel = workshop->Level;
    levelPercentTxt->SetText(isMax ? UITextContent::GetI2("ui_maximun")
                                   : std::to_string(static_cast<int>(progress * 100)) + "%");
    wsLevel->SetText(QuorUtils::GetLevelTxt(workshop->Level));
}

void WorkShopLayer::OnSelectWSAccessoryItem(Weak<WSAccessoryItem> item) {
    const auto accessory = item->AccessoryData();
    if (!_selection.HasMain()) {
        SetMain(accessory);
    } else if (_selection.StateOf(*accessory) == WSAccessoryState::Ingredient) {
        _selection.Remove({accessory});
        ShowSelection();
    } else {
        _selection.Add({accessory});
        ShowSelection();
    }
}

void WorkShopLayer::OnRemoveFuseMainItem(Shared<AccessoryData>) {
    if (_isFusing) return;

    SetMain(nullptr);
}

void WorkShopLayer::OnQuickSelectIngredientQuality(Quality, List<Shared<AccessoryData>> ingredients) {
    if (_isFusing) return;

    _selection.Add(ingredients);
    ShowSelection();
}

void WorkShopLayer::OnQuickRemoveIngredientQuality(Quality quality) {
    if (_isFusing) return;

    _selection.Remove(_selection.IngredientByQuality(quality));
    ShowSelection();
}

void WorkShopLayer::OnRemoveFuseIngredientDataItem(Shared<AccessoryData> ingredient) {
    if (_isFusing) return;

    _selection.Remove({ingredient});
    ShowSelection();
}

void WorkShopLayer::OnUpgradeWSSuccess() {
    SetupWSLevel();
    ShowSelection();
}

std::string_view WorkShopLayer::MissingForFusion() const {
    if (!_selection.HasMain()) return "ui_workshop_upgrade_popup_1";
    if (_selection.IsMainLegendary()) return "ui_workshop_popup_fb_high";
    return _selection.Ingredients().IsEmpty() ? "ui_workshop_upgrade_popup_2" : "";
}

void WorkShopLayer::ProcessFuseBtnClick() {
    if (_isFusing || NoInternetHelper::CheckNoInternet()) return;

    if (const auto missing = MissingForFusion(); !missing.empty()) {
        WorkShopUtility::TrackingWSEvent("ui_workshop_upgrade_invalid");
        PopupFeedbackHelper::ShowPopupFeedback(UITextContent::GetI2(missing));
        return;
    }
    WorkShopUtility::TrackingWSEvent("ui_workshop_upgrade_valid");
    Fuse();
}

Task<> WorkShopLayer::Fuse() {
    const Bill bill{.Costs = Rules::CostsOf(*_selection.FusePrice()),
                    .ShortfallId = "103_{0}_14_" + std::to_string(_selection.Main()->itemId),
                    .RefusedSound = soundNotEnoughCurrency};
    const auto spent = _selection.Ingredients();
    const auto request = New<FuseAccessoryRequest>(
        {.AccessoryFuse = _selection.Main()->instanceId, .Ingredients = spent.Select(&AccessoryData::instanceId)});
    const auto reply = co_await CheckOut(bill, [&] {
        _isFusing = true;
        UpdatePrice();
        SoundManager::Instance()->PlayOneShotFx(soundCurrency);
        return DataManagerStatic::OnFuseAccessory(request);
    });
    if (!IsAlive()) co_return;
    if (reply && reply->data) {
        FirebaseManager::FirebaseLogEventWithoutParam("upgrade_accessory");
        OnFuseAccessoryComplete(reply->data, spent);
        co_return;
    }
    _isFusing = false;
    UpdatePrice();
}

void WorkShopLayer::OnFuseAccessoryComplete(Shared<FuseAccessoryResponse> fusion, List<Shared<AccessoryData>> spent) {
    const auto before = _selection.Main();
    const auto onShown = fusion->AccessoryData
                             ? Action<>(Bind(this, [this, fusion] { CelebrateAndReload(fusion); }))
                             : Action<>(Bind(this, [this, fusion, before] { ReloadData(before, fusion); }));
    ShowPopupFuseAccessory({before, fusion->AccessoryData, spent, onShown});
}

void WorkShopLayer::ShowPopupFuseSuccess() const {
    if (const auto fused = FusedForm(_selection.Main())) ShowPopupFuseAccessory({_selection.Main(), fused});
}

Task<> WorkShopLayer::CelebrateAndReload(Shared<FuseAccessoryResponse> fusion) {
    SoundManager::Instance()->PlayOneShotFx(soundFuseSuccess);
    fuseSuccessVfx->Play();
    EventManager::PlayEffectFuseSuccess.Raise();
    co_await WaitSeconds(timeBetweenFuseAnimations, DestructionToken());
    fuseSuccessVfx2->Play();

    const auto fused = fusion->AccessoryData;
    if (!fused->carDataEquipId.IsNullOrEmpty())
        EventManager::OnEquipAccessorySuccessDone.Raise(fused, fused->carDataEquipId);
    ReloadData(fused, fusion);
}

void WorkShopLayer::ReloadData(Shared<AccessoryData> main, Shared<FuseAccessoryResponse> fusion) {
    _isFusing = false;
    SetupWSLevel();
    SetMain(main);
    accessoryDataPanel->ReloadData();
    EventManager::OnFuseAccessorySuccess.Raise(fusion);
}

void WorkShopLayer::HandleToggleChangeWSView(bool isOn) {
    WorkShopUtility::TrackingWSEvent("ui_workshop_skill_toggle");
    WorkShopLayerData::ViewState = isOn ? AccessoryViewState::CombatSkill : AccessoryViewState::CombatPower;
    EventManager::OnWorkShopChangeViewState.Raise();
}

void WorkShopLayer::InfoBtnClick() {
    WorkShopUtility::TrackingWSEvent("ui_workshop_info");
    manual->SetActive(true);
}

void WorkShopLayer::UpgradeWSBtnClick() {
    WorkShopUtility::TrackingWSEvent("ui_workshop_level");
    ShowPopupUpgradeWorkShop();
}

void WorkShopButton::WhenCreated() {
    workshopButton->OnClick += [] { ShowWorkShopLayer(); };
}

Task<> ShowWorkShopLayer(WorkShopLayerData workshop, Action<> onDone) {
    return OpenLayers(ShowLayerData::Build(ShowLayerType::Root, {LayerType::WorkShopLayer, LayerType::TopBarLayer,
                                                                 LayerType::BottomBarLayer}),
                      FillWith(workshop), std::move(onDone));
}

Task<> ShowWorkShopLayerWithBack(WorkShopLayerData workshop, PlayMatchLayerData back, Action<> onDone) {
    return OpenLayers(
        ShowLayerData::Build(ShowLayerType::PopupFullScreen,
                             {LayerType::WorkShopLayer, LayerType::TopBarLayer, LayerType::PlayMatchLayer}),
        [fill = FillWith(workshop), back](LayerManager::Response placed) {
            fill(placed);
            SetUpPlayMatchLayer(placed, back);
        },
        std::move(onDone));
}

}  // namespace menu
