#pragma once

#include "data/records/record.h"
#include "data/wire/any_record.h"

namespace data {

/// A call that was made offline and waits to be replayed. It has a request, the request's bytes, or neither.
struct LocalAPIData {
    DESCRIBED(LocalAPIData);

    AnyRecord reqData{};
    String apiName{};  ///< A route of `ApiList`.
    Shared<Bytes> bytes{};
    String requestId{};  ///< The same for every send, so that the server can count the call once.
    bool isSetAside{};   ///< The server has failed at it again and again. It holds up nothing any more.
};

}  // namespace data
