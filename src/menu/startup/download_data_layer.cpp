#include "menu/startup/download_data_layer.h"

#include "common/events/channels.h"
#include "common/events/static_event_broker.h"
#include "common/flow/guarded_calls.h"
#include "common/time/delays.h"
#include "data/config/car_queries.h"
#include "data/config/config_store.h"
#include "data/config/game_flags.h"
#include "data/device/config.h"
#include "data/records/player/player_data.h"
#include "data/records/player/setting_config.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/loading/open.h"
#include "menu/shared/events/screen_events.h"
#include "menu/shared/texts/startup_texts.h"
#include "menu/startup/account_choice.h"
#include "menu/startup/bundle_fonts.h"
#include "menu/startup/config_update.h"
#include "menu/startup/device_quality.h"
#include "menu/startup/first_screen.h"
#include "menu/startup/open.h"
#include "net/api/startup_calls.h"
#include "net/download/download_bundle_helper.h"
#include "net/download/download_manager.h"
#include "net/offline/local_account.h"
#include "net/store/account/account.h"
#include "net/store/account/progress_reports.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/menu_slots.h"
#include "net/store/player.h"
#include "net/store/progress/collection.h"
#include "net/store/social/profile.h"
#include "race/session/session_slots.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/analytics/parameter_names.h"
#include "services/analytics/value_names.h"
#include "services/cache/game_cache.h"
#include "services/cache/menu_entry.h"
#include "services/events/loading_events.h"
#include "services/race/game_mode_controller.h"
#include "services/user/user_data.h"
#include "social/chat_lite_net_lib_manager.h"
#include "ui/layers/full_screen_block.h"
#include "ui/popups/popup_ok_helper.h"

namespace menu {
namespace {

namespace StepName = FirebaseManager::ValueName;

constexpr float progressPerAPI = 0.125f;
constexpr float AnalyticsWaitSeconds = 5;
constexpr float FinalReportSeconds = 0.5f;

void FirebaseLogLoadingScreenStep(std::string_view step) {
    FirebaseManager::FirebaseLogEvent(FirebaseManager::EventName::LOGIN_LOADING_STEP,
                                      FirebaseManager::ParameterName::STEP_NAME, step);
}

Task<> LogFirebaseAfterLogoDissapeared() {
    if (!FirebaseManager::FirebaseInitialized())
        co_await WaitUntil(&FirebaseManager::FirebaseInitialized).OrAfter(AnalyticsWaitSeconds);

    if (FirebaseManager::FirebaseInitialized()) {
        FirebaseLogLoadingScreenStep(StepName::START_AFTER_LOGO);
    } else {
        Log::Info("Timeout reached! Firebase can't be initialized!");
    }
}

void SendReport(LoadingStep step) {
    QuorUtilGP::TryCatch([step] { DataManagerStatic::LogLoadingStep(static_cast<int>(step)); });
}

/// Sends the last report a while later, when the start-up screen has mostly gone.
Task<> SendFinalReport() {
    co_await WaitSeconds(FinalReportSeconds);
    SendReport(LoadingStep::Final);
}

bool NeedsTutorial() {
    return !DataManagerStatic::PlayerData()->HasCompletedTutorialOne && GetCurrentStage() <= 1;
}

}  // namespace

DESCRIBE(DownloadDataLayer, FIELD(versionTxt), FIELD(loadingObj), FIELD(tutorialTextObj), FIELD(_cameraModeDataConfig),
         FIELD(unsafeobj), FIELD(FontAssets), FIELD(FontAssetReferenceTs), FIELD(isDestroyLayer));

void DownloadDataLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::BundleDownloading += Bind(this, &DownloadDataLayer::BundleDownloading);
    MenuSlots::CountLoggedLoadingStep.Set(Bind(this, [this] { ++logCount; }));
    Run();
}

void DownloadDataLayer::WhenDestroyed() {
    ChannelCenter::Invoke(Channels::CompleteDownloadData);
    SendLoadingFinalToServer();
}

