#pragma once

#include "engine/pool/Pool.h"

namespace engine {

/// Gives its object back to the pool when its time is up, counted anew in each life; outside a pool it
/// destroys it. For effects that nobody gives back.
class TimedReturn : public Component, public PoolMember {
public:
    float lifetime = 1;  ///< in seconds
    bool realTime = false;

    void setPool(Handle<Pool> pool) override { pool_ = pool; }
    void enabled() override;

private:
    Handle<Pool> pool_;
    Subscription return_;
};

}  // namespace engine
