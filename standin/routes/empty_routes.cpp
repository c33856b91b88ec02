// Routes without state. The client's logs are accepted and dropped.

#include "standin/routes/routes.h"

namespace standin {

Routes EmptyRoutes() {
    Routes routes;
    const auto answer = [&](Json data, Access needs, std::initializer_list<std::string_view> paths) {
        for (const auto path : paths) routes.push_back({path, [data](Call&) { return data; }, needs});
    };

    // No bytes are the wire form of any empty record or list.
    answer(ToJsonValue(New<Bytes>()), Access::Player, {ApiList::GetLeaderBoard});

    answer({}, Access::Open, {ApiList::LogLoadingStep});
    answer({}, Access::Player, {ApiList::LogMatchProgress, ApiList::LogTutStep});
    return routes;
}

}  // namespace standin
