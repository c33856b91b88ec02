#pragma once

#include "common/layer.h"

namespace common {

/// Keeps a flag set for as long as it lives, so that a call that fails does not leave it set.
class Busy {
public:
    explicit Busy(bool& flag) : _flag(flag) { _flag = true; }
    ~Busy() { _flag = false; }
    Busy(const Busy&) = delete;

private:
    bool& _flag;
};

}  // namespace common
