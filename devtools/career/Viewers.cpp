// The errand that stands in for a streaming platform, since off-screen no server answers.
#include "devtools/career/Errand.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/data/Json.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/Dates.h"
#include "engine/services/Http.h"
#include "engine/services/Service.h"

namespace {

std::string ReplyWithGift(const std::string& gift, int sequence) {
    using Map = Value::Map;
    const Value sent = Map{{"effect_id", gift},
                           {"effect_ts", std::to_string(Service<Dates>().Now().UnixMs() / 1000)},
                           {"users", Value::List{Map{{"nickname", "Viewer " + std::to_string(sequence)}}}}};
    const Value gifts = Map{{"effect_list", Value::List{sent}}, {"last_seq", sequence}};
    return Json::WriteValue(Map{{"data", Map{{"key", Map{{"retBody", Map{{"data", gifts}}}}}}}});
}

// From now on each poll of a game that is bound to a stream brings the next gift of the table.
Routine LetViewersCome(int) {
    BuildSettings::Set("streamHost", "http://stream.invalid");
    Service<Http>().answer = [gifts = CsvStreamReader::FromAsset("ConfigFiles/cfg_TencentEGameGiftInfo"),
                              polls = 0](const HttpRequest&) mutable {
        const std::string gift = gifts.Cell(2 + polls % (gifts.RowCount() - 1), 1);
        return HttpReply{.body = ReplyWithGift(gift, ++polls), .status = 200, .error = ""};
    };
    co_return;
}

const Errand letViewersCome("Viewers", LetViewersCome);

}   // namespace
