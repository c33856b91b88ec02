#pragma once

#include <deque>

#include "engine/tasks/wait.h"
#include "social/layer.h"

namespace social {

/// The replies to one kind of request. The server answers in order, so each goes to the oldest request that has none.
template <class T>
class AwaitedReplies {
public:
    static constexpr float PatienceSeconds = 5;

    /// For a request that has just been sent. Absent when no reply comes in time, and when it cannot be read.
    Task<Shared<T>> Next() {
        const auto request = New<Request>();
        _requests.push_back(request);
        co_await WaitUntil([request] { return request->IsAnswered; }).OrAfter(PatienceSeconds);
        co_return request->Reply;
    }

    void Deliver(Shared<T> reply) {
        if (_requests.empty()) return;
        *_requests.front() = {std::move(reply), true};
        _requests.pop_front();
    }

    /// The connection is lost, and with it the replies.
    void Abandon() {
        while (!_requests.empty()) Deliver(nullptr);
    }

private:
    struct Request {
        Shared<T> Reply;
        bool IsAnswered = false;
    };

    std::deque<Shared<Request>> _requests;
};

}  // namespace social
