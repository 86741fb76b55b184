/*
 * Keeps the loaded tables by the name of their slot and loads a table when it is first asked for.
 * The table properties go through Read, which hands out what the slot holds or lets ConfigLoader
 * fill it. Tables are passed around as untyped shared pointers, so the class name given to Read
 * must be the class that the caller casts the result to.
 */
#include "config/ConfigManager.h"

#include "config/ConfigLoader.h"
#include "engine/session/Session.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

struct ConfigManager::Slots {
    OrderedMap<std::string, HeldTable> held;
};

ConfigManager::ConfigManager() : slots(std::make_unique<Slots>()) {}
ConfigManager::~ConfigManager() = default;

ConfigManager& ConfigManager::instance() {
    return sessionState<ConfigManager>();
}

std::shared_ptr<void> ConfigManager::HeldIn(std::string_view slot) const {
    const HeldTable* held = slots->held.find(slot);
    return held ? held->typed : nullptr;
}

std::shared_ptr<void> ConfigManager::Read(std::string_view slot, std::string_view className,
                                          std::string_view path) {
    // Only the read of a single path stops here; the read of a list always asks the loader, which
    // may replace a held table by a variant.
    if (const std::shared_ptr<void> held = HeldIn(slot)) return held;
    return Read(slot, className, List<std::string>{std::string(path)});
}

std::shared_ptr<void> ConfigManager::Read(std::string_view slot, std::string_view className,
                                          const List<std::string>& paths) {
    // The loader may empty other slots meanwhile, so it works on a table of its own.
    HeldTable table = slots->held.get(slot);
    ConfigLoader::LoadDataConfig(table, className, paths);
    // Comes after the loader, which may have emptied this very slot when it gave up a test.
    Store(slot, table);
    return table.typed;
}

std::shared_ptr<void> ConfigManager::ReadEmpty(std::string_view slot, std::string_view className) {
    if (!HeldIn(slot)) Store(slot, TableClass::New(className));
    return HeldIn(slot);
}

void ConfigManager::Store(std::string_view slot, HeldTable table) {
    slots->held.set(std::string(slot), std::move(table));
}

void ConfigManager::RemoveFirstRow(std::string_view slot) {
    const HeldTable held = slots->held.get(slot);
    if (held) held.table->RemoveFirstRow();
}

// Drops only the manager's own hold: whoever still has the shared pointer keeps the old table,
// while the next read of the slot loads a new one.
void ConfigManager::Empty(std::string_view slot) {
    slots->held.remove(slot);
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
