#include "menu/progression/collection/gallery_abilities.h"

#include "common/text/ui_text_content.h"
#include "data/config/combat_queries.h"
#include "engine/core/describe.h"
#include "menu/shared/items/abilities/popup_skill_info.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(SkillAndItem_Item, FIELD(carMainSkillIconSO), FIELD(combatItemIconSO), FIELD(iconImg), FIELD(nameTxt),
         METHOD(OnShowDetail));
DESCRIBE(GallerySkillAndItemGroup, FIELD(titleTxt), FIELD(itemElement), FIELD(container), METHOD(OnShowInfo));
DESCRIBE(GallerySkillAndItemPanel, FIELD(skills), FIELD(items));
DESCRIBE(PopupGalleryInfoSkillAndItem, FIELD(titleTxt), FIELD(contentTxt), METHOD(OnClosePopup));

namespace {

std::string TitleOf(TypeSkillItem type) {
    return UITextContent::GetI2(type == TypeSkillItem::Skill ? "ui_garage_skill" : "ui_Items");
}

std::string TextOr(const String& term, std::string_view otherwise) {
    return UITextContent::GetI2(term.IsNullOrEmpty() ? otherwise : std::string_view(term.Str()));
}

}  // namespace

void SkillAndItem_Item::SetupDataItem(const Shared<CombatItemInfo>& item) {
    iconImg->SetSprite(combatItemIconSO->GetIconSource(item->Id));
    nameTxt->SetText(UITextContent::GetI2(item->Name.Str()));
    _showDetail = [id = item->Id] {
        OnShowCombatItemInfo(New<CombatItemLevel>({.CombatItemId = id, .Level = 1}), true);
    };
}

void SkillAndItem_Item::SetupDataSkill(const Shared<CombatSkillInfo>& skill) {
    iconImg->SetSprite(carMainSkillIconSO->GetIconDisplay(skill->Id).icon);
    const SkillData shown{.ID = skill->Id,
                          .Name = TextOr(skill->Name, "???"),
                          .Description = TextOr(skill->DescriptionI2, "???"),
                          .LevelCarBoostSkillLevels = {{0, 1}}};
    nameTxt->SetText(shown.Name);
    _showDetail = [shown] { OnShowCarCombatSkillInfo(shown, true); };
}

void GallerySkillAndItemGroup::LoadItem(TypeSkillItem type) {
    _type = type;
    titleTxt->SetText(TitleOf(type));
    _items = {itemElement, container};
    _items.BeginSetup();
    if (type == TypeSkillItem::Skill) {
        for (const auto& skill : ConfigData::GetCombatSkillAll()) _items.Get()->SetupDataSkill(skill);
    } else {
        for (const auto& item : ConfigData::GetCombatItemAll()) _items.Get()->SetupDataItem(item);
    }
    _items.EndSetup();
}

void GallerySkillAndItemGroup::OnShowInfo() {
    ShowPopupGalleryInfoSkillAndItem(_type);
}

void GallerySkillAndItemPanel::WhenStarted() {
    skills->LoadItem(TypeSkillItem::Skill);
    items->LoadItem(TypeSkillItem::Item);
}

void PopupGalleryInfoSkillAndItem::SetupData(TypeSkillItem type) {
    titleTxt->SetText(TitleOf(type));
    contentTxt->SetText(UITextContent::GetI2(type == TypeSkillItem::Skill
                                                 ? "ui_main_sidebar_collection_skill_description"
                                                 : "ui_main_sidebar_collection_item_description"));
}

void PopupGalleryInfoSkillAndItem::OnClosePopup() {
    CloseLayer(LayerType::PopupGalleryInfoSkillAndItem);
}

Task<> ShowPopupGalleryInfoSkillAndItem(TypeSkillItem type, Action<> onDone) {
    return OpenLayer<PopupGalleryInfoSkillAndItem>(
        ShowLayerData::NormalPopup(LayerType::PopupGalleryInfoSkillAndItem),
        [type](PopupGalleryInfoSkillAndItem& popup) { popup.SetupData(type); }, std::move(onDone));
}

}  // namespace menu
