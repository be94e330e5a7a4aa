#include "engine/services/Http.h"

#include <cctype>

Task<HttpReply> Http::Send(HttpRequest request) {
    HttpReply reply;
    if (answer) {
        reply = answer(request);
    } else {
        reply.error = "there is no connection";
    }
    sent.push_back(std::move(request));
    co_await NextFrame();
    co_return reply;
}

Task<HttpReply> Http::Get(std::string address, HttpRequest::Pairs query) {
    HttpRequest request;
    request.address = std::move(address);
    request.query = std::move(query);
    return Send(std::move(request));
}

Task<HttpReply> Http::Post(std::string address, HttpRequest::Pairs form, HttpRequest::Pairs headers) {
    HttpRequest request;
    request.address = std::move(address);
    request.form = std::move(form);
    request.headers = std::move(headers);
    return Send(std::move(request));
}

std::string Http::Encode(std::string_view text) {
    constexpr char digits[] = "0123456789ABCDEF";
    std::string encoded;
    for (char c : text) {
        auto byte = static_cast<unsigned char>(c);
        if ((byte < 128 && std::isalnum(byte)) || c == '-' || c == '_' || c == '.' || c == '~') {
            encoded += c;
        } else {
            encoded += {'%', digits[byte >> 4], digits[byte & 15]};
        }
    }
    return encoded;
}

std::string Http::Encode(const HttpRequest::Pairs& pairs) {
    std::string encoded;
    for (auto& [name, value] : pairs) {
        if (!encoded.empty()) encoded += '&';
        encoded += Encode(name) + '=' + Encode(value);
    }
    return encoded;
}
