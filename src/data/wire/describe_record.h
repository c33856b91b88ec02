#pragma once

// What the .cpp of a record needs to list its members:
//
//     DESCRIBE(Price, WIRE(1, Cash), WIRE(2, Gold));
//
// - `FIELD(member)` is a member that JSON carries and the wire does not. `.Named("friend")` renames one in JSON.
// - A dictionary with int or text keys whose values are not collections travels in map form, any other in pair form.
//   `.With(PairForm)` forces pair form.
// - A derived record lists only its own members, and travels in its base's field 100. The base needs a virtual
//   destructor.

#include "data/wire/field_flags.h"
#include "engine/core/describe.h"
