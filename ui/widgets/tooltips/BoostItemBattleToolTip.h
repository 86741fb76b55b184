#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

enum class BoostType : std::int32_t;

/// A boost that counted in a battle.
struct BoostRecord {
    BoostType boostType;
    float boostRate;  ///< 0.5 is half as much again
};

/// A line of the list below.
class BoostItemBattle : public Component {
public:
    Handle<engine::Label> txtPercent, txtPoint;
    Handle<engine::Image> imgBase;        ///< won or lost
    Handle<engine::Image> imgOtherBoost;  ///< for more cash or points
    Handle<engine::Image> imgBoost;       ///< of the ammunition
    Handle<SceneObject> goBoost;          ///< holds it

    void ShowBase(int baseScore, bool isWin);
    void ShowBoost(const BoostRecord& boost, int baseScore);

    static std::string_view GetBoostSpriteName(BoostType boostType);
};

/// Adds up the points of a battle: the score, and what each boost has brought.
class BoostItemBattleToolTip : public Component {
public:
    Handle<BoostItemBattle> itemTemplate;  ///< also the line of the score

    void ShowTip(int baseScore, bool isWin, const List<BoostRecord>& boosts);

private:
    List<Handle<BoostItemBattle>> items;
};

}  // namespace QProject
