#pragma once

namespace data {

/// Flag for `WIRE(...).With(...)`: the dictionary travels in pair form although its types call for map form.
inline constexpr unsigned PairForm = 1U << 0;

}  // namespace data
