#pragma once

#include "meta/older/OlderController.h"

namespace engine {
class Label;
}

namespace QProject {

enum class BoostItems : std::int32_t;

/// Lists the boosts that the player may still try. None are kept any more, and a row without any is hidden.
class GroupBoostGui : public Component {
public:
    // Set in the template. Each count stands in its row.
    Handle<Label> lbDoubelCash, lbInfinityBullets, lbNoReload, lbUnbreakable;
    Handle<SceneObject> nothingLeft;  ///< in the place of the rows

    void ShowMe(const Parameters& parameters = With());
    void HideMe();
    void UpdateStatBoost();

    // The rows.
    void ShowBoostX2Gold();
    void ShowBoostInfinityBullets();
    void ShowBoostNoReload();
    void ShowBoostUnbreakable();
    void Close();
};

class GroupBoostController : public OlderDialogController<GroupBoostGui> {
public:
    GroupBoostController() : OlderDialogController("Older/Modes/GroupBoost") {}
};

}  // namespace QProject
