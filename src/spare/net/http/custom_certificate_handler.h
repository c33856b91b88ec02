#pragma once

#include <string>
#include <utility>

#include "engine/net/http.h"
#include "net/layer.h"

namespace net {

/// Sends requests that trust one certificate beside the system's. Its dates and host name are checked as ever.
class CustomCertificateHandler {
public:
    /// A PEM file.
    explicit CustomCertificateHandler(std::string certPath) : _certPath(std::move(certPath)) {}

    /// Logs a refused certificate.
    Task<Http::Response> Send(Http::Request request) const;

private:
    std::string _certPath;
};

}  // namespace net
