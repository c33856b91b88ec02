/*
 * Turns the press of a button into one change of the account on the server. `Run` holds the
 * field's text against what `InputFor` asks for, then either shows the complaint or hands the
 * panel's tool a callback that starts `Perform`. `Perform` picks the request, and `CodeOf` cuts
 * replies of different types down to a `ReturnCode`, so that the tool has one kind of result to
 * deal with.
 */
#include "tools/panel/server_action.h"

#include "engine/core/describe.h"
#include "engine/text/parse.h"
#include "net/store/account/account.h"
#include "tools/panel/device_account_tool.h"
#include "tools/server/developer_operations.h"

namespace tools {

DESCRIBE_ENUM(ServerAction, AddCashAndGold, UnlockAllMap, UnlockAllCars, IgnoreMainMenuTutorial, RemoveAccount,
              GetAllAccessories, GetAccessoriesForCar, SetLevel, SetDayPlay, UpgradeAllCars, WinOnlineRaces,
              WinCampaignRaces, BuyDecorations, UpgradeLegendaryCars, MakeFriends);
DESCRIBE(ServerActionButton, FIELD(action), FIELD(input).Optional(), METHOD(Run));

namespace {

namespace Store = DataManagerStatic;

/// What an action makes of the field's text.
struct Input {
    int Least;
    const char* Complaint;
};

// An action without an entry here runs without a number, so one that uses its number in `Perform`
// needs a case. A car's ID may be any int, and only text that does not parse is refused. The
// others start at 1, so that 0 draws the complaint.
std::optional<Input> InputFor(ServerAction action) {
    switch (action) {
        case ServerAction::GetAccessoriesForCar: return Input{std::numeric_limits<int>::min(), "Please Enter CarID."};
        case ServerAction::SetLevel: return Input{1, "Please Enter Level."};
        case ServerAction::SetDayPlay:
        case ServerAction::WinOnlineRaces:
        case ServerAction::WinCampaignRaces:
        case ServerAction::MakeFriends: return Input{1, "Please enter a number."};
        default: return std::nullopt;
    }
}

// The call is taken by value because it has to live in the coroutine's frame during the wait. An
// empty reply becomes `NotFound`, which the caller cannot tell from a reply that carries that
// code.
template <class T>
Task<ReturnCode> CodeOf(ApiCall<T> call) {
    const auto reply = co_await call;
    co_return reply ? reply->returnCode : ReturnCode::NotFound;
}

// This is no coroutine: it passes on the task of the chosen request, so the exception at the end
// leaves the call itself and not a later wait.
Task<ReturnCode> Perform(ServerAction action, int number) {
    switch (action) {
        case ServerAction::AddCashAndGold: return CodeOf(Store::GetCashAndGold());
        case ServerAction::UnlockAllMap: return CodeOf(Store::UnlockAllMap());
        case ServerAction::UnlockAllCars: return CodeOf(Store::UnlockAllCar());
        case ServerAction::IgnoreMainMenuTutorial: return CodeOf(Store::IgnoreMainMenuTutorial());
        case ServerAction::RemoveAccount: return CodeOf(Store::DeleteAccount());
        case ServerAction::GetAllAccessories: return Store::AddAccessoryAll();
        case ServerAction::GetAccessoriesForCar: return Store::AddAccessoryCar(number);
        case ServerAction::SetLevel: return CodeOf(Store::SetAccountLevel(number));
        case ServerAction::SetDayPlay: return CodeOf(Store::SetDayPlay(number));
        case ServerAction::UpgradeAllCars: return CodeOf(Store::UpMaxLevelAllCar());
        // One number fills both arguments: 5 gives `SetProfilePvPStat(5, 5)`.
        case ServerAction::WinOnlineRaces: return Store::SetProfilePvPStat(number, number);
        case ServerAction::WinCampaignRaces: return Store::SetProfilePvEStat(number, number);
        case ServerAction::BuyDecorations: return Store::SetAvatarFrameRegion();
        case ServerAction::UpgradeLegendaryCars: return Store::UpgradeAllLegendaryCars();
        case ServerAction::MakeFriends: return CodeOf(Store::SetAutoFriend(FriendStatus::Accept, number));
    }
    // Reached only by a value that is none of the enumerators.
    throw RangeError("There is no such action");
}

}  // namespace

void ServerActionButton::Run() {
    const auto tool = DeviceAccountTool::Instance();
    const auto wanted = InputFor(action);
    // The field is optional. A button without one has no number, which is fine unless its action
    // wants one; then the complaint shows.
    const auto number = input ? ParseNumber<int>(input->GetText()) : std::nullopt;
    if (wanted && (!number || *number < wanted->Least)) return tool->ShowNotification(wanted->Complaint);

    // The callback copies the action and the number instead of holding on to the button, so it
    // does not depend on the button's lifetime. The 0 only reaches actions that ignore the number,
    // since the check above has returned for the rest.
    tool->RunServerAction(Find<Button>(), [action = action, number] { return Perform(action, number.value_or(0)); });
}

}  // namespace tools
