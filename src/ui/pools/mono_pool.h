#pragma once

#include <algorithm>
#include <vector>

#include "engine/core/list.h"
#include "engine/scene/instantiate.h"
#include "engine/tasks/task.h"
#include "engine/tasks/wait.h"
#include "ui/layer.h"

namespace ui {

/// The rows of a list that is filled again and again: `BeginSetup`, one `Get` for each row, then `EndSetup`, which
/// hides the rows that are left over. T is a component of the template. Its tasks end with the pool.
template <class T>
class MonoPool {
public:
    MonoPool() = default;
    MonoPool(Weak<T> mainPF, Weak<SceneMember> container) : _mainPF(mainPF), _container(container) {}

    /// Those handed out in this pass, in order.
    List<Weak<T>> Data() const { return _currentData; }
    /// All, in the order in which a pass hands them out.
    const std::vector<Weak<T>>& Holder() const { return _holder; }

    /// Makes `num` more items, unless the pool already has that many.
    void InitPool(int num) {
        if (std::ssize(_holder) >= num) return;
        for (int made = 0; made < num; ++made) Make(_container)->GetObject()->SetActive(false);
    }
    /// The same, one in each frame.
    Task<> InitPoolAsync(int num) {
        if (std::ssize(_holder) >= num) co_return;
        for (int made = 0; made < num; ++made) {
            const auto item = Make(_container);
            item->GetObject()->SetActive(false);
            co_await NextFrame(LifeWith(item));
        }
    }

    void BeginSetup() {
        _currentData.Clear();
        _temp.assign(_holder.rbegin(), _holder.rend());
    }
    Weak<T> Get(bool isActive = true, Weak<SceneMember> parent = {}) {
        if (!parent) parent = _container;
        if (!_temp.empty()) {
            const auto item = TakeFree();
            if (!parent || item->GetObject()->Parent() != parent->GetObject()) item->GetObject()->SetParent(parent);
            return HandOut(item, isActive);
        }
        if (_mainPF) return HandOut(Make(parent), isActive);

        Log::Error("Không tìm thấy _mainPF code kiểm tra");
        return nullptr;
    }
    /// A new item costs a frame, and one that is reused keeps its parent.
    Task<Weak<T>> GetAsync(bool isActive = true, Weak<SceneMember> parent = {}) {
        if (!_temp.empty()) co_return HandOut(TakeFree(), isActive);

        const auto item = Make(parent ? parent : _container);
        co_await NextFrame(LifeWith(item));
        co_return HandOut(item, isActive);
    }
    void EndSetup() { Hide(_temp); }

    /// Hides every item.
    void ReleasePool() { Hide(_holder); }
    void Invoke(const Action<Weak<T>>& action) const {
        for (const auto& item : _currentData) action(item);
    }
    /// Forgets an item and leaves it as it is. The next pass hands out the others in the opposite order.
    void ReleaseItem(Weak<T> elementToRemove) {
        std::erase(_holder, elementToRemove);
        std::ranges::reverse(_holder);
        _currentData.Remove(elementToRemove);
    }
    /// Forgets them all.
    void Dispose() {
        _holder.clear();
        _temp.clear();
        _currentData.Clear();
    }

private:
    static void Hide(std::vector<Weak<T>> items) {
        for (const auto& item : items) item->GetObject()->SetActive(false);
    }

    /// Cancelled once either is gone.
    CancellationToken LifeWith(Weak<T> item) const {
        return CancellationToken::OnDestructionOf(_life).Or(item->DestructionToken());
    }
    Weak<T> Make(Weak<SceneMember> parent) { return _holder.emplace_back(Instantiate(_mainPF, parent)); }
    Weak<T> TakeFree() {
        const auto item = _temp.back();
        _temp.pop_back();
        return item;
    }
    Weak<T> HandOut(Weak<T> item, bool isActive) {
        _currentData.Add(item);
        item->GetObject()->SetActive(isActive);
        return item;
    }

    Weak<T> _mainPF;
    Weak<SceneMember> _container;
    std::vector<Weak<T>> _holder;
    std::vector<Weak<T>> _temp;  ///< Still free in this pass; the last is next.
    List<Weak<T>> _currentData = List<Weak<T>>::New();
    Tracked _life;
};

}  // namespace ui
