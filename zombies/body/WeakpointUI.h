#pragma once

#include <limits>

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "engine/math/Vector4.h"
#include "engine/object/Component.h"
#include "engine/pool/Pool.h"
#include "zombies/body/RovivuPart.h"

namespace engine {
class ParticleSystem;
class Renderer;
}  // namespace engine

namespace QProject {

class RovivuBase;
class RovivuPartDetectOnHit;

/// The marker of one weak part: a glow that turns from green to red, by damage or by time, and a crack that
/// grows. It goes back to its pool by itself, a second after it has broken.
class WeakpointUI : public Component {
public:
    enum class State : std::int32_t { Green = 0, Yellow = 1, Red = 2 };
    enum class ColorStype : std::int32_t { Time = 0, Hp = 1 };  ///< what the stages follow

    static constexpr const char* BreakRenderProp = "_FlipbookColRowStartFrTime";
    static constexpr float kForEver = std::numeric_limits<float>::max();  ///< as a duration

    // Authored.
    Handle<SceneObject> _root;  ///< all that is seen; it shakes
    Handle<Renderer> _breakRen;
    Handle<ParticleSystem> _main;
    List<Handle<ParticleSystem>> _sub;
    List<Handle<ParticleSystem>> _impacts;   ///< by stage
    Handle<RovivuPartDetectOnHit> _partHit;  ///< if it has one, shots at the marker hit the part
    float _shakeStrengh = 0.2f;
    Gradient _colorOverTime;

    State _state = State::Green;
    ColorStype _colorStype = ColorStype::Hp;
    Vector4 _cacheProp = _defautlProp;  ///< columns, rows, picture and time of the crack

    void Init(float effectDur, float actualDur, const Handle<RovivuBase>& zb, RovivuPart part,
              const Handle<Pool>& pool);
    void Init(const Handle<RovivuBase>& zb, RovivuPart part, const Handle<Pool>& pool) {
        Init(kForEver, kForEver, zb, part, pool);
    }
    bool IsActive() const { return _isActive; }
    bool Marks(const Handle<RovivuBase>& zombie, RovivuPart part) const;  ///< and is live

    void SetParticleDur(float dur);
    void SetStartColor(float time);  ///< 0 whole, 1 about to break
    void SetState(State state);
    void SetBreak(int index);  ///< 1: no crack yet
    void EnableWaitingImpact();
    void Behit();
    void Break();
    void Disappear();  ///< as Break, without the impact
    void Despawn();    ///< in a second
    void DoDespawn();

    void created() override;
    void frame() override;

private:
    static constexpr Vector4 _defautlProp = {6, 1, 1, 0};

    /// A glow, and how it was authored to change with time.
    struct Glow {
        Handle<ParticleSystem> system;
        Gradient colors;
        Curve sizes;
    };

    Routine ShowWhenPlaced();

    List<Glow> glows_;
    Handle<RovivuBase> zombie_;
    RovivuPart part_ = RovivuPart::None;
    Handle<ParticleSystem> _waitingImpact;
    Handle<Pool> _pool;
    float _timer = 0, _timerSection = 0;   ///< seconds since it began, and of a stage
    float _timerDur = 0, _delayTimer = 0;  ///< seconds left: of its time, and after it has broken
    bool _isActive = false, _isDespawned = true;
};

/// Two rings that face the player, and show how far a protected part has been shot open.
class RovivuWeaknessIndicator : public Component {
public:
    Handle<Renderer> outerRing, innerRing;  ///< authored
    Handle<SceneObject> root;               ///< what it follows

    void Init(const Handle<SceneObject>& followed);
    void Reset() { UpdateProgress(0, 0); }
    void UpdateProgress(float innerValue, float outterValue);
    void SetInnerRing(float value);
    void SetOutterRing(float value);
    void frame() override;
};

/// Marks where a tooltip hangs.
class ToolTipParent : public Component {};

}  // namespace QProject
