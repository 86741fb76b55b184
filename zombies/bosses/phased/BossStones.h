#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/base/List.h"

namespace engine {
class SceneObject;
}

namespace QProject {

class FastCollider;
class OBThrowByRovivu;
class RovivuBase;

/// What a boss throws: copies of some templates that it uses again and again, and those that it holds.
class BossStones {
public:
    using Stone = Handle<OBThrowByRovivu>;

    explicit BossStones(RovivuBase& boss) : boss_(boss) {}

    List<Handle<FastCollider>> StoneColliders;  ///< of those in play
    std::function<void()> onStoneGone;          ///< it has broken or arrived

    /// The template that a table's row asks for; past the end the last one.
    static Stone TemplateAt(const List<Stone>& templates, int index);
    void Stock(const Stone& base, int count);  ///< so many copies at least
    /// Puts a free copy into the hand.
    Stone Prepare(const Stone& base, const Handle<SceneObject>& hand, double hp);
    List<Stone> LetGo(double damage);  ///< those in the hand, for the boss to throw
    void CancelThrowStones();          ///< those in the hand break
    void DestroyAllStones();           ///< all break
    void SetSlowMotion(float speed);   ///< of those in the hand
    void Discard();                    ///< for good

private:
    struct Copy {
        Stone base, stone;
    };
    Stone AddCopy(const Stone& base);
    void OnStoneDetroyed(const Stone& stone);

    RovivuBase& boss_;
    List<Copy> copies_;
    List<Stone> _currentStones;
};

}  // namespace QProject
