#pragma once

#include <string>

#include "battle/gifts/Gift.h"
#include "battle/hud/popups/AutoDestroy.h"
#include "battle/weapons/GunTypes.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class QRoute;

/// What a lucky gift holds.
enum class eLuckyGift : std::int32_t {
    Gift = 0,          ///< a reward
    SlowDownGift = 1,  ///< all boxes stand still for a while
    PlusTime = 2,      ///< more time for gifts
};

/// A box that travels along a route until it is shot open or has reached the end. See GiftRouteManager.
class LuckyGiftController : public Component {
public:
    enum class eState : std::int32_t { None, Idle, MoveUp, AutoDestroy, Stop, Destroy };

    // Authored.
    int heath = 1;  ///< hits that it takes
    eLuckyGift luckyGift = eLuckyGift::Gift;
    std::string strDestroyEffect;  ///< when it opens; may be empty

    eState currentState = eState::None;
    float routeFactor = 0;  ///< share of the way

    void Init(int routeIndex, float routeSpeed, const Handle<QRoute>& way);
    void BeHit(const Vector3& pointHit, GunType typeGun);
    // One that was shot open opens all the same.
    void Stop();
    void Move();

    static bool CompareFloat(float a, float b);  ///< equal to a thousandth
    /// Turns an effect that points in `direction`, as "-z", out of the side of a box on which `position`
    /// lies.
    static void DirectionEff(SceneObject& effect, const Vector3& position, const Vector3& size,
                             std::string_view direction);
    static Vector3 GetTran(std::string_view dirFrom, std::string_view dirTo);  ///< that turn, in degrees

    void frame() override;

private:
    void Travel();
    void Open();

    Handle<QRoute> route;
    int index = 0;    ///< of the route
    float speed = 0;  ///< metres in a second
    int currentHeath = 0;
};

}  // namespace QProject
