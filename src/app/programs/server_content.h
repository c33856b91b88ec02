#pragma once

#include "data/device/config.h"
#include "data/rules/social/banned_words.h"
#include "engine/content/bytes_asset.h"
#include "engine/content/content.h"
#include "engine/platform/platform.h"
#include "engine/text/encoding.h"
#include "services/settings/deployment.h"
#include "standin/server_options.h"

namespace app {

/// Takes what the stand-in server must share with the game from the mounted content: secrets, design files and bundles.
/// "settings.json" in the data folder overrides the secrets.
inline void ReadServerContent(standin::ServerOptions& options) {
    using data::UploadFileType;
    options.ClientId = services::Deployment::Get("ClientId");
    options.SecretKey = services::Deployment::Get("SecretKey");
    options.VersionPassword = services::Deployment::Get("VersionPassword");
    options.SocialKey = services::Deployment::Get("SocialKey");
    options.BannedWords =
        engine::TextOf(engine::Content::Load<engine::BytesAsset>(data::BannedWords::ContentKey)->Data);
    for (const auto& [type, key] : {std::pair{UploadFileType::ShareData, data::Config::NameFileSharedData},
                                    {UploadFileType::BattleData, data::Config::NameFileBattleData},
                                    {UploadFileType::MetaData, data::Config::NameFileMetaData},
                                    {UploadFileType::SchedulerData, "scheduler_data.bytes"}}) {
        options.DesignFiles[type] = engine::Content::Load<engine::BytesAsset>(key)->Data;
    }
    if (options.BundleFolder.empty()) options.BundleFolder = engine::Platform::ReadOnlyFolder() / "bundles";
}

}  // namespace app
