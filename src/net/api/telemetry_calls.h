#pragma once

#include "data/records/telemetry/reports.h"
#include "net/http/api_call.h"

/// Reports for the server's log. One that fails is not queued.
namespace net::ApiManager {

BytesCall LogLoadingStep(Shared<LogLoadingStepRequestData> request);
BytesCall LogMatchProcess(Shared<LogMatchProgressRequestData> request);
BytesCall LogTutStep(Shared<LogTutStepRequestData> request);
/// Only the return code, which is 500 when no reply came.
ApiCall<Shared<LogAdRequestData>> UpdateAdsCounter(Shared<LogAdRequestData> request);

}  // namespace net::ApiManager
