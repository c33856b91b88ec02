#include "data/records/values/list_elements.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(DictionaryIntWrapper, WIRE(1, Dictionary));
DESCRIBE(StringPair, WIRE(1, Key), WIRE(2, Value));
DESCRIBE(StringTuple, WIRE(1, Item1), WIRE(2, Item2));

}  // namespace data
