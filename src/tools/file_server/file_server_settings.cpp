#include "tools/file_server/file_server_settings.h"

#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/text/parse.h"
#include "services/settings/settings_file.h"

namespace tools {

DESCRIBE(FileServerSettings, FIELD(FtpIP), FIELD(Port), FIELD(GameAcronymName), FIELD(User), FIELD(Password),
         FIELD(ConfigFolder), FIELD(TimeoutSeconds), FIELD(ConfigTarget));

class BuiltInFileServer : public Asset {
public:
    DESCRIBED(BuiltInFileServer);

    FileServerSettings Settings;
};

DESCRIBE(BuiltInFileServer, FIELD(Settings));

FileServerSettings FileServerSettings::Read() {
    const auto builtIn = Content::Load<BuiltInFileServer>("FileServerSettings")->Settings;
    const auto own = ReadSettingsFile("file_server.json");
    const auto text = [&](const std::string& name, const std::string& usual) { return own.GetOrDefault(name, usual); };
    return {.FtpIP = text("FtpIP", builtIn.FtpIP),
            .Port = ToNumber<int>(text("Port", std::to_string(builtIn.Port))),
            .GameAcronymName = text("GameAcronymName", builtIn.GameAcronymName),
            .User = text("User", builtIn.User),
            .Password = text("Password", builtIn.Password),
            .ConfigFolder = text("ConfigFolder", builtIn.ConfigFolder),
            .TimeoutSeconds = builtIn.TimeoutSeconds,
            .ConfigTarget = text("ConfigTarget", builtIn.ConfigTarget)};
}

}  // namespace tools
