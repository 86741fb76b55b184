#pragma once

#include "ui/framework/tables/BaseConfig.h"

namespace Wrenkit {

enum class BatchMode : std::int32_t {
    Normal,     ///< does nothing
    Singleton,  ///< they become the tables that the game reads
    Merge,      ///< they are added to those
};

/// Tables that are taken over in one step.
class ConfigBatch : public engine::DataAsset {
public:
    BatchMode mode = BatchMode::Normal;
    engine::List<engine::Handle<BaseConfig>> configs;

    void Load();
};

}  // namespace Wrenkit
