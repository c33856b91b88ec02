#include "menu/loading/retry_notice.h"

#include "engine/core/describe.h"
#include "engine/core/log.h"

namespace menu {

DESCRIBE(RetryNotice, FIELD(_panel), METHOD(Retry));

Task<> RetryNotice::Show() {
    Instance()->_panel->SetActive(true);
    return Instance()->_answer.GetTask();
}

Task<> RetryNotice::KeepTrying(std::string what, Handler<Task<>()> attempt) {
    while (attempt) {
        try {
            co_await attempt();
            co_return;
        } catch (const CancelledError&) {
            throw;
        } catch (...) {
            Log::Exception(what);
        }
        co_await Show();
    }
    throw CancelledError();
}

void RetryNotice::Retry() {
    _panel->SetActive(false);
    std::exchange(_answer, {}).Complete();
}

}  // namespace menu
