#include "ui/popups/no_internet.h"

#include "common/text/ui_text_content.h"
#include "data/config/config_store.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"
#include "net/store/menu_slots.h"
#include "ui/layers/open_layer.h"

namespace ui {
namespace {

std::string OfflineNotice(const std::string& message) {
    return Strings::ToUpper(message.empty() ? UITextContent::GetI2("ui_popup_noti_content_connection_error") : message);
}

}  // namespace

/// On the persistent root: lets the player's store say that the server is out of reach.
class NoInternetSlots : public Component {
public:
    DESCRIBED(NoInternetSlots);

private:
    void WhenCreated() override {
        MenuSlots::ForceNoInternetPopup.Set([] { NoInternetHelper::CheckNoInternet({}, {}, {}, true); });
        MenuSlots::CheckNoInternetInMacth.Set([] { NoInternetHelper::CheckNoInternetInMacth(); });
    }
};

DESCRIBE(NoInternetSlots);
DESCRIBE(PopupNoInternetLayer, FIELD(_closeBtn), FIELD(_retryBtn), FIELD(_titleTextContentTxt), METHOD(ClickBtnClose),
         METHOD(OnCloseAction));
DESCRIBE(NoInternetUpdate, FIELD(noInternetImage).Optional());

void PopupNoInternetLayer::WhenCreated() {
    LayerBase::WhenCreated();
    for (const auto& button : {_closeBtn, _retryBtn})
        button->OnClick += Bind(this, &PopupNoInternetLayer::ClickBtnClose);
}

void PopupNoInternetLayer::SetData(PopupNoInternetData data) {
    _titleTextContentTxt->SetText(OfflineNotice(data.Message));
    _closeAction = std::move(data.CloseAction);
}

void PopupNoInternetLayer::ClickBtnClose() {
    // Closing comes first, or it would close whatever the action opens.
    CloseTopLayer();
    OnCloseAction();
}

Task<> ShowPopupNoInternet(std::string message, Action<> onClose, Action<> onDone) {
    const auto setUp = [onClose, message](PopupNoInternetLayer& layer) { layer.SetData({onClose, message}); };
    return OpenLayer<PopupNoInternetLayer>(ShowLayerData::NormalPopup(LayerType::PopupNoInternetLayer), setUp,
                                           std::move(onDone));
}

bool NoInternetHelper::CheckNoInternet(std::string title, Action<> onOpen, Action<> onOkButtonClick, bool isForceShow) {
    if (!ConfigData::NoInternet() && !isForceShow) return false;

    onOpen();
    ShowPopupNoInternet(std::move(title), std::move(onOkButtonClick));
    return true;
}

bool NoInternetHelper::CheckNoInternetInMacth(std::string title, Action<> onOpen) {
    return ConfigData::NoInternet() && Guarded("CheckNoInternetInMacth", [&] {
               onOpen();
               OnCheckNoInternet.Raise(OfflineNotice(title));
           });
}

void NoInternetUpdate::LateInFrame() {
    if (noInternetImage) noInternetImage->SetEnabled(ConfigData::NoInternet());
}

}  // namespace ui
