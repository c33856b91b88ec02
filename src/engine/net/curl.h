#pragma once

#include <memory>
#include <mutex>

#include <curl/curl.h>

/// What the transfers of this folder share of libcurl.
namespace engine {

template <auto Free>
struct CurlDeleter {
    void operator()(auto* handle) const { Free(handle); }
};
using CurlHandle = std::unique_ptr<CURL, CurlDeleter<curl_easy_cleanup>>;

/// Any thread may call this, before its first transfer.
inline void InitialiseCurl() {
    static std::once_flag initialised;
    std::call_once(initialised, [] { curl_global_init(CURL_GLOBAL_DEFAULT); });
}

}  // namespace engine
