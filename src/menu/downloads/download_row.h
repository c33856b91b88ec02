#pragma once

#include <optional>
#include <utility>

#include "engine/core/string.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "net/download/download_manager.h"

namespace menu {

/// One bundle on the download screen: its name, progress and speed, and the one button that suits its state.
class FileItemScrollViewRow : public Component {
public:
    DESCRIBED(FileItemScrollViewRow);

    void SetData(Shared<FileInfo> entry, BundleKind kind);

    void ClickDownload();
    void ClickPause();
    void ClickResume();
    void ClickQueue();

    Action<> SocketO_DownloadFileStateChanged;

private:
    using DrawnState = std::pair<FileInfo::StateType, StateType>;

    void EachFrame() override;

    DrawnState CurrentState() const;
    void SetOpState();
    void ShowNames();
    void OnUpdate();
    std::string GetTitleI2() const;
    /// Whether the player may not stop this bundle.
    bool DisableBtn() const { return fileInfo->autoDownload && _protectedBundles.Contains(fileInfo->bundleName); }
    bool HasProgress() const { return fileInfo->downloadFile && fileInfo->downloadFile->Progress() > 0; }
    void TrackingEvent(std::string_view state) const;

    Weak<Image> iconImg;
    Weak<Text> titleTxt;
    Weak<Text> nameTxt;
    Weak<Text> sizeTxt;
    Weak<Text> stateTxt;
    Weak<SceneObject> DownloadedTxt;
    Weak<SceneObject> slideObj;  ///< Holds the bar, the size and the speed.
    Weak<Transform> totalBar;
    Weak<SceneObject> downloadBtn;
    Weak<SceneObject> pauseBtn;
    Weak<SceneObject> resumeBtn;
    Weak<SceneObject> queueBtn;
    Weak<SceneObject> doneBtn;
    List<String> _protectedBundles;

    Shared<FileInfo> fileInfo;
    BundleKind _kind = BundleKind::Map;
    DrawnState _drawn;
    std::int64_t preLoadedSize = 0;  ///< At the last refresh of the texts.
    float _t = 0;                    ///< Seconds since then.
};

}  // namespace menu
