#include "battle/hud/raid/UsernameGenerator.h"

#include "config/ConfigManager.h"
#include "config/texts/ConfigNames.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"

namespace QProject {

namespace {

struct BotNames {
    List<std::string> queue;
};

}  // namespace

Routine UsernameGenerator::GenerateName() {
    constexpr int kBots = 3;
    UNBUILT("UsernameGenerator: asks a service for names first");
    sessionState<BotNames>().queue.clear();
    CreateDefaultNames(kBots);
    co_return;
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
    sessionState<BotNames>().queue.add(name.empty() ? name : toUpper(name.substr(0, 1)) + name.substr(1));
}

}  // namespace QProject
