#pragma once

#include "common/components/singleton.h"
#include "engine/core/date_time.h"
#include "engine/core/dictionary.h"
#include "engine/core/string.h"
#include "menu/layer.h"

namespace menu {

/// What a device remembers of an account's visits: when each showroom last paid the visitor.
struct ShowRoomLocalData {
    DESCRIBED(ShowRoomLocalData);

    void AddReceiveTimes(const String& otherAccountId);
    /// Those of today, by UTC. Older ones are forgotten.
    Dictionary<String, DateTime> GetReceiveTimes();

    Dictionary<String, DateTime> ReceiveTimes;
};

/// Keeps that record between visits.
class ShowRoomLocalDataManager : public MonoSingleton<ShowRoomLocalDataManager> {
public:
    DESCRIBED(ShowRoomLocalDataManager);

    /// Changes are saved when the showroom closes, or by `SaveData`. One that cannot be read counts as none.
    Shared<ShowRoomLocalData> GetShowRoomLocalData();
    void SaveData() const;
    void DeleteData();

private:
    void WhenStarted() override { GetShowRoomLocalData(); }
    void WhenDestroyed() override;

    std::string _playerId;
    Shared<ShowRoomLocalData> _showRoomLocalData;
};

}  // namespace menu
