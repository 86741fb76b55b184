/*
 * Hands each table of a batch to its own Singleton() and Publish(), or to Merge(), as the mode
 * says.
 */
#include "ui/framework/tables/ConfigBatch.h"

#include "engine/object/Describe.h"

namespace Wrenkit {

void ConfigBatch::Load() {
    // The order counts: of two tables of one ConfigTable class, the later one stays the singleton.
    for (const engine::Handle<BaseConfig>& config : configs) {
        if (mode == BatchMode::Merge) config->Merge();
        if (mode != BatchMode::Singleton) continue;
        config->Singleton();
        config->Publish();
    }
}

DESCRIBE_ENUM(BatchMode, Normal, Singleton, Merge);

DESCRIBE(ConfigBatch, engine::DataAsset) {
    FIELDS(mode, configs);
}

}  // namespace Wrenkit
