#include "config/ConfigManager.h"

#include <unordered_map>

#include "config/ConfigLoader.h"
#include "engine/session/Session.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

struct ConfigManager::Slots {
    std::unordered_map<std::string, HeldTable> held;
};

ConfigManager::ConfigManager() : slots(std::make_unique<Slots>()) {}
ConfigManager::~ConfigManager() = default;

ConfigManager& ConfigManager::instance() {
    return sessionState<ConfigManager>();
}

std::shared_ptr<void> ConfigManager::HeldIn(std::string_view slot) const {
    const auto found = slots->held.find(std::string(slot));
    return found == slots->held.end() ? nullptr : found->second.typed;
}

std::shared_ptr<void> ConfigManager::Read(std::string_view slot, std::string_view className,
                                          std::string path) {
    if (const std::shared_ptr<void> held = HeldIn(slot)) return held;
    return Read(slot, className, List<std::string>{std::move(path)});
}

std::shared_ptr<void> ConfigManager::Read(std::string_view slot, std::string_view className,
                                          const List<std::string>& paths) {
    // The loader may empty other slots meanwhile, so it works on a table of its own.
    HeldTable table = slots->held[std::string(slot)];
    ConfigLoader::LoadDataConfig(table, className, paths);
    slots->held[std::string(slot)] = table;
    return table.typed;
}

std::shared_ptr<void> ConfigManager::ReadEmpty(std::string_view slot, std::string_view className) {
    HeldTable& held = slots->held[std::string(slot)];
    if (!held) held = TableClass::New(className);
    return held.typed;
}

void ConfigManager::Store(std::string_view slot, HeldTable table) {
    slots->held[std::string(slot)] = std::move(table);
}

void ConfigManager::RemoveFirstRow(std::string_view slot) {
    if (HeldTable& held = slots->held[std::string(slot)]) held.table->RemoveFirstRow();
}

bool ConfigManager::IsLoaded(std::string_view slot) const {
    const auto found = slots->held.find(std::string(slot));
    return found != slots->held.end() && found->second && found->second.table->isLoaded;
}

void ConfigManager::Empty(std::string_view slot) {
    slots->held.erase(std::string(slot));
}

// The standard reads: each property gives what its slot holds, and loads its one file when that is nothing.
#define TABLE(property, Class, slot, path)                                          \
    Shared<QProject::Class> ConfigManager::property() {                             \
        return std::static_pointer_cast<QProject::Class>(Read(slot, #Class, path)); \
    }
#include "config/StandardTables.inc"
#undef TABLE

void ConfigManager::Init() {
    BundleUtil::LoadConfigForMiniEvent();
    BundleUtil::LoadResourceString();
    BundleUtil::LoadDefaultConfig();
}

}  // namespace QProject
