#include "menu/loading/retry_notice.h"

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "menu/loading/open.h"

namespace menu {

DESCRIBE(RetryNotice, FIELD(_panel), METHOD(Retry));

Task<> RetryNotice::Show() {
    _panel->SetActive(true);
    return _answer.GetTask();
}

Task<> ShowRetryNotice() {
    return RetryNotice::Instance()->Show();
}

Task<> KeepTrying(std::string what, Handler<Task<>()> attempt) {
    while (attempt) {
        try {
            co_await attempt();
            co_return;
        } catch (const CancelledError&) {
            throw;
        } catch (...) {
            Log::Exception(what);
        }
        co_await ShowRetryNotice();
    }
    throw CancelledError();
}

void RetryNotice::Retry() {
    _panel->SetActive(false);
    std::exchange(_answer, {}).Complete();
}

}  // namespace menu
