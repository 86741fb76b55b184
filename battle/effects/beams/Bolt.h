#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class LineRenderer;
class ParticleSystem;
}  // namespace engine

namespace QProject {

/// What all jagged bolts share: a line whose pieces are halved again and again, each middle pushed aside by
/// chance. Whoever has taken one from a pool gives it back.
class Bolt : public Component {
public:
    // Authored. Ranges go from x to y.
    Handle<LineRenderer> LightingMesh;
    Handle<ParticleSystem> SpaxParticles;  ///< at its end; may be missing, as the next one
    Handle<ParticleSystem> Glow;           ///< one particle at each corner
    Vector2 RandomParSize = {1, 1.25f};    ///< of these
    Color GlowColor = Color::white();
    float GlowTime = 0.1f;  ///< seconds
    int TotalDisplace = 0;  ///< how jagged it is; twice as much gives twice the corners
    Vector2 RndX = {-0.125f, 0.125f}, RndY = {-0.125f, 0.125f}, RndZ = {-0.12f, 0.12f};  ///< for each of it
    Color BeginColor = Color::white(), Endcolor = Color::white();
    List<Handle<SceneObject>> PosChain;  ///< if there are any, it runs along their local places
    float ALPHA_MESH = 0.2f;             ///< seconds for which its colours are renewed

    Vector3 BeginPos, EndPos;
    List<Vector3> TempVectorDic;  ///< its corners, without the end
    float alphaMesh = 0;          ///< seconds left
    bool playing = false;

    void frame() override;

protected:
    void Begin(const Vector3& begin, const Vector3& end);
    /// Finds the corners anew. Pieces are halved while their displacement is at least `finest`.
    void FindCorners(float finest, float offsetScale);
    void Draw(float glowScale);
    virtual void RenewColors() = 0;

private:
    void Subdivide(Vector3 start, const Vector3& end, int displace, float finest, float offsetScale);
};

}  // namespace QProject
