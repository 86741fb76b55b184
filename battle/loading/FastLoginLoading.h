#pragma once

#include "battle/loading/BattleLoading.h"

namespace QProject {

/// The way from the title straight into a battle; see FastLogin. What the first way to the map would have
/// loaded comes first.
class FastLoginLoading : public BattleLoading {
public:
    using BattleLoading::BattleLoading;

protected:
    void Work(int step) override;
};

}  // namespace QProject
