#pragma once

#include "core/Game.h"

namespace QProject {

/// The battles that the player has won. Players win nearly all in a row, so the ids are kept as intervals.
class BattleCompleted {
public:
    BattleCompleted() = default;
    explicit BattleCompleted(List<int> boundaries) { Init(std::move(boundaries)); }

    /// First and last id of each interval, ascending: [1, 5, 8, 8] holds 1 to 5, and 8. The form of all
    /// saves.
    const List<int>& ListVal() const { return listVal; }
    /// Takes a saved list. One that no set could have written is put in order, keeping all that it names.
    void Init(List<int> boundaries);

    /// False when the id is there already.
    bool Add(int id);
    bool Contains(int id) const;
    int Max() const { return listVal.empty() ? 0 : listVal.last(); }  ///< 0 for an empty set
    void Clear() { listVal.clear(); }

    /// The first `count` ids that are missing; those below the first won battle don't count as missing.
    List<int> GetBattlesUnCompleted(int count) const;

    friend bool operator==(const BattleCompleted&, const BattleCompleted&) = default;

private:
    List<int> listVal;
};

}  // namespace QProject
