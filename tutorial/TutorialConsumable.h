#pragma once

#include "core/definitions/ConsumableType.h"
#include "tutorial/BattleHint.h"

namespace engine {
class Button;
class CanvasGroup;
}  // namespace engine

namespace QProject {

class MirrorUIGeneral;
struct ConfigTutorialConsumableRecord;

/// Teaches one consumable, once, in the first battle after its mission has come. Before that its button is
/// hidden.
class TutorialConsumable : public BattleHint {
public:
    static Shared<ConfigTutorialConsumableRecord> GetConfigRecord(ConsumableType type);
    /// Taught or owned, or its mission is won and no lessons come; that is then noted for good.
    static bool IsAvailable(ConsumableType type);
    static bool IsUnlock(ConsumableType type);  ///< the player has reached the mission that unlocks it
    static bool IsRunning();                    ///< one of them holds the battle

    // Set in the template.
    ConsumableType consumableID = ConsumableType::FragGrenade;
    Handle<SceneObject> tutorConsumable;
    Handle<MirrorUIGeneral> mirrorUI;  ///< may be missing
    bool pulsesHealth = false;         ///< the health bar calls for attention while it isn't full

    void OnUseConsumable(ConsumableType type) { usedConsumable |= type == consumableID; }
    std::string GetTutorialLocation() const;

    void started() override;

private:
    static void Unlock(ConsumableType type);
    Routine Run();
    Routine Teach();
    void Report(int step, std::string description) const;

    Handle<Button> btnConsumable;
    bool usedConsumable = false;
};

}  // namespace QProject
