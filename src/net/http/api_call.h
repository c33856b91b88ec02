#pragma once

#include "data/records/api/http_response.h"
#include "engine/tasks/task.h"
#include "net/layer.h"

namespace net {

/// The server's envelope, whatever its return code, or the one that the offline twin made. Absent when neither
/// answered. `ApiReply<>` is one whose data nobody reads.
template <class T = Json>
using ApiReply = Shared<HttpResponse<T>>;

template <class T = Json>
using ApiCall = Task<ApiReply<T>>;

/// A call whose data is a record in wire form, for the caller to decode. The comment on an endpoint names the record.
using BytesCall = ApiCall<Shared<Bytes>>;

}  // namespace net
