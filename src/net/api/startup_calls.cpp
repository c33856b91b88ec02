/*
 * Makes the calls of start-up: the version check, the design files, the configuration and the
 * player's data. The version check and the downloads skip the token step, so they can run before
 * log-in. The downloads share one coroutine and give null on failure, while the other calls return
 * a reply from the call sequence.
 */
#include "net/api/startup_calls.h"

#include "data/device/config.h"
#include "net/api/call_sequence.h"
#include "net/offline/fetch_twins.h"
#include "services/settings/deployment.h"

namespace net::ApiManager {
namespace {

// The coroutine keeps its own `request` and `progress` across the await, but `route` is only a
// view, so its text must still exist when the endpoint is built.
Task<Shared<Bytes>> DownloadDesignFile(std::string_view route, Shared<GetVersionRequestData> request,
                                       Action<float> progress) {
    const auto endpoint =
        PostFullJson(route, request).Within(30).EvenOffline().With(TokenStep::Skip).With(Retry::Plain);
    const auto outcome = co_await ExchangeFile(endpoint.Reporting(progress));
    // Null when no reply came, so callers must test before they read the file.
    co_return outcome.Reply ? outcome.Reply->data : nullptr;
}

}  // namespace

Shared<GetVersionRequestData> MakeVersionRequest() {
    return New<GetVersionRequestData>(
        {.DeviceId = Config::Current().DeviceId, .User = "Tessaloon", .Pass = Deployment::Get("VersionPassword")});
}

ApiCall<Shared<GetVersionResponseData>> GetVersion(Shared<GetVersionRequestData> request) {
    // With a 5 s limit and no retry, start-up doesn't wait long for a dead server; the twin gets
    // the same request.
    return Call<Shared<GetVersionResponseData>>(
        Post(ApiList::GetVersion, request).Within(5).With(TokenStep::Skip).With(Retry::Never),
        Twin(LocalDatabaseManager::GetVersion, request));
}

Task<Shared<Bytes>> GetMetaFileCollection(Shared<GetVersionRequestData> request, Action<float> progress) {
    return DownloadDesignFile(ApiList::GetMetaFileCollection, request, progress);
}

Task<Shared<Bytes>> GetBattleDataByte(Shared<GetVersionRequestData> request, Action<float> progress) {
    return DownloadDesignFile(ApiList::GetBattleData, request, progress);
}

Task<Shared<Bytes>> GetShareDataByte(Shared<GetVersionRequestData> request, Action<float> progress) {
    return DownloadDesignFile(ApiList::GetSharedData, request, progress);
}

BytesCall GetConfigInfo(Shared<GetConfigInfoRequestData> request, std::string baseAddress) {
    // Goes to the address given by the caller, not to the server chosen by the preference.
    return Call<Shared<Bytes>>(
        PostProtobuf(ApiList::GetConfigInfo, request).At(baseAddress).EvenOffline().With(Retry::Plain).ThenGet());
}

BytesCall GetPlayerData(Shared<GetPlayerDataRequestDatas> request) {
    return Call<Shared<Bytes>>(Post(ApiList::GetPlayerData, request).With(TokenStep::RequireTwice).ThenGet(),
                               Twin(LocalDatabaseManager::GetLocalAccount));
}

BytesCall GetOtherPlayerData() {
    return Call<Shared<Bytes>>(Get(ApiList::GetOtherPlayerData).With(TwinAnswers::Offline),
                               Twin(LocalDatabaseManager::GetOtherPlayerData));
}

}  // namespace net::ApiManager
