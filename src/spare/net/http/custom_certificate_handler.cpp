#include "spare/net/http/custom_certificate_handler.h"

#include "engine/core/log.h"

namespace net {

Task<Http::Response> CustomCertificateHandler::Send(Http::Request request) const {
    request.ExtraCertificateFile = _certPath;
    auto response = co_await Http::Send(std::move(request));
    if (response.Failed == Http::Failure::Certificate) Log::Error("SSL Certificate error: {}", response.Error);
    co_return response;
}

}  // namespace net
