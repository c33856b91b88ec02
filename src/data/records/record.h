#pragma once

// What the header of a record needs. Its .cpp includes "data/wire/describe_record.h".
//
// A record is an aggregate with `DESCRIBED(X);` and value-initialised members. A nested record is a `Shared`, text is a
// `String`, a byte array is a `Shared<Bytes>`, and lists and arrays are a `List`. Where a member bears the name of a
// type, write that type as `data::Price` throughout the record.

#include <cstdint>

#include "data/layer.h"
#include "engine/core/date_time.h"
#include "engine/core/described.h"
#include "engine/core/dictionary.h"
#include "engine/core/list.h"
#include "engine/core/shared.h"
#include "engine/core/string.h"
