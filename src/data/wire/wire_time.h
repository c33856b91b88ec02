#pragma once

#include "data/wire/wire_input.h"
#include "data/wire/wire_output.h"
#include "engine/core/date_time.h"

// A time is a message with a count and the largest unit in which the count is whole. A date-time counts from 1970.

namespace data::wire {

void WriteTime(Output& output, int field, TimeSpan span);
void WriteTime(Output& output, int field, DateTime time);

/// Both take the field whose header was just read, and throw `FormatError` for a time that does not fit. A span may
/// also come as its ticks in eight bytes.
TimeSpan ReadTimeSpan(Input& input);
DateTime ReadDateTime(Input& input);

}  // namespace data::wire