Task<> DownloadDataLayer::Run() {
    const std::vector<Task<>> work{LoadBundleFonts(FontAssets, FontAssetReferenceTs),
                                   KeepTrying("Start-up", Bind(this, &DownloadDataLayer::Start))};
    co_await WhenAll(work);
    co_await NextFrame();
    ChannelCenter::Invoke(Channels::StartDownloadData);
}

Task<> DownloadDataLayer::Start() {
    try {
        co_return co_await Init();
    } catch (const CancelledError&) {
        throw;
    } catch (...) {
        if (!HasUpdatedDesign() || _isAccountRefused) throw;
        Log::Exception("Start-up with an updated design");
    }
    auto& isBuiltInAskedFor = ConfigData::Flags().LocalConfig;
    isBuiltInAskedFor = true;
    ConfigData::Install(nullptr);  // As at the first attempt.
    try {
        co_await Init();
    } catch (...) {
        isBuiltInAskedFor = false;  // It was not the design.
        throw;
    }
}

Task<> DownloadDataLayer::Init() {
    _progress = 0;
    BeginReports();
    versionTxt->SetText(VersionLine(StartupText("ui_loading_version")));
    Report(LoadingStep::ShowVersionLocal);

    const auto request = ApiManager::MakeVersionRequest();
    co_await GetServerVersion(request);
    co_await EndStep(LoadingStep::GetServerVersion, StepName::STEP_GET_SERVER_VERSION);
    co_await CheckFileConfig(request);
    if (HasUpdatedDesign() && !ConfigData::GetCarAccountNewInfo()) throw MissingError("The first car's design");
    co_await EndStep(LoadingStep::CheckFileConfig, StepName::STEP_CHECK_FILE_CONFIG);
    co_await InitAPI();
    co_await EndStep(LoadingStep::InitAPI, StepName::STEP_INIT_API);

    const bool isPlayerChoosing = co_await ChooseAccount();
    co_await EndStep(LoadingStep::GetAccounts);
    if (isPlayerChoosing) co_return;

    const bool mayPlay = co_await GetAccount();
    co_await EndStep(LoadingStep::GetAccount, StepName::STEP_GET_ACCOUNT);
    if (!mayPlay) co_return PopupOkHelper::ShowPopupOk(Terms::Get("code_PopupContent_AccountIsBanned"));

    co_await GetOtherPlayerData();
    co_await EndStep(LoadingStep::GetOtherPlayerData, StepName::STEP_GET_OTHER_PLAYER_DATA);
    InitDownloadManager();
    co_await EndStep(LoadingStep::InitDownloadManager, StepName::STEP_INIT_DOWNLOAD_MANAGER);
    StartChatServer();
    co_await EndStep(LoadingStep::StartChatServer, StepName::STEP_START_CHAT_SERVER);

    Guarded("Loading the camera mode", [this] { LoadCameraModeDataConfig(); });
    co_await Pause();
    Guarded("Loading the graphics setting", &LoadGraphicSetting);
    co_await Pause();

    co_await OpenGame();
    SendLoadingFinalToServer();
    FirebaseManager::ValueName::ResetStep();
}

void DownloadDataLayer::BeginReports() {
    StopRoutines();  // The reports of an earlier attempt.
    logCount = 0;
    SendReport(LoadingStep::StartAfterLogo);
    LogFirebaseAfterLogoDissapeared();
}

Task<> DownloadDataLayer::InitAPI() {
    Log::Info("Start: init API");
    co_await EventManager::InitApiAsync();
    co_await Pause();
    Log::Info("End: init API");
}

Task<bool> DownloadDataLayer::GetAccount() {
    Log::Info("Start: get account");
    const auto reply = co_await DataManagerStatic::GetAccount();
    Log::Info("End: get account");

    if (reply && reply->returnCode == ReturnCode::AccountRestricted) co_return false;
    _isAccountRefused = !DataManagerStatic::PlayerData() && reply && !reply->isLocal;
    if (!DataManagerStatic::PlayerData()) throw MissingError("The player's state could not be loaded");
    co_return true;
}

