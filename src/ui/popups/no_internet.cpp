#include "ui/popups/no_internet.h"

#include <optional>
#include <utility>

#include "common/events/static_event_broker.h"
#include "common/text/ui_text_content.h"
#include "data/config/config_store.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/scene.h"
#include "engine/text/strings.h"
#include "net/api/session.h"
#include "net/api/tapped_calls.h"
#include "net/offline/pending_queue.h"
#include "net/offline/refused_saves.h"
#include "net/store/account/lost_changes.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"
#include "ui/popups/response_loading_layer.h"

namespace ui {
namespace {

std::string OfflineNotice(const std::string& message) {
    return Strings::ToUpper(message.empty() ? UITextContent::GetI2("ui_popup_noti_content_connection_error") : message);
}

}  // namespace

/// On the persistent root: tells the player when nobody has answered a tap, or has refused it, and when nothing is
/// saved.
class NoInternetSlots : public Component {
public:
    DESCRIBED(NoInternetSlots);

private:
    void WhenCreated() override {
        ApiManager::OnTapRepeated += Bind(this, &NoInternetSlots::CoverRepeats);
        ApiManager::OnTapUnanswered += Bind(this, &NoInternetSlots::TellOfSilence);
        ApiManager::OnTapRefused += &TellOfRefusal;
        // A tap would change what is being fetched.
        DataManagerStatic::LostChanges::OnSettling += Bind(this, &NoInternetSlots::CoverWhile);
        DataManagerStatic::LostChanges::OnSettled += Bind(this, &NoInternetSlots::KeepPromise);
        LocalDatabaseManager::OnCallGivenUp += Bind(this, [this] { _hasGivenUp = true; });
        // A start takes over the server's player while it loads, so that nothing is left to settle.
        common::Broker().OnCompleteLoadingMainMenu += Bind(this, [this] {
            if (!ApiManager::TappedCalls::IsChangeLost()) KeepPromise();
        });
        LocalDatabaseManager::OnSaveRefused += Bind(this, &NoInternetSlots::TellOfFullDisk);
    }

    /// The screen may have asked without a cover, as it hoped for an answer at once. But whoever has closed the spinner
    /// is somewhere else by now.
    void CoverRepeats(bool isUnderWay) {
        const auto spinner = Scenes::Find<ResponseLoadinglayer>(Inactive::Include);
        CoverWhile(isUnderWay && !(spinner && spinner->HasJustBeenClosed()));
    }

    void CoverWhile(bool isUnderWay) {
        _cover.reset();
        if (isUnderWay) _cover.emplace();
    }

    /// The one place that tells of it, so no screen needs words of its own.
    void TellOfSilence(bool mayBeDone) {
        _hasPromisedTruth = _hasPromisedTruth || mayBeDone;
        const auto message = mayBeDone                        ? UITextContent::GetI2("Popups/Unanswered")
                             : ApiManager::IsAccountUnknown() ? UITextContent::GetI2("Popups/UnknownAccount")
                                                              : std::string();
        ShowPopupNoInternet(message, {});
    }

    /// In the menu, where the player can leave the game for it. Each save fails, so only now and then.
    void TellOfFullDisk() {
        constexpr double secondsBetween = 60;
        if (!LayerManager::Instance() || Time::PreciseUnscaledNow() < _nextDiskNotice) return;
        _nextDiskNotice = Time::PreciseUnscaledNow() + secondsBetween;
        ShowPopupFeedback(UITextContent::GetI2("Popups/NotSaved"));
    }

    void KeepPromise() {
        if (std::exchange(_hasGivenUp, false)) ShowPopupFeedback(UITextContent::GetI2("Popups/GivenUp"));
        if (!std::exchange(_hasPromisedTruth, false)) return;

        const auto popup = Scenes::Find<PopupNoInternetLayer>();
        if (popup && IsPopupNoInternetOpen() && popup->Says(UITextContent::GetI2("Popups/Unanswered")))
            CloseLayer(LayerType::PopupNoInternetLayer);
        ShowPopupFeedback(UITextContent::GetI2("Popups/AnsweredAgain"));
    }

    std::optional<ResponseCover> _cover;
    double _nextDiskNotice = 0;
    bool _hasGivenUp = false;        ///< Something that was done offline does not count.
    bool _hasPromisedTruth = false;  ///< The player has read that the account will show what was done.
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

bool PopupNoInternetLayer::Says(const std::string& message) const {
    return _titleTextContentTxt->GetText() == OfflineNotice(message);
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

bool IsPopupNoInternetOpen() {
    return LayerManager::Instance()->GetShowingLayerType().Contains(LayerType::PopupNoInternetLayer);
}

bool NoInternetHelper::CheckNoInternet(std::string title, Action<> onOpen, Action<> onOkButtonClick, bool isForceShow) {
    if (!ConfigData::NoInternet() && !isForceShow) return false;

    onOpen();
    ShowPopupNoInternet(std::move(title), std::move(onOkButtonClick));
    return true;
}

bool NoInternetHelper::CheckNoInternetInMacth(std::string title, Action<> onOpen, Action<> onOkButtonClick) {
    return ConfigData::NoInternet() && Guarded("CheckNoInternetInMacth", [&] {
               onOpen();
               OnCheckNoInternet.Raise(OfflineNotice(title), onOkButtonClick);
           });
}

void NoInternetUpdate::LateInFrame() {
    if (noInternetImage) noInternetImage->SetEnabled(ConfigData::NoInternet());
}

}  // namespace ui
