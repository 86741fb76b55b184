/*
 * Keeps a queue of names for bots in the session, filled from a web service or else from the
 * configured table. GenerateName empties and refills it, and GetName takes from the front. Both
 * sources go through AddUsername, which makes the first letter a capital.
 */
#include "battle/hud/raid/UsernameGenerator.h"

#include "config/ConfigManager.h"
#include "config/texts/ConfigNames.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "engine/web/Web.h"
#include "net/NetworkInfos.h"

namespace QProject {

namespace {

struct BotNames {
    List<std::string> queue;
};

constexpr int kBots = 3;

/// Users begin with a name and a point. False when there aren't enough; those before are taken.
bool TakeNames(const WebCall& call) {
    if (call.result() != WebResult::Success) return false;
    const Json reply = Json::tryParse(call.text());
    for (int i = 0; i < kBots; ++i) {
        const std::string user = reply["data"][i]["username"].asText();
        if (user.empty()) return false;
        // Keeps what stands before the first point: "anna.k" is queued as "Anna". Without a point,
        // find returns npos and the whole name is kept.
        UsernameGenerator::AddUsername(user.substr(0, user.find('.')));
    }
    return true;
}

}  // namespace

/// What is left from an earlier lobby is dropped. Without the service, the table has names.
Routine UsernameGenerator::GenerateName() {
    constexpr float kSeconds = 120;
    constexpr std::size_t kLargestReply = 64 * 1024;
    const std::string& service = NetworkInfos::Settings().nameService;
    WebCall call;
    if (!service.empty()) {
        WebRequest request =
            WebRequest::get(format("https://{0}/api/v1/users?_quantity={1}", service, kBots));
        request.timeLimit = kSeconds;
        request.largestReply = kLargestReply;
        // The callback has nothing to do, as the result is read from call after the wait.
        call = web().send(std::move(request), QSystem::instance(), [](const WebCall&) {});
        co_await call.done();
    }
    // Emptied only after the wait, so GetName can still hand out older names while the request
    // runs.
    sessionState<BotNames>().queue.clear();
    // The service is tested first because without one the call was never sent. If a reply breaks
    // off at its third name, two are queued already and up to three from the table follow them.
    if (service.empty() || !TakeNames(call)) CreateDefaultNames(kBots);
}

std::string UsernameGenerator::GetName() {
    List<std::string>& queue = sessionState<BotNames>().queue;
    if (queue.empty()) return {};
    std::string name = queue.first();
    queue.removeAt(0);
    return name;
}

void UsernameGenerator::CreateDefaultNames(int amount) {
    for (const Shared<UsernameRecord>& row : Tables().configUsername()->GetRandom(amount))
        AddUsername(row->name);
}

void UsernameGenerator::AddUsername(const std::string& name) {
    // An empty name is added as it is, since substr(1) would throw on it.
    sessionState<BotNames>().queue.add(name.empty() ? name : toUpper(name.substr(0, 1)) + name.substr(1));
}

}  // namespace QProject
