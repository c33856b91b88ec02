#pragma once

#include <array>
#include <cstddef>
#include <vector>

namespace engine {

/// A vector for use on the spot, in code that runs every frame. It starts empty, with the memory of one that has ended,
/// so after the first few uses it allocates nothing. Any number may be alive at once, on any thread.
template <class T>
class Scratch : public std::vector<T> {
public:
    Scratch() {
        if (auto& [memory, count] = TheSpares(); count > 0) this->swap(memory[--count]);
    }
    Scratch(Scratch&&) noexcept = default;

    ~Scratch() {
        this->clear();
        auto& [memory, count] = TheSpares();
        if (this->capacity() > 0 && count < memory.size()) this->swap(memory[count++]);
    }

private:
    struct Spares {
        std::array<std::vector<T>, 16> Memory;
        std::size_t Count = 0;
    };

    /// Not a `Global`, since it holds no state, only room.
    static Spares& TheSpares() {
        thread_local Spares spares;
        return spares;
    }
};

}  // namespace engine