Task<> DownloadDataLayer::GetOtherPlayerData() {
    Log::Info("Start: get other player data");
    if (!co_await DataManagerStatic::GetOtherPlayerData()) {
        _progress += progressPerAPI;
        co_await DataManagerStatic::GetDailyGiftData();
    }
    co_await DataManagerStatic::LoadCollectionDataAsync();
    co_await NextFrame();
    co_await DataManagerStatic::LoadRoutineTriggerDataAsync(true);
    Log::Info("End: get other player data");
}

void DownloadDataLayer::InitDownloadManager() {
    Log::Info("Start: init download manager");
    DownloadManager::Instance()->InitResource();
    SessionSlots::Current().HasBundleByModel = &DownloadBundleHelper::HasBundleByModel;
    Log::Info("End: init download manager");
}

void DownloadDataLayer::StartChatServer() {
    Log::Info("Start: start chat server");
    if (const auto link = ChatLiteNetLibManager::Instance()) link->InitializeChatServer();
    Log::Info("End: start chat server");
}

void DownloadDataLayer::LoadCameraModeDataConfig() {
    _cameraModeDataConfig->SetValue(UserData::SettingData()->CameraMode);
    Report(LoadingStep::LoadCameraModeDataConfig);
}

Task<> DownloadDataLayer::OpenGame() {
    const auto player = DataManagerStatic::PlayerData();
    MenuFeatures::SetVoiceChatUser.CallIfSet(player->AccountId, player->NickName);
    if (ConfigData::Flags().LoadTutorial) {
        Log::Warning("đang vào tutorial bằng account tool!");
        co_return LoadTutorial();
    }

    if (LocalDatabaseManager::HasServerAccountId(*player)) Config::SetAccountID(player->AccountId);
    if (NeedsTutorial()) {
        LoadTutorial();
    } else {
        co_await ShowDefaultLayer();
    }
}

void DownloadDataLayer::LoadTutorial() {
    _progress += progressPerAPI;
    GameModeController::SetGameMode(GameMode::PvE);

    Log::Info("[LoadTutorial] download bundle");
    DownloadManager::DownloadAllBundles();

    GameCache::Current().RootDowloadDataLayerObj = GetObject()->Root();
    Scenes::KeepAcrossLoads(this);
    tutorialTextObj->SetActive(true);
    Log::Info("[LoadTutorial] load scene");
    EventManager::LoadTutorial();
}

Task<> DownloadDataLayer::ShowDefaultLayer() {
    if (const auto block = FullScreenBlock::Instance()) block->Lock();
    MenuEntry::Current().SetLayerToShowOnExit(OutGameLayer::MainMenuLayer);
    const bool isMenuReady = co_await ShowLayerDefaultOverride();

    DownloadManager::DownloadAllBundles();
    _progress += progressPerAPI;
    if (const auto block = FullScreenBlock::Instance()) block->Unlock();
    if (isMenuReady) Broker().OnCompleteLoadingMainMenu.Raise();
    for (const auto& object : unsafeobj) object->SetActive(true);
    if (isDestroyLayer && IsAlive()) Destroy(GetObject());
}

Wait DownloadDataLayer::EndStep(LoadingStep step, std::string_view analyticsStep) {
    DestructionToken().ThrowIfCancelled();
    _progress += progressPerAPI;
    Report(step);
    if (!analyticsStep.empty()) FirebaseLogLoadingScreenStep(analyticsStep);
    return Pause();
}

Wait DownloadDataLayer::Pause() const {
    return WaitFrames(DelayFrame, DestructionToken());
}

void DownloadDataLayer::Report(LoadingStep step) {
    Helper::WaitUntil(
        this, [this, step] { return logCount == static_cast<int>(step) - 1; }, [step] { SendReport(step); });
}

void DownloadDataLayer::SendLoadingFinalToServer() {
    if (std::exchange(done, true)) return;
    FirebaseLogLoadingScreenStep(StepName::FINAL);
    SendFinalReport();
}

}  // namespace menu
