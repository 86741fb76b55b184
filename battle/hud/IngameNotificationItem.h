#pragma once

#include "battle/weapons/TechEffectData.h"
#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace QProject {

class RovivuBase;

/// One icon of `IngameNotification`: a plain one, which pops and is gone, or the badge of a tech effect.
class IngameNotificationItem : public Component {
public:
    // Authored.
    Handle<Image> icon, bg;
    Handle<Image> particle;          ///< the glow behind a badge
    Handle<SceneObject> effect;      ///< the light that sweeps over a badge, cut off by its parent
    Curve scaleCurveX, scaleCurveY;  ///< the pop, from 0 to 1
    float Duration = 1;              ///< of the pop, in seconds
    float posOffsetY = 0;            ///< above the health bar's point

    TechEffectType techEffectType = TechEffectType::NONE;  ///< none for a plain icon

    /// A plain icon that belongs to a point of the scene. The tint changes nothing.
    void Init(const Handle<SceneObject>& parent, const Vector3& uiPosition, const Vector3& worldPosition,
              const Handle<Sprite>& sprite, const Color& tint, bool updatePos);
    /// One that follows a zombie.
    void Init(const Handle<SceneObject>& parent, const Handle<RovivuBase>& zombie, const Vector3& uiPosition,
              const Vector3& worldPosition, const Handle<Sprite>& sprite, const Color& tint, bool updatePos);
    void InitForTech(TechEffectType type, const Handle<SceneObject>& parent, const Handle<RovivuBase>& zombie,
                     const Vector3& uiPosition, const Vector3& worldPosition, const Handle<Sprite>& sprite,
                     const Handle<Sprite>& bgsprite, const Color& bgcolor, bool eff, float duration,
                     bool updatePos);

    void Appear();          ///< the pop begins anew
    void PlayEffect();      ///< the sweep
    void HideWithEffect();  ///< fades out, then switches itself off
    void Hide() { HideWithEffect(); }

    void created() override;
    void frame() override;

private:
    void Place(const Handle<SceneObject>& parent, const Handle<RovivuBase>& zombie, const Vector3& uiPosition,
               const Vector3& worldPosition, bool updatePos);
    Routine UpdateHideEffect();
    void Pop();
    void Follow();

    Vector3 OriginScale, originPos;  ///< of the icon, as authored
    float countDur = 0;              ///< when the pop ends, by the battle's clock
    float alphaCount = 0;            ///< seconds since it began
    bool _updatepos = false;         ///< it is placed anew in each frame
    Handle<RovivuBase> baseZb;
    int lifeOfZb = 0;        ///< its `uuid`: zombies are used again
    float _duration = 0;     ///< of a badge, in seconds; 0 or less: no limit
    Vector3 originPosition;  ///< in the scene
    RoutineHandle timedHide;
    Tween fade, sweep;
};

}  // namespace QProject
