#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "engine/tasks/wait.h"
#include "social/layer.h"

namespace social {

/// The replies to one kind of request. Some requests get none, and no packet says which one it answers. So a reply goes
/// to all who wait for what it tells, and a request that has waited in vain is forgotten.
template <class T>
class AwaitedReplies {
public:
    static constexpr float PatienceSeconds = 5;
    using Fit = std::function<bool(const T& reply)>;

    /// For a request that has just been sent. Absent when no reply that fits comes in time.
    Task<Shared<T>> Next(Fit fits = [](const T&) { return true; }) {
        const auto request = New<Request>();
        request->Fits = std::move(fits);
        _requests.push_back(request);
        co_await WaitUntil([request] { return request->IsOver; }).OrAfter(PatienceSeconds);
        request->IsOver = true;
        co_return request->Reply;
    }

    void Deliver(const Shared<T>& reply) {
        for (const auto& request : std::exchange(_requests, {})) {
            if (request->IsOver) continue;
            if (reply && request->Fits(*reply)) {
                request->Reply = reply;
                request->IsOver = true;
            } else {
                _requests.push_back(request);
            }
        }
    }

    /// The connection is lost, and with it the replies.
    void Abandon() {
        for (const auto& request : std::exchange(_requests, {})) request->IsOver = true;
    }

private:
    struct Request {
        Fit Fits;
        Shared<T> Reply;
        bool IsOver = false;
    };

    std::vector<Shared<Request>> _requests;
};

}  // namespace social
