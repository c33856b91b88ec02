#pragma once

#include <coroutine>

namespace engine {

class RoutineRun;

/// A place in a `WaitList`. It leaves the list by itself when it is destroyed.
class WaitLink {
public:
    WaitLink() = default;
    WaitLink(const WaitLink&) = delete;
    ~WaitLink() { Unlink(); }

    void Unlink() {
        _previous->_next = _next;
        _next->_previous = _previous;
        _previous = _next = this;
    }

private:
    friend class WaitList;

    WaitLink* _previous = this;
    WaitLink* _next = this;
};

/// The base of every awaiter: one suspended task or routine. It lives in the coroutine's frame, so waiting allocates
/// nothing, and a routine that is stopped in mid-wait leaves nothing behind.
class Waiter : public WaitLink {
public:
    /// Call this from `await_suspend`.
    template <class Promise>
    void Hold(std::coroutine_handle<Promise> coroutine) {
        _coroutine = coroutine;
        if constexpr (requires { coroutine.promise().Run; }) _run = coroutine.promise().Run;
    }

    /// Lets the coroutine go on if `isReady` says so. Either may destroy this waiter.
    template <class Ready>
    void ResumeIf(Ready isReady) {
        ResumeIf([](void* ready) { return (*static_cast<Ready*>(ready))(); }, &isReady);
    }

private:
    void ResumeIf(bool (*isReady)(void*), void* context);

    std::coroutine_handle<> _coroutine;
    RoutineRun* _run = nullptr;
};

/// Coroutines that wait for the same thing, in the order in which they came.
class WaitList {
public:
    WaitList() = default;
    ~WaitList() {
        while (TakeFirst()) {
        }
    }

    bool IsEmpty() const { return _ends._next == &_ends; }

    void Add(WaitLink& link) {
        link.Unlink();
        link._previous = _ends._previous;
        link._next = &_ends;
        link._previous->_next = link._next->_previous = &link;
    }

    /// Null when the list is empty.
    WaitLink* TakeFirst() {
        if (IsEmpty()) return nullptr;

        WaitLink* const first = _ends._next;
        first->Unlink();
        return first;
    }

    /// Resumes those that `isReady` picks; all in the list must be of class W. One that begins to wait meanwhile is
    /// left for the next call.
    template <class W, class Ready>
    void ResumeWhere(Ready isReady) {
        WaitList pending;
        WaitList kept;
        pending.TakeAll(*this);
        while (!pending.IsEmpty()) {
            auto& waiter = static_cast<W&>(*pending._ends._next);
            kept.Add(waiter);
            waiter.ResumeIf([&] { return isReady(waiter); });
        }
        kept.TakeAll(*this);
        TakeAll(kept);
    }

    void ResumeAll() {
        ResumeWhere<Waiter>([](const Waiter&) { return true; });
    }

private:
    void TakeAll(WaitList& other) {
        while (WaitLink* const link = other.TakeFirst()) Add(*link);
    }

    WaitLink _ends;
};

}  // namespace engine
