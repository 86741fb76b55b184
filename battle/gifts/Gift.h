#pragma once

#include <string>

#include "battle/weapons/ammunition/HandleKey.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Pool;
struct Quaternion;
}  // namespace engine

namespace QProject {

struct ConfigGiftRewardRecord;

/// Shows what zombies drop: a word at the crosshair, and the coins where they fall. One gift after the other,
/// the newest first.
class Gift : public Component {
public:
    using Reward = Shared<ConfigGiftRewardRecord>;

    // Authored.
    Handle<Pool> giftPool;
    List<std::string> itemPrefabs;  ///< templates: of a label in the scene, and the word at the crosshair
    List<std::string> strEffects;   ///< by kind of gift
    int maxGiftVisual = 5;          ///< most drops of one boss

    /// One that waits to be shown.
    struct Drop {
        Reward reward;
        Vector3 point;
        bool isBossDrop = false;  ///< it flies in from above
    };
    List<Drop> listGiftReward;

    // --- Gifts that count for quests and statistics -------------------------------------------------------

    /// On the ground below that point, unless the battle has given enough of its kind.
    void CreateGift(const Reward& gift, Vector3 pos, bool forceonground, bool bigDrop);
    void CreateGiftReward(const Reward& randomReward, const Vector3& pos, bool isBossDrop);

    // --- Gifts that are only seen -------------------------------------------------------------------------

    void CreateGiftRewardVisual(const Reward& reward, const Vector3& pos);
    /// The coins of a kill: one of `moneyType`, or of a boss the battle's gold.
    void CreateVisualGift(Vector3 position, bool isBoss, eTypeGiftReward moneyType);
    static bool CheckHaveBossMission();
    static Reward GetVisualGift(eTypeGiftReward kind, std::uint16_t number);
    static Reward GetVisualGiftBoss(std::uint16_t value) {
        return GetVisualGift(eTypeGiftReward::PayMoney, value);
    }

    // --- Its items ----------------------------------------------------------------------------------------

    Handle<SceneObject> SpawnItem(int index, const Vector3& position, const Quaternion& rotation);
    void Despawn(const Handle<SceneObject>& item);
    Reward GetRewardFormGift(const Handle<SceneObject>& item);  ///< takes it back; answers what it stood for

    void started() override;
    void frame() override;

private:
    void Show(const Drop& drop);
    void ShowCoins(const Drop& drop) const;
    void ShowLabel(const Drop& drop);

    float timeStack = 0;  ///< seconds until the next one is shown
};

}  // namespace QProject
