#include "tools/panel/build_log_utilities.h"

#include "engine/core/log.h"
#include "engine/platform/platform.h"

namespace tools {

void BuildLogUtilities::ExportLastBuildLog(const Files::Path& log, const std::string& fileName,
                                           const Files::Path& savePath) {
    if (!Files::Exists(log)) return Log::Error("Không tìm thấy file Editor.log để tạo build log");

    const std::string line(79, '-');
    const auto text = Files::ReadText(log);
    const auto begin = text.rfind(line + "\r\nBuild Report");
    const auto end = begin == std::string::npos ? begin : text.find(line, begin + 1);
    if (end == std::string::npos) return Log::Error("Không tìm thấy build report trong file log");

    const auto folder = savePath.empty() ? Platform::PersistentFolder() : savePath;
    Files::Write(folder / (fileName + ".txt"), text.substr(begin, end - begin));
    Log::Info("Xuất Build Report thành công");
}

}  // namespace tools
