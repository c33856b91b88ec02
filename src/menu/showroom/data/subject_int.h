#pragma once

#include <string_view>

#include "engine/core/handler.h"
#include "menu/layer.h"

namespace menu {

/// A number that tells its observers whenever it is set, also to the value that it had.
class SubjectInt {
public:
    explicit SubjectInt(int value) : _value(value) {}

    void SetValue(int value);
    int Value() const { return _value; }

    /// An observer that is attached already stays attached once.
    void Attach(Action<int> observer);
    void Detach(const Action<int>& observer);
    /// The last attached first. An observer may detach itself.
    void Notify();

private:
    int _value;
    std::vector<Action<int>> _observers;
};

namespace SubjectName {
/// All points of the player's own showroom.
inline constexpr std::string_view ShowRoomTotalDecorationPoint = "ShowRoomTotalDecorationPoint";
}  // namespace SubjectName

/// Numbers by name, for the whole run.
namespace SubjectIntManager {

void SetValue(std::string_view name, int value);
/// Begins at 0.
Shared<SubjectInt> GetSubject(std::string_view name);
/// Forgets them all.
void ManualReload();

}  // namespace SubjectIntManager
}  // namespace menu
