#include "menu/downloads/download_row.h"

#include "engine/content/content.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/render/sprite.h"
#include "engine/scene/transform.h"
#include "engine/text/strings.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"

namespace menu {
namespace {

struct TabWords {
    int TabType;
    const char* TitleTerm;
    const char* TrackingFormat;
};

TabWords WordsFor(BundleKind kind) {
    switch (kind) {
        case BundleKind::Map: return {0, "ui_main_sidebar_download_title_map", "ui_download_map_{0}_{1}"};
        case BundleKind::Car: return {1, "ui_main_sidebar_download_title_car", "ui_download_car_ {0}_{1}"};
        case BundleKind::Other: return {3, "ui_downloadmanager_other", "ui_download_other_{0}_{1}"};
    }
    throw ArgumentError("Invalid tabType");
}

const std::string& NameTerm(const FileInfo& entry) {
    return entry.cellName.empty() ? entry.bundleName : entry.cellName;
}

}  // namespace

DESCRIBE(FileItemScrollViewRow, FIELD(iconImg), FIELD(titleTxt), FIELD(nameTxt), FIELD(sizeTxt), FIELD(stateTxt),
         FIELD(DownloadedTxt), FIELD(slideObj), FIELD(totalBar), FIELD(downloadBtn), FIELD(pauseBtn), FIELD(resumeBtn),
         FIELD(queueBtn), FIELD(doneBtn), FIELD(_protectedBundles), METHOD(ClickDownload), METHOD(ClickPause),
         METHOD(ClickResume), METHOD(ClickQueue));

void FileItemScrollViewRow::SetData(Shared<FileInfo> entry, BundleKind kind) {
    fileInfo = std::move(entry);
    _kind = kind;
    if (const auto icon = Content::Find<Sprite>(fileInfo->downloadManagerSprite)) iconImg->SetSprite(icon);
    if (fileInfo->downloadFile) preLoadedSize = fileInfo->downloadFile->loadedSize;
    ShowNames();
    SetOpState();
    OnUpdate();
}

void FileItemScrollViewRow::ClickDownload() {
    TrackingEvent("download");
    DownloadManager::Instance()->OnAddQueue(fileInfo);
}

void FileItemScrollViewRow::ClickPause() {
    TrackingEvent("pause");
    fileInfo->Pause();
}

void FileItemScrollViewRow::ClickResume() {
    TrackingEvent("resume");
    DownloadManager::Instance()->OnAddQueue(fileInfo);
}

void FileItemScrollViewRow::ClickQueue() {
    TrackingEvent("queue");
    HasProgress() ? fileInfo->Pause() : fileInfo->Remove();
}

void FileItemScrollViewRow::EachFrame() {
    if (!fileInfo) return;
    if (CurrentState() != _drawn) SetOpState();

    _t += Time::Delta();
    if (_t <= 1) return;
    _t -= 1;
    OnUpdate();
}

FileItemScrollViewRow::DrawnState FileItemScrollViewRow::CurrentState() const {
    return {fileInfo->state, fileInfo->downloadFile ? fileInfo->downloadFile->State() : StateType::None};
}

void FileItemScrollViewRow::SetOpState() {
    using enum FileInfo::StateType;
    _drawn = CurrentState();
    SocketO_DownloadFileStateChanged();

    const auto [state, transfer] = _drawn;
    if (state == Fail) return;

    const bool isLoading = state == Queue && transfer == StateType::Loading;
    const bool isWaiting = state == Queue && !isLoading;
    downloadBtn->SetActive(state == None);
    pauseBtn->SetActive(isLoading && !DisableBtn());
    resumeBtn->SetActive(state == Pause && !DisableBtn());
    queueBtn->SetActive(isWaiting);
    doneBtn->SetActive(state == Complete);
    DownloadedTxt->SetActive(state == Complete);
    slideObj->SetActive(isLoading || state == Pause || (isWaiting && HasProgress()));
}

void FileItemScrollViewRow::ShowNames() {
    const std::string name = Terms::Get(NameTerm(*fileInfo));
    nameTxt->SetText(name.empty() ? Strings::ToUpper("? " + NameTerm(*fileInfo)) : name);

    const std::string title = GetTitleI2();
    titleTxt->SetText(title);
    titleTxt->GetObject()->SetActive(!title.empty());
}

void FileItemScrollViewRow::OnUpdate() {
    const auto file = fileInfo->downloadFile;
    const std::int64_t size = file ? file->size : fileInfo->size;
    const std::int64_t loaded = file ? file->loadedSize : 0;
    const bool isLoading = file && file->State() == StateType::Loading;

    const auto sizes = Format("{0} / {1}", FileInfo::ToSizeStr(loaded), FileInfo::ToSizeStr(size));
    sizeTxt->SetText(size < 1 ? "" : file ? sizes : FileInfo::ToSizeStr(size));
    stateTxt->SetText(isLoading ? FileInfo::ToSizeStr(std::max<std::int64_t>(loaded - preLoadedSize, 0)) + "/S" : "");
    totalBar->SetLocalScale({file ? file->Progress() : 0, 1, 1});
    preLoadedSize = loaded;
}

std::string FileItemScrollViewRow::GetTitleI2() const {
    const int position = GetObject()->SiblingIndex() + 1;
    try {
        return Format(Terms::Get(WordsFor(_kind).TitleTerm), position);
    } catch (const FormatError&) {
        return Format("Bundle {0}", position);
    }
}

void FileItemScrollViewRow::TrackingEvent(std::string_view state) const {
    const auto words = WordsFor(_kind);
    Log::Info("[Tracking Bundle] {}_{}_{}", words.TabType, words.TrackingFormat, state);
    FirebaseManager::UILogEvent(FirebaseManager::EventName::UI_DOWNLOADMANAGER, words.TrackingFormat,
                                Terms::Get(NameTerm(*fileInfo), Terms::English), state);
}

}  // namespace menu
