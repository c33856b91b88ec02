#pragma once

namespace data {

/// Flag for `WIRE(...).With(...)`: the dictionary travels in pair form although its types call for map form.
inline constexpr unsigned PairForm = 1U << 0;
/// The list is written without its null elements, which otherwise fail the write.
inline constexpr unsigned SkipsNulls = 1U << 1;

}  // namespace data
