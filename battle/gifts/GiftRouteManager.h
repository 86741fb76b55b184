#pragma once

#include <optional>
#include <string>

#include "battle/gifts/LuckyGiftController.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/base/OrderedMap.h"
#include "engine/object/Component.h"

namespace engine {
class Pool;
struct Quaternion;
struct Vector3;
}  // namespace engine

namespace QProject {

class QRoute;

/// Sends lucky gifts along the routes below it, and grants what those hold that are shot open.
class GiftRouteManager : public Component {
public:
    enum class eState : std::int32_t { Nomal = 0, Stop = 1, Start = 2 };

    /// When the next box of a route sets out, and how fast. The first one does at once.
    struct RouteInfo {
        float configSpeed = 0, configAlphaSpeed = 0;          ///< and by how much it varies
        float configTimeSpawn = 0, configAlphaTimeSpawn = 0;  ///< the same of the seconds between two
        float speed = 0, timeSpawn = 0;                       ///< of the next one
        float currentTimeSpawn = 0;                           ///< seconds since the last one
        bool canSpawn = false;

        void Init(float usualSpeed, float alphaSpeed, float usualTime, float alphaTime);
        void UpdateTime();
        void UpdateSpawn();  ///< one has set out
    };

    static Handle<GiftRouteManager> instance();  ///< none in a scene without gifts

    // Authored.
    Handle<Pool> giftPool;
    List<std::string> itemPrefabs;  ///< templates of the boxes, by what they hold
    List<std::string> strEffects;   ///< by kind of reward
    float timeStop = 3;             ///< seconds for which boxes are stopped

    eState currentState = eState::Nomal;

    /// So many boxes fly across the player's view; those of an earlier run are gone.
    static void Bring(int boxes);

    void Init();  ///< from now on boxes set out
    void CreateGift(int index, float speed, eLuckyGift kind, const Vector3& position);
    void DestroyEnvironment(int index, const Handle<SceneObject>& box,
                            eLuckyGift luckyGift);  ///< it was opened
    Handle<SceneObject> SpawnItem(int index, const Vector3& position, const Quaternion& rotation);
    void Despawn(const Handle<SceneObject>& box);
    Handle<QRoute> GetRoute(int index) const;  ///< the first one for a wrong number
    void Stop();                               ///< boxes and the time for gifts, for `timeStop` seconds
    void StopAll();
    void StartAll();

    void frame() override;

private:
    void SendBoxes();
    void StandStill();
    void GrantReward(const Vector3& place) const;

    List<Handle<QRoute>> routes;
    std::optional<int> boxesLeft;          ///< none: they never end
    OrderedMap<int, RouteInfo> routeInfo;  ///< by the route's number
    float currentTimeStop = 0;
};

}  // namespace QProject
