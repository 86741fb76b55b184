#pragma once

#include <string>

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Label;
}

namespace QProject {

enum class Rarity : std::int32_t;

/// What the popups of the gacha event have in common.
class GachaBoxPopup : public View {
public:
    void OnButtonClose();

    static std::string Percent(float value);  ///< 12.5% and 3%
protected:
    /// The odds of each rarity at a box level, from common to mythical.
    static void ShowOdds(const List<Handle<engine::Label>>& texts, int level);
};

}  // namespace QProject
