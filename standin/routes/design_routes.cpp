// Versions and configuration files. The client asks for these before it has a token.

#include "data/records/account/upload.h"
#include "standin/routes/routes.h"

namespace standin {

template <>
inline constexpr std::size_t MostBodyBytes<UploadRequestData> = 4 << 20;

namespace {

template <class Request>
void RequirePassword(const Call& call, const Request& request) {
    Require(request.Pass == call.Options.VersionPassword, ReturnCode::NotAllowed);
}

/// The client has a default for the feature switches.
GetVersionResponseData GetVersion(Call& call, const GetVersionRequestData& request) {
    RequirePassword(call, request);
    return {.versionData = call.Design.Versions()};
}

template <UploadFileType type>
Shared<Bytes> DownloadFile(Call& call, const GetVersionRequestData& request) {
    RequirePassword(call, request);
    return New<Bytes>(call.Design.Read(type));
}

Shared<Bytes> GetFileConfigData(Call& call, const GetFileRequestData& request) {
    RequirePassword(call, request);
    return New<Bytes>(call.Design.Read(request.fileType));
}

Shared<Bytes> GetConfigInfo(Call& call, const GetConfigInfoRequestData& request) {
    RequirePassword(call, request);
    return Wire(New<GetConfigInfoResponseData>({call.Design.ConfigId()}));
}

Shared<Bytes> UploadFileData(Call& call, const UploadRequestData& request) {
    RequirePassword(call, request);
    Require(call.Options.IsForDevelopers, ReturnCode::NotAllowed);
    call.Design.Replace(request.fileType, *request.data);
    return Wire(New<UploadResponseData>({true}));
}

}  // namespace

Routes DesignRoutes() {
    return {
        On(ApiList::GetVersion, GetVersion, Access::Open),
        On(ApiList::GetMetaFileCollection, DownloadFile<UploadFileType::MetaData>, Access::Open, ReplyForm::Bare),
        On(ApiList::GetSharedData, DownloadFile<UploadFileType::ShareData>, Access::Open, ReplyForm::Bare),
        On(ApiList::GetBattleData, DownloadFile<UploadFileType::BattleData>, Access::Open, ReplyForm::Bare),
        On(ApiList::UploadFileData, UploadFileData, Access::Open, ReplyForm::Bare),
        On(ApiList::GetFileConfigData, GetFileConfigData),
        On(ApiList::GetConfigInfo, GetConfigInfo),
    };
}

}  // namespace standin
