#pragma once

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/pool/Pool.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace QProject {

/// The tokens that fall from zombies, with their number. Made with the first one.
class ShowTokenDropController : public Component {
public:
    Handle<Pool> _pool;
    std::string _tokenDropPrefab;

    static void ShowTokenDrop(int amount, const Handle<Sprite>& sprite, const Vector3& position);
    static void DespawnAll();

    void started() override;
};

/// "x12" and the token's picture. It rises from its point in the scene, wherever the player turns.
class ShowTokenDrop : public Component, public PoolMember {
public:
    // Authored. The curves run over its life, from 0 to 1.
    Handle<Label> _text;
    Handle<Image> _icon;
    Curve _scaleCurve, _alphaCurve, moveYVecCurve;
    float _timeHideMultiplier = 1.2f;  ///< seconds
    float _moveYMultiplier = 120;      ///< how far it rises
    float _scaleMultiplier = 1;

    void Init(int amount, const Handle<Sprite>& sprite, const Vector3& position);

    void setPool(Handle<Pool> newPool) override { pool = newPool; }
    void frame() override;

private:
    Handle<Pool> pool;
    Vector3 origin;
    float _counter = 0;
};

}  // namespace QProject
