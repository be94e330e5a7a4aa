#include "engine/services/CurlHttp.h"

#include "engine/Engine.h"

#include <curl/curl.h>

#include <atomic>
#include <thread>

struct CurlHttp::Transfer {
    HttpRequest request;
    HttpReply reply;   // whole once `done` is set
    std::atomic<bool> done = false;
    std::atomic<bool> cancelled = false;
    std::thread thread;

    void Run();
    void Prepare(CURL* curl, curl_slist* headers);
    static size_t Receive(char* data, size_t size, size_t count, void* self);
    static int MayGoOn(void* self, curl_off_t, curl_off_t, curl_off_t, curl_off_t);
};

size_t CurlHttp::Transfer::Receive(char* data, size_t size, size_t count, void* self) {
    auto* transfer = static_cast<Transfer*>(self);
    if (transfer->reply.body.size() + size * count > transfer->request.largestReply) return 0;
    transfer->reply.body.append(data, size * count);
    return size * count;
}

int CurlHttp::Transfer::MayGoOn(void* self, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    return static_cast<Transfer*>(self)->cancelled ? 1 : 0;
}

void CurlHttp::Transfer::Prepare(CURL* curl, curl_slist* headers) {
    std::string address = request.address;
    if (!request.query.empty()) {
        address += address.find('?') == std::string::npos ? '?' : '&';
        address += Encode(request.query);
    }
    curl_easy_setopt(curl, CURLOPT_URL, address.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(curl, CURLOPT_SSL_VERIFYPEER, 1L);
    curl_easy_setopt(curl, CURLOPT_SSL_VERIFYHOST, 2L);
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeOut * 1000));
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
    if (!request.form.empty()) curl_easy_setopt(curl, CURLOPT_COPYPOSTFIELDS, Encode(request.form).c_str());
    if (!request.body.empty()) curl_easy_setopt(curl, CURLOPT_COPYPOSTFIELDS, request.body.c_str());
    if (!request.method.empty()) curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, request.method.c_str());
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, MayGoOn);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, this);
}

void CurlHttp::Transfer::Run() {
    std::unique_ptr<CURL, void (*)(CURL*)> curl(curl_easy_init(), curl_easy_cleanup);
    curl_slist* headers = nullptr;
    for (auto& [name, value] : request.headers) {
        headers = curl_slist_append(headers, (name + ": " + value).c_str());
    }
    CURLcode result = CURLE_FAILED_INIT;
    if (curl) {
        Prepare(curl.get(), headers);
        result = curl_easy_perform(curl.get());
        long status = 0;
        curl_easy_getinfo(curl.get(), CURLINFO_RESPONSE_CODE, &status);
        reply.status = static_cast<int>(status);
    }
    curl_slist_free_all(headers);
    reply.isTimedOut = result == CURLE_OPERATION_TIMEDOUT;
    if (result == CURLE_WRITE_ERROR) {
        reply.error = "the reply is too long";
        reply.body.clear();   // else somebody may read the half of it
    } else if (result != CURLE_OK) {
        reply.error = curl_easy_strerror(result);
    } else if (reply.status >= 400) {
        reply.error = "status " + std::to_string(reply.status);
    }
    done = true;
}

Task<HttpReply> CurlHttp::Send(HttpRequest request) {
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    std::erase_if(transfers, [](const std::shared_ptr<Transfer>& transfer) {
        bool done = transfer->done;
        if (done && transfer->thread.joinable()) transfer->thread.join();
        return done;
    });
    auto transfer = std::make_shared<Transfer>();
    transfer->request = std::move(request);
    if (ready != CURLE_OK || transfer->request.address.empty()) {
        transfer->reply.error = ready != CURLE_OK ? curl_easy_strerror(ready) : "no address is set";
        transfer->done = true;
    } else {
        transfer->thread = std::thread([transfer] { transfer->Run(); });
        transfers.push_back(transfer);
    }
    std::function<bool()> isDone = [transfer] {
        // In repeatable runs answers come in the next frame, however long that takes.
        if (Engine::IsRepeatable() && transfer->thread.joinable()) transfer->thread.join();
        return transfer->done.load();
    };
    co_await Until(isDone);
    co_return transfer->reply;
}

CurlHttp::~CurlHttp() {
    for (auto& transfer : transfers) transfer->cancelled = true;
    for (auto& transfer : transfers) {
        if (transfer->thread.joinable()) transfer->thread.join();
    }
}
