#pragma once

#include <memory>

#include "engine/assets/Asset.h"

namespace engine {

/// Base of typed records that lie in files of their own, as `{"class": "BossData", ...fields}` in a file
/// "BossData.data.json". Shared by all holders: what the game writes to it stays until the program ends.
///
///     class BossData : public DataAsset { public: List<float> delays; };
///     DESCRIBE(BossData, DataAsset) { FIELDS(delays); }
class DataAsset : public Asset {
public:
    /// Once, when all fields were read.
    virtual void enabled() {}

    /// Independent, with the same declared fields; see `copyOf` in Assets.h.
    std::unique_ptr<Asset> copy() const;
};

}  // namespace engine
