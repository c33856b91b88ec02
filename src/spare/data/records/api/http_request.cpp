#include "spare/data/records/api/http_request.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(CheckBanRequestData, FIELD(NickName), FIELD(Code));

}  // namespace data
