#include "tools/items/item_test_tool_behavior.h"

#include <algorithm>

#include "common/time/time_system.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "engine/text/strings.h"
#include "race/items/ability_center.h"
#include "race/items/vehicle_ability.h"
#include "race/session/game_play_manager.h"
#include "race/tutorial/game_play_tutorial_manager.h"
#include "services/race/game_static.h"

namespace tools {

DESCRIBE(ItemTestToolBehavior, FIELD(_cell), FIELD(CarGroup), FIELD(ItemGroup), FIELD(AttachmentGroup),
         FIELD(SelectAllCar), FIELD(LevelSlider), FIELD(LevelText), FIELD(Attachments), METHOD(ZaWarudo));

void ItemTestToolBehavior::WhenEnabled() {
    SelectAllCar->OnValueChanged += Bind(this, &ItemTestToolBehavior::SelectAll);
    LevelSlider->OnValueChanged += Bind(this, &ItemTestToolBehavior::UpdateLevelText);
    UpdateLevelText(LevelSlider->Value());
    TimeSystem::AddUniqueModify(_timerScaler);
}

void ItemTestToolBehavior::WhenDisabled() {
    SelectAllCar->OnValueChanged -= Bind(this, &ItemTestToolBehavior::SelectAll);
    LevelSlider->OnValueChanged -= Bind(this, &ItemTestToolBehavior::UpdateLevelText);
    TimeSystem::RemoveModify(_timerScaler);
}

void ItemTestToolBehavior::WhenStarted() {
    if (const auto race = GamePlayManager::Instance()) {
        _carList = race->Cars;
    } else if (const auto tutorial = GamePlayTutorialManager::Instance()) {
        _carList = tutorial->Cars;
    }
    SpawnCarGroup();
    SpawnItemGroup();
    SpawnAttachmentGroup();
}

Weak<ItemUI> ItemTestToolBehavior::AddCell(Weak<SceneObject> group, bool isToggle) {
    const auto cell = Instantiate(_cell, group);
    cell->ButtonOption(isToggle);
    return cell;
}

void ItemTestToolBehavior::SpawnCarGroup() {
    for (const auto& car : _carList) {
        const auto cell = AddCell(CarGroup, true);
        cell->SetName(car->IsPlayerCar ? "Player" : car->Name());
        cell->SetText(cell->Name());
        cell->SetImageActive(false);
        cell->Toggle->OnValueChanged += Bind(this, [this, car] { SelectCar(car); });
        _carCells.push_back(cell);
    }
}

void ItemTestToolBehavior::SpawnItemGroup() {
    const auto center = AbilityCenter::Instance();
    if (!center) return;
    for (const auto& [identity, visual] : center->VisualByAbilityType()) {
        const auto cell = AddCell(ItemGroup, false);
        cell->SetName(std::string(EnumName(identity)));
        cell->SetTextActive(false);
        cell->SetImage(center->GetSprite(Ability(identity, 0)));
        cell->Button->OnClick += Bind(this, [this, identity = identity] { ReceiveItem(identity); });
    }
}

void ItemTestToolBehavior::SpawnAttachmentGroup() {
    for (const auto& attachment : Attachments) {
        const auto cell = AddCell(AttachmentGroup, false);
        cell->SetImageActive(false);
        cell->SetName(Strings::Replace(attachment->Name(), "Attachment", ""));
        cell->SetText(cell->Name());
        cell->Button->OnClick += Bind(this, [this, attachment] { AttachToCar(attachment); });
    }
}

void ItemTestToolBehavior::SelectCar(Weak<BaseCarController> car) {
    if (std::erase(_selectedCar, car) == 0) _selectedCar.push_back(car);
}

void ItemTestToolBehavior::SelectAll() {
    for (const auto& cell : _carCells) cell->Toggle->SetIsOn(!cell->Toggle->IsOn());
}

void ItemTestToolBehavior::ReceiveItem(Ability::Identity identity) {
    const int level = Math::RoundToInt(LevelSlider->Value()) - 1;
    for (const auto& car : _selectedCar) {
        const auto holder = car->CarAbilityControl;
        if (!holder) continue;
        holder->QuickReceiveBoxItem(New<Ability>(identity, level));
        if (GameStatic::Network() == GameMode::PvP) {
            car->OnHeraldReceiveAbility.Raise(static_cast<int>(identity), level);
        }
        if (!car->IsPlayerCar) holder->UseAbility();
    }
}

void ItemTestToolBehavior::AttachToCar(Weak<Attachment> attachment) {
    for (const auto& car : _selectedCar) attachment->AttachInstance(car);
}

void ItemTestToolBehavior::UpdateLevelText(float level) {
    LevelText->SetText(fmt::format("{}", level));
}

}  // namespace tools
