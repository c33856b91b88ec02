#pragma once

#include <string>

#include "engine/gui/controls/button.h"
#include "engine/gui/controls/dropdown.h"
#include "engine/platform/files.h"
#include "tools/layer.h"

namespace tools {

/// Replaces the three configuration files in a folder by those of a packed one, or throws an `Error` and replaces none.
/// The unpacked JSON stays in the data folder. Any thread may call it.
void InstallConfiguration(const Files::Path& packed, const Files::Path& dataFolder, const Files::Path& target);

/// Puts a design configuration from the in-house file server into the game, which uses it from its next start on.
class DeviceAccountTool_DownloadConfig : public Component {
public:
    DESCRIBED(DeviceAccountTool_DownloadConfig);

private:
    void WhenCreated() override;

    Task<> UpdateFolder();
    Task<> UpdateFile();
    Task<> OnDownloadButtonClicked();
    /// Returns the notice that tells how it went.
    Task<std::string> Download();

    std::string CurrentFolder() const;
    std::string CurrentFile() const;

    Weak<Dropdown> downloadFolder;
    Weak<Dropdown> downloadFile;
    Weak<Button> downloadButton;
};

}  // namespace tools
