#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// Lists the boosts that the player may still try. None are kept any more, and a row without any is hidden.
class TrialBoosts : public Component {
public:
    // Set in the template. Each count stands in its row.
    Handle<Label> lbDoubelCash, lbInfinityBullets, lbNoReload, lbUnbreakable;
    Handle<SceneObject> nothingLeft;  ///< in the place of the rows

    void UpdateStatBoost();

    // The rows.
    void ShowBoostX2Gold();
    void ShowBoostInfinityBullets();
    void ShowBoostNoReload();
    void ShowBoostUnbreakable();
};

}  // namespace QProject
