#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class RovivuBase;

/// Keeps the auras of the zombies that a shout has reached, until they die or the battle ends.
class RovivuBuff : public Component {
public:
    static Handle<RovivuBuff> Instance();  ///< made when it is first asked for

    void AddFx(const Handle<RovivuBase>& zombie, const Handle<SceneObject>& fxPrefab);  ///< one is enough
    bool HasFx(const Handle<RovivuBase>& zombie, const Handle<SceneObject>& fxPrefab) const;
    void Despawn();  ///< with all auras
    void frame() override;

private:
    struct Aura {
        Handle<RovivuBase> zombie;
        Handle<SceneObject> effect;
        Handle<SceneObject> prefab;  ///< that the effect is a copy of
    };

    Handle<SceneObject> TakeEffect(const Handle<SceneObject>& prefab);

    std::vector<Aura> zombies;
    std::vector<Aura> effects;  ///< that wait for the next zombie
};

}  // namespace QProject
