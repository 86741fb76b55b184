#pragma once

#include "engine/base/Log.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// The queen as she came back, and the copies that she makes of herself.
class RovivuQueen2024 : public RovivuBase {
public:
    bool IsReplica = false;
    double ReplicaHp() const {
        UNBUILT("RovivuQueen2024.ReplicaHp");
        return totalHP;
    }
    std::optional<double> OwnHP() const override {
        return IsReplica ? std::optional(ReplicaHp()) : std::nullopt;
    }
};

}  // namespace QProject
