#pragma once

#include "engine/Log.h"
#include "engine/services/Http.h"
#include "engine/services/Service.h"

namespace HttpUtils {

// What lies at the address; an empty text after a failure, which is logged.
inline Task<std::string> GetAsync(std::string address) {
    const HttpReply reply = co_await Service<Http>().Get(address);
    if (!reply.IsFine()) Log::Error(address, ": ", reply.error);
    co_return reply.IsFine() ? reply.body : "";
}

}   // namespace HttpUtils
