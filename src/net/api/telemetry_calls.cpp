/*
 * Posts reports on loading, matches, tutorials and ads, with no twin to stand in for the server.
 */
#include "net/api/telemetry_calls.h"

#include "net/api/call_sequence.h"

namespace net::ApiManager {

BytesCall LogLoadingStep(Shared<LogLoadingStepRequestData> request) {
    // Loading steps can be reported before there is a token, so this call doesn't ask for one.
    return Call<Shared<Bytes>>(Post(ApiList::LogLoadingStep, request).With(TokenStep::Skip).With(Retry::Plain));
}

BytesCall LogMatchProcess(Shared<LogMatchProgressRequestData> request) {
    return Call<Shared<Bytes>>(Post(ApiList::LogMatchProgress, request));
}

BytesCall LogTutStep(Shared<LogTutStepRequestData> request) {
    return Call<Shared<Bytes>>(Post(ApiList::LogTutStep, request).With(Retry::Plain));
}

ApiCall<Shared<LogAdRequestData>> UpdateAdsCounter(Shared<LogAdRequestData> request) {
    return CallForCode<Shared<LogAdRequestData>>(Post(ApiList::LogAdC, request));
}

}  // namespace net::ApiManager
