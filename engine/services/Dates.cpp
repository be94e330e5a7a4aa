#include "engine/services/Dates.h"

#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/data/Json.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/Http.h"
#include "engine/services/Service.h"

#include <chrono>

DateTime Dates::Now() { return localTimeIsKnown ? UtcNow().ToLocal() : UtcNow(); }

void Dates::Set(const DateTime& now) {
    start = now.ToUtc();
    startedAt = Time::Real();
}

DateTime Dates::UtcNow() { return start.AddSeconds(Time::Real() - startedAt); }

DateTime SystemDates::UtcNow() {
    auto now = std::chrono::system_clock::now().time_since_epoch();
    return DateTime::FromUnixMs(std::chrono::duration_cast<std::chrono::milliseconds>(now).count()).ToUtc();
}

Task<DateTime> Dates::NetworkNow() {
    HttpRequest request;
    request.address = BuildSettings::Text("timeServer");
    if (request.address.empty()) co_return Now();
    HttpReply reply = co_await Service<Http>().Send(std::move(request));
    if (!reply.IsFine()) Log::Warning("the time server: ", reply.error);
    int64_t milliseconds = 0;
    bool known = reply.IsFine() &&
                 Json::FromValue(Json::Parse(reply.body, "the time server")["data"]["t"], milliseconds, "t");
    co_return known ? DateTime::FromUnixMs(milliseconds) : Service<Dates>().Now();
}
