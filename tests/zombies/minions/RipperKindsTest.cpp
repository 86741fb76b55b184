#include "tests/zombies/kinds/EveryKind.h"

namespace QProject {
namespace {

/// It fires only at a player who minds it.
bool FiresWhenProvoked(KindBattle& field, const Handle<RovivuBase>& zombie) {
    field.Shoot(*zombie, 0.001);
    return zombie->hasAttackPlayer;
}

EVERY_KIND(Rippers, KindRow{.name = "RovivuRipperNormal", .id = 4001, .hasDoneJob = FiresWhenProvoked},
           KindRow{.name = "RovivuRipperElite", .id = 4101});

}  // namespace
}  // namespace QProject
