#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Marks an effect on a screen.
class ParticleEffectItem : public Component {};

/// Hides the effects of a screen while another one covers it, where they would shine through. A screen's
/// effects are known by its depth: how many panels took the back key when they came.
///
/// Everything happens at the frame's end; of several requests of one kind until then the last one counts.
class ParticleShowingController : public Component {
public:
    static Handle<ParticleShowingController> Instance();

    OrderedMap<int, List<Handle<ParticleEffectItem>>> items;  ///< by depth

    void AddEffect(const Handle<ParticleEffectItem>& item);
    void RemoveEffect(int depth);  ///< forgets them
    void EnableEffects(int depth);
    void DisableEfffect(int depth);  ///< a frame later than the others

    void started() override;

private:
    static constexpr int kNone = -1;

    Routine FileNewItems();
    Routine Forget();
    Routine Show();
    Routine Hide();
    void SetShown(int depth, bool isShown);

    List<Handle<ParticleEffectItem>> listtemp;                     ///< added in this frame
    int removekey = kNone, enablekey = kNone, disablekey = kNone;  ///< depths that wait
};

}  // namespace QProject
