#include "menu/tutorial/garage/garage_sections.h"

#include "data/records/cars/car_data.h"
#include "data/records/enums/tutorial_enums.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/shared/bars/bar_references.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/stand/cameras/car_garage_render_texture.h"
#include "menu/stand/events.h"
#include "menu/tutorial/events.h"
#include "net/store/account/progress_reports.h"
#include "net/store/garage/cars.h"
#include "net/store/progress/tutorials.h"
#include "services/analytics/tracking.h"
#include "services/cache/garage_tutorial_data.h"

namespace menu {

DESCRIBE_ENUM(GarageTutorialTab, skip_tut, S1_GotoGarage, S1_SelectAccessory, S1_IntroCarIndex, S1_SwitchSkillView,
              S1_IntroCarSkill, S1_TutEquipAccessory, S2_GotoGarage, S2_ToUpgrade, S2_TutUpgrade, S1_IntroPayload,
              Final_ClaimAll);
DESCRIBE(GarageSection, FIELD(_panels), FIELD(carRenderGO), FIELD(garageButton), FIELD(OnInitLayer),
         FIELD(OnOpenUpgradeCar), METHOD(AskToSkip));
DESCRIBE(GaraTutSec01, FIELD(_selectHand), FIELD(_equipHand), METHOD(GotoUpgrade), METHOD(EndIntroCarIndex),
         METHOD(EndIntroCarSkill), METHOD(EndIntroPayload));
DESCRIBE(GaraTutSec02, METHOD(GotoUpgrade), METHOD(OpenUpgradeTab));

using enum GarageTutorialTab;

void ReportGarageTutorial(int step) {
    DataManagerStatic::LogTutStep(static_cast<int>(TutType::GarageTut), step);
    if (step != 0) FirebaseManager::LogTrackingGarageTutorial(step, EnumName(static_cast<GarageTutorialTab>(step)));
}

void GarageSection::PlayTutorial(GarageTutorialTab tab) {
    _currentTab = tab;
    for (const auto& [step, panel] : _panels) panel->SetActive(step == tab);
    ReportGarageTutorial(static_cast<int>(tab) - 1);
}

void GarageSection::Begin(GarageTutorialTab tab) {
    carRenderGO->SetActive(false);
    OnInitLayer.Raise();
    EventManager::OnShowToggleToGarageTut.CallIfSet(true);
    GarageTutorialData::Current().IsInTutorial = true;
    GetObject()->SetActive(true);
    PlayTutorial(tab);
}

/// Keeps the button over the garage's tab, since the bar slides in and does not always have the same tabs.
void GarageSection::LateInFrame() {
    const auto bar = EventManager::GetBottomBarReferece.CallIfSet();
    if (!bar || !garageButton->GetObject()->IsActiveInHierarchy()) return;
    const auto garage = RectTransform::Of(bar->GaraDestination());
    garageButton->SetPosition(garage->TransformPoint(Vector3(garage->LocalRect().Center(), 0)));
}

void GarageSection::OpenUpgradeCar(UpgradeCarLayerData data, Action<> onDone) {
    OnOpenUpgradeCar.Raise();
    EventManager::OnShowToggleToGarageTut.CallIfSet(false);
    data.CarInstanceId = DataManagerStatic::CarDataEquip()->InstanceID;
    ShowUpgradeCarLayer(data, {.LayerTypes = {LayerType::GarageLayer, LayerType::UpgradeCarLayer}}, std::move(onDone));
}

void GarageSection::ShowCar() {
    carRenderGO->SetActive(true);
    carRenderGO->Find<CarGarageRenderTexture>()->OnInit();
    EventManager::ShowBothCameraTexture();
}

void GarageSection::AskToSkip() {
    EventManager::OnShowPopupSkipTutorial.CallIfSet(GetObject());
}

void GaraTutSec01::WhenCreated() {
    for (const auto& hand : {_selectHand, _equipHand}) hand->GetObject()->SetActive(false);
}

void GaraTutSec01::WhenEnabled() {
    EventManager::OnSelectUpgradeAccessoryItem += Bind(this, &GaraTutSec01::OnSelectAccessory);
    EventManager::OnShowCarIntroSkillTutorial += Bind(this, &GaraTutSec01::OnSwitchSkillView);
    EventManager::OnShowCarPayloadIntroTutorial += Bind(this, &GaraTutSec01::OnShowPayload);
    EventManager::OnIgnoreSelectAccessoryTut.Set(Bind(this, &GaraTutSec01::IntroCarIndex));
    EventManager::OnSetupGarageSelectAccessoryTut.Set(Bind(this, [this] { PointAtCell(); }));
}

void GaraTutSec01::WhenDisabled() {
    EventManager::OnSelectUpgradeAccessoryItem -= Bind(this, &GaraTutSec01::OnSelectAccessory);
    EventManager::OnShowCarIntroSkillTutorial -= Bind(this, &GaraTutSec01::OnSwitchSkillView);
    EventManager::OnShowCarPayloadIntroTutorial -= Bind(this, &GaraTutSec01::OnShowPayload);
    EventManager::OnIgnoreSelectAccessoryTut.Clear();
    EventManager::OnSetupGarageSelectAccessoryTut.Clear();
}

void GaraTutSec01::GotoUpgrade() {
    PlayTutorial(S1_SelectAccessory);
    OpenUpgradeCar({.Tab = GarageTurningTab::FrontBumper, .ItemInstanceId = "Tutorial", .IsShowGuide = false},
                   Bind(this, [this] { ShowCar(); }));
}

/// Points at the cell once the list has been laid out.
Task<> GaraTutSec01::PointAtCell() {
    co_await NextFrame(DestructionToken());
    const auto cell = GarageTutorialData::Current().UpgradeAccessoryItemTutorial;
    _selectHand->PointAt(cell ? cell->CheckSelect : nullptr);
}

void GaraTutSec01::OnSelectAccessory(Weak<UpgradeAccessoryItem>) {
    if (CurrentTutorialTab() == S1_SelectAccessory) IntroCarIndex();
}

void GaraTutSec01::IntroCarIndex() {
    EventManager::OnShowCarSkillAllTutorial.Raise(true);
    PlayTutorial(S1_IntroCarIndex);
}

void GaraTutSec01::EndIntroCarIndex() {
    if (CurrentTutorialTab() != S1_IntroCarIndex) return;
    EventManager::OnShowCarSkillAllTutorial.Raise(false);
    PlayTutorial(S1_SwitchSkillView);
    EventManager::OnShowCarMainSkillTutorial.Raise(true);
}

void GaraTutSec01::OnSwitchSkillView() {
    if (CurrentTutorialTab() != S1_SwitchSkillView) return;
    EventManager::OnShowCarMainSkillTutorial.Raise(false);
    PlayTutorial(S1_IntroCarSkill);
    EventManager::OnShowCarSkillAllTutorial.Raise(true);
    EventManager::OnShowAccessorySkillTutorial.Raise(true);
}

/// Without an accessory to put on, the section ends here.
Task<> GaraTutSec01::EquipAccessory() {
    EventManager::OnShowAccessorySkillTutorial.Raise(false);
    EventManager::OnShowCarSkillAllTutorial.Raise(false);
    const auto& shared = GarageTutorialData::Current();
    const bool hasAccessory = !!shared.GarageTutorialAccessoryDataData;
    if (hasAccessory) PlayTutorial(S1_TutEquipAccessory);
    EventManager::OnShowUpgradeSelectItemTutorial.Raise(hasAccessory);
    if (hasAccessory) {
        const auto cell = shared.UpgradeAccessoryItemTutorial;
        co_return _equipHand->PointAt(cell ? cell->CheckEquip : nullptr);
    }
    co_await DataManagerStatic::OnCompleteGarageTutorialSection(1);
    EventManager::OnCompleteGarageTutorialSectionDone.Raise(1);
}

void GaraTutSec01::OnShowPayload(bool isOn) {
    if (isOn) PlayTutorial(S1_IntroPayload);
}

void GaraTutSec01::EndIntroPayload() {
    EventManager::OnShowCarPayloadIntroTutorial.Raise(false);
    EventManager::OnCompleteGarageTutorialSectionDone.Raise(1);
}

void GaraTutSec02::WhenDisabled() {
    EventManager::ShowCarOnlyCameraTexture.Raise(false);
}

void GaraTutSec02::Play() {
    if (!GarageTutorialData::Current().IsInTutorial) return Begin(S2_GotoGarage);

    OnInitLayer.Raise();
    GetObject()->SetActive(true);
    PlayTutorial(S2_ToUpgrade);
    ShowCar();
}

void GaraTutSec02::OpenUpgradeTab() {
    EventManager::OnSelectCarSlotElement.Raise(GarageTurningTab::Upgrade);
    PlayTutorial(S2_TutUpgrade);
    EventManager::OnShowButtonUpgradeTutorial.Raise(true);
    ShowCar();
}

}  // namespace menu
