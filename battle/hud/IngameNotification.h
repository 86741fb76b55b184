#pragma once

#include <map>
#include <string>

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Pool;
class Sprite;
class SpriteAtlas;
}  // namespace engine

namespace QProject {

class IngameNotificationItem;
class RovivuBase;
enum class TechEffectType : std::int32_t;

/// Icons over the heads of zombies: the states of special missions, and the badges of tech effects. Without a
/// zombie or outside of a battle nothing is shown; the end of a battle takes all icons away.
class IngameNotification : public Component {
public:
    /// The one among the older screens, made on first use.
    static Handle<IngameNotification> ingameNofication();

    // Authored.
    Handle<SpriteAtlas> atlas;  ///< holds the icons of the states, by these names:
    std::string TitForTatSprite, TelepathySprite, IntoxicatedSprite, PleasureFromPainSprite,
        TheCursedBondSprite, WhyWeCarry2Gun;
    Handle<Pool> pool;
    std::string iconBase;  ///< template of an item

    std::map<int, Handle<IngameNotificationItem>> dicIcon;  ///< the own icon of each zombie, by its `uuid`

    // --- States of special missions -----------------------------------------------------------------------

    static void ShowPleasureIcon(const Handle<RovivuBase>& zombie);
    static void ShowIntoxicatedIcon(const Handle<RovivuBase>& zombie);
    static void ShowTitForTatIcon(const Handle<RovivuBase>& zombie);
    static void ShowWhyWeCarry2Gun(const Handle<RovivuBase>& zombie);
    static void ShowTelepathyIcon(const Handle<RovivuBase>& zombie);  ///< as the zombie's own icon
    static void ShowTheCursedBond() {}                                ///< the bond has no notice

    /// One more icon, which stays over the spot where the zombie is now.
    void ShowIconV1(const Handle<RovivuBase>& zombie, const Handle<Sprite>& sprite);
    /// One more icon, which stays where that point of the scene is on the screen now.
    void ShowIconV1(const Vector3& position, const Handle<Sprite>& sprite);
    /// The zombie's own icon, which follows it.
    void ShowIconV2(const Handle<RovivuBase>& zombie, const Handle<Sprite>& sprite);

    // --- Tech effects -------------------------------------------------------------------------------------

    /// The zombie's own icon as a badge: for `duration` seconds, or with 0 for as long as the zombie lives.
    static void ShowIconTech(TechEffectType techEffectType, const Handle<RovivuBase>& zombie,
                             const Handle<Sprite>& sprite, const Handle<Sprite>& bgsprite,
                             const Color& bgcolor, bool effect, float duration);
    /// By the tech's number. Looks its row up and shows nothing.
    static void ShowIconTech(const Handle<RovivuBase>& zombie, TechEffectType techEffectType, int techid,
                             int techrare, bool effect, float duration);
    /// Fades the zombie's badge out, if it is that effect's.
    static void HideIconTech(TechEffectType techEffectType, const Handle<RovivuBase>& zombie);

    void Despawn(const Handle<SceneObject>& item);

    void frame() override;

private:
    static void ShowPlain(const Handle<RovivuBase>& zombie, std::string IngameNotification::*state);
    Handle<IngameNotificationItem> Take(const Vector3& uiPosition);
    Handle<IngameNotificationItem> ItemOf(const RovivuBase& zombie, const Vector3& uiPosition);

    bool hasItemsOut = false;
};

}  // namespace QProject
