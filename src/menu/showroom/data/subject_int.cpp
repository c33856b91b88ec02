#include "menu/showroom/data/subject_int.h"

#include <algorithm>
#include <map>

#include "engine/core/global.h"

namespace menu {
namespace {

using Subjects = std::map<std::string, Shared<SubjectInt>, std::less<>>;

}  // namespace

void SubjectInt::SetValue(int value) {
    _value = value;
    Notify();
}

void SubjectInt::Attach(Action<int> observer) {
    if (!std::ranges::count(_observers, observer)) _observers.push_back(std::move(observer));
}

void SubjectInt::Detach(const Action<int>& observer) {
    if (const auto found = std::ranges::find(_observers, observer); found != _observers.end()) _observers.erase(found);
}

void SubjectInt::Notify() {
    for (auto index = _observers.size(); index-- > 0;) {
        if (index >= _observers.size()) continue;
        const auto observer = _observers[index];
        observer(_value);
    }
}

void SubjectIntManager::SetValue(std::string_view name, int value) {
    GetSubject(name)->SetValue(value);
}

Shared<SubjectInt> SubjectIntManager::GetSubject(std::string_view name) {
    auto& subject = Global<Subjects>()[std::string(name)];
    if (!subject) subject = New<SubjectInt>(0);
    return subject;
}

void SubjectIntManager::ManualReload() {
    Global<Subjects>().clear();
}

}  // namespace menu
