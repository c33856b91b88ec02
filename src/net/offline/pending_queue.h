#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "data/records/api/local_api_data.h"
#include "data/wire/any_record.h"
#include "net/offline/data_files.h"
#include "services/events/slots.h"

/// How a queued call is sent to its route again. They answer whether the server has accepted it, and may throw
/// `ServerFault`.
namespace services::EventManager {

inline constexpr Provider<Task<bool>(String)> GetApiAsync;
inline constexpr Provider<Task<bool>(AnyRecord, String)> PostApiAsync;

}  // namespace services::EventManager

namespace net::LocalDatabaseManager {

/// The server is there, and fails at this very call.
class ServerFault : public Error {
public:
    explicit ServerFault(bool isForGood) : Error("The server has failed at the call"), IsForGood(isForGood) {}

    bool IsForGood;  ///< It does not know the route, as long as it is this server.
};

/// A waiting call does not count any longer, so the player is again as the server has it.
inline constexpr services::Multicast<> OnCallGivenUp;
/// The server has answered a call that was set aside, which the player may not show any more.
inline constexpr services::Multicast<> OnLateAnswer;

/// One account's calls that the server has not heard yet, oldest first. The file is read once; from then on the list
/// in memory counts, so an entry whose write failed is still sent.
class PendingQueue : public Tracked {
public:
    /// `mayBeSent` is asked before each call, and ends the pass when it says no.
    PendingQueue(Shared<DataFiles> files, Handler<bool()> mayBeSent);

    const List<Shared<LocalAPIData>>& LocalAPIDatas() const { return _calls; }
    /// Whether any call is still to count.
    bool IsWaiting() const;
    /// The same, or there is one that was set aside earlier and that this run has not tried yet.
    bool HasCallsToSend() const;

    /// Keeps a copy, because the request's records may become part of the player's state and change. It takes the place
    /// of an entry with the same id.
    void Append(const Shared<LocalAPIData>& call);

    /// Leaves the call out of every pass, because it is being sent by itself.
    void Hold(const String& requestId) { _held.insert(requestId.Str()); }
    /// Removes it once it has been answered, and otherwise gives it to the next pass.
    void LetGo(const String& requestId, bool isAnswered);

    /// Sends the calls, and removes each as soon as the server has answered it in any way. One that gets no reply is
    /// passed over; the third in a row ends the pass. One at which the server keeps failing, or whose route it lacks,
    /// is set aside, and tried once in each run from then on. While a pass runs, this gives that one.
    Task<> SendLocalData();

    /// Writes again if the last write failed.
    void Flush();

    /// Forgets the calls without a write, for an account whose files are deleted.
    void Discard();

private:
    enum class Fate { Answered, Unanswered, Failed, Impossible };

    void DropUnknownCalls();
    void NameCallsOfEarlierVersions();
    static Task<Fate> Send(Shared<LocalAPIData> call);
    Task<> Replay();
    void NoteFailure(const Shared<LocalAPIData>& call, bool isForGood);
    void Store();

    Shared<DataFiles> _files;
    Handler<bool()> _mayBeSent;
    List<Shared<LocalAPIData>> _calls;
    Task<> _replay;
    std::set<std::string> _held;
    std::map<std::string, std::vector<float>> _failures;  ///< When the server has failed at each call, by its id.
    bool _isStored = true;
};

}  // namespace net::LocalDatabaseManager
