#pragma once

/// The time that the server and the clients of an online game share, in seconds since the server started.
namespace engine::NetworkTime {

/// On a client 0 until it is known, and standing still while there is no connection.
double Now();
/// To the server and back.
double RoundTripSeconds();

}  // namespace engine::NetworkTime
