#pragma once

#include "core/Game.h"

namespace QProject {

struct RecommendPackItemRecord;

/// Rows can say "the best offer" in place of a gun, skin, glove or sum. Writes down what that is for this
/// player. The row is the table's own: every later card shows the same.
void ResolvePackItem(RecommendPackItemRecord& row);

// Packs for the game's own money. Of older boosts and tickets there are none any more.
bool CanGivePackItem(const RecommendPackItemRecord& row);
void GivePackItem(const RecommendPackItemRecord& row);

bool IsGunKind(const RecommendPackItemRecord& row);  ///< it is shown by the picture of a gun or skin

}  // namespace QProject
