#pragma once

/// The priorities of the race's virtual cameras.
namespace race::CameraPriority {

inline constexpr int CutSceneOver = -10;
inline constexpr int Standby = -1;
inline constexpr int Released = 1;
inline constexpr int Driving = 10;
inline constexpr int Finish = 20;
inline constexpr int AboveFinish = 21;
inline constexpr int Orbit = 25;
inline constexpr int Tutorial = 1000;

}  // namespace race::CameraPriority
