#include "menu/profile/profile_texts.h"

#include "common/text/ui_text_content.h"
#include "data/config/shop_queries.h"
#include "data/records/values/price.h"
#include "data/rules/player/profile_texts.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"
#include "menu/profile/events.h"
#include "menu/profile/open.h"
#include "menu/shared/prices/checkout.h"
#include "net/store/account/player_lookups.h"
#include "net/store/player.h"
#include "net/store/social/profile.h"
#include "services/events/player_events.h"
#include "services/events/store_events.h"
#include "services/sound/sound_manager.h"
#include "social/chat_filter.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

void ShowFeedback(std::string_view term) {
    ShowPopupFeedback(UITextContent::GetI2(term));
}

}  // namespace

DESCRIBE(ProfileChangeNameLayer, FIELD(_freeButton), FIELD(_goldButton), FIELD(_goldText), FIELD(_nameInputField),
         FIELD(_nameIncorrectFormText), FIELD(_duplicateNameText), FIELD(_freeText), FIELD(soundEnoughCurrency),
         FIELD(soundNotEnoughtCurrency), METHOD(OnNameChange), METHOD(OnApplyClicked), METHOD(OnLayerClose));
DESCRIBE(ProfileChangeDescriptionLayer, FIELD(DescriptionInputField), FIELD(RestrictionText),
         METHOD(OnDescriptionChange), METHOD(OnApplyNewDescription), METHOD(OnLayerClose));

void ProfileChangeNameLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::UpdateLocalDataDone += Bind(this, &ProfileChangeNameLayer::ShowPrice);
}

void ProfileChangeNameLayer::InitLayer() {
    ShowPrice();
    _nameInputField->SetText(DataManagerStatic::NickName());
    OnNameChange(_nameInputField->GetText());
}

void ProfileChangeNameLayer::ShowPrice() {
    const bool isFree = DataManagerStatic::PlayerChangeNameTimes() < 1;
    _freeButton->GetObject()->SetActive(isFree);
    _goldButton->GetObject()->SetActive(!isFree);
    _goldText->SetText(std::to_string(Price()));
}

int ProfileChangeNameLayer::Price() {
    const auto price = ConfigData::GetChangeNickNamePrice(DataManagerStatic::PlayerChangeNameTimes());
    return price ? price->Gold : 0;
}

void ProfileChangeNameLayer::OnNameChange(std::string newText) {
    const int length = Strings::Length(newText);
    if (length > Rules::MostNicknameLength)
        _nameInputField->SetTextWithoutNotify(Strings::Substring(newText, 0, Rules::MostNicknameLength));
    for (const auto& button : {_freeButton, _goldButton}) button->SetInteractable(length >= Rules::LeastNicknameLength);
    ShowFault(_freeText);
}

void ProfileChangeNameLayer::ShowFault(Weak<SceneObject> fault) {
    for (const auto& line : {_freeText, _nameIncorrectFormText, _duplicateNameText}) line->SetActive(line == fault);
}

void ProfileChangeNameLayer::OnApplyClicked() {
    // A phone's keyboard ends the word that it suggests with a space, which nobody sees.
    const auto name = Strings::Trim(_nameInputField->GetText());
    _nameInputField->SetTextWithoutNotify(name);
    if (!Rules::IsNickname(name) || ChatFilter::ContainsBannedWord(name)) return ShowFault(_nameIncorrectFormText);
    OnApplyNewName();
}

Task<> ProfileChangeNameLayer::OnApplyNewName() {
    ShowFault(_freeText);
    const String newName = _nameInputField->GetText(), oldName = DataManagerStatic::NickName();
    // Only the server says whether the gold is there.
    const Bill bill{.Explain = Bind(this, &ProfileChangeNameLayer::Explain)};
    if (!co_await CheckOut(bill, [=] { return DataManagerStatic::ChangeNickName(newName); })) co_return;

    EventManager::OnChangeNameSuccess.Raise(newName);
    EventManager::OnChangeNickNameSuccessLocal.Raise(oldName, newName);
    EventManager::OnPlayerChangeInformation.Raise();
    SoundManager::Instance()->PlayOneShotFx(soundEnoughCurrency);
    ShowFeedback("ui_popup_fb_name_change");
    CloseLayer(LayerType::ProfileChangeNameLayer);
}

void ProfileChangeNameLayer::Explain(ReturnCode refusal) {
    switch (refusal) {
        case ReturnCode::NotEnoughGold:
            OfferRest({.Costs = {{CurrencyId::Gold, Price()}},
                       .ShortfallId = "103_1__10",
                       .RefusedSound = soundNotEnoughtCurrency});
            break;
        case ReturnCode::AlreadyExisted:
            SoundManager::Instance()->PlayOneShotFx(soundNotEnoughtCurrency);
            ShowFault(_duplicateNameText);
            break;
        case ReturnCode::InvalidNickname: ShowFault(_nameIncorrectFormText); break;
        default: TellOfRefusal();
    }
}

void ProfileChangeNameLayer::OnLayerClose() {
    CloseTopLayer();
}

void ProfileChangeDescriptionLayer::InitLayer() {
    DescriptionInputField->SetText(QuorUtils::GetPlayerDescription());
    OnDescriptionChange(DescriptionInputField->GetText());
}

void ProfileChangeDescriptionLayer::OnDescriptionChange(std::string newText) {
    constexpr int most = Rules::MostDescriptionLength;
    const int length = std::min(Strings::Length(newText), most);
    if (Strings::Length(newText) > most)
        DescriptionInputField->SetTextWithoutNotify(Strings::Substring(newText, 0, most));
    const auto count = Format("{0}/{1}", length, most);
    RestrictionText->SetText(length < most ? count : Format("<color=red>{0}</color>", count));
}

Task<> ProfileChangeDescriptionLayer::OnApplyNewDescription() {
    String text = DescriptionInputField->GetText();
    if (ChatFilter::ContainsBannedWord(text)) co_return ShowFeedback("Profile/DescriptionWrong");
    if (text.IsNullOrEmpty()) text = UITextContent::GetI2("ui_main_profile_describes_default_self");
    ReturnCode code{};
    {
        const ResponseCover cover;
        code = co_await DataManagerStatic::ChangeProfileDescriptionAsync(text);
    }
    if (code != ReturnCode::OK) co_return TellOfRefusal();
    ShowFeedback("ui_popup_fb_description_change");
    CloseLayer(LayerType::ProfileChangeDescriptionLayer);
}

void ProfileChangeDescriptionLayer::OnLayerClose() {
    CloseTopLayer();
}

Task<> ShowProfileChangeName(Action<> onDone) {
    return OpenLayer<ProfileChangeNameLayer>(
        ShowLayerData::NormalPopup(LayerType::ProfileChangeNameLayer),
        [](ProfileChangeNameLayer& layer) { layer.InitLayer(); }, std::move(onDone));
}

Task<> ShowProfileChangeDescription(Action<> onDone) {
    return OpenLayer<ProfileChangeDescriptionLayer>(
        ShowLayerData::NormalPopup(LayerType::ProfileChangeDescriptionLayer),
        [](ProfileChangeDescriptionLayer& layer) { layer.InitLayer(); }, std::move(onDone));
}

}  // namespace menu
