#pragma once

#include <array>
#include <cstddef>
#include <vector>

namespace engine {

/// Tells how loud the ear finds a sound, by the weighting that broadcasters have agreed on, in LUFS. It is for the
/// tools that make and judge sounds; the game has no use for it.
class LoudnessMeter {
public:
    enum class Speakers {
        Good,   ///< Such as headphones.
        Phone,  ///< Hardly anything is left below 500 Hz, or above 8 kHz.
    };

    static constexpr float Silence = -70;

    explicit LoudnessMeter(int rate, Speakers speakers = Speakers::Good);

    /// The next frame, with full scale at 1. A mono sound comes from both sides.
    void Add(float left, float right);

    /// Of all that was added, without its pauses.
    float Overall() const;
    /// Of the loudest fifth of a second, which is about how long the ear takes to judge a sound.
    float Loudest() const;

private:
    /// A filter of the second order. `above`, `around` and `below` are the shares that it lets through on each side of
    /// `hertz`.
    class Filter {
    public:
        Filter(int rate, double hertz, double resonance, double above, double around, double below);
        double Pass(double value);

    private:
        std::array<double, 3> _forward;
        std::array<double, 2> _back;
        std::array<double, 2> _state{};
    };

    std::vector<double> PowerOfSpans(std::size_t blocks, std::size_t step) const;

    std::array<std::vector<Filter>, 2> _filters;  ///< Of the left and of the right.
    std::vector<double> _blocks;                  ///< The mean power of each twentieth of a second.
    int _blockFrames;
    int _framesInBlock = 0;
};

}  // namespace engine
