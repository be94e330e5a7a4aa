#pragma once

#include "engine/services/Http.h"

#include <memory>

// Real requests. Each has a thread of its own, so that slow servers hold up neither the game nor the loading
// of scenes. Only http and https are spoken, and certificates are checked.
class CurlHttp : public Http {
public:
    // Ends the requests that are still on their way.
    ~CurlHttp() override;
    Task<HttpReply> Send(HttpRequest request) override;

private:
    struct Transfer;
    std::vector<std::shared_ptr<Transfer>> transfers;
};
