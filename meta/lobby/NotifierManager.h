#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <utility>

#include "config/skins/ConfigSkinForSale.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/EventManager.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// The red dots of the older gun and skin screens: which marks the player has seen, by their places. The
/// newer screens use NotificationDot.
class NotifierManager : public Component {
public:
    enum class ENotifierPlace : std::int32_t {
        GunIcon,
        GunTab,
        GunUpgrade,
        GunBuyGold,
        SkinBtn,
        SkinTab,
        SkinBuy,
        SkinFree,
        SkinFreeIntro,
        MissionGunUpgrade,
        GunBuyCash,
        Unknow
    };
    enum class ENotifierType : std::int32_t { ShowAtSinglePlace, ShowAtMultiPlace };
    enum class ENotifierName : std::int32_t { BuyGun, UpgradeGun, BuySkin, SkinFree, GunPower };

    /// One mark.
    struct NotifierItemData {
        std::string name;
        std::string value;  ///< empty: not seen yet
        std::string pref;   ///< its key in the store
    };

    /// A button or tab with its marks; those of the places inside of it count too.
    struct NotifierPlace {
        ENotifierPlace _notifierPlace = ENotifierPlace::Unknow;
        List<NotifierItemData> _itemsData = {};
        List<Shared<NotifierPlace>> _childPlace = {};

        // Whether there is a mark that was not seen: any, one of that name, one whose name contains it.
        bool IfShowNoti() const;
        bool IfShowNoti(std::string_view name) const;
        bool IfShowNotiContain(std::string_view name) const;

        bool InitDataIfNotExist(const std::string& name, const std::string& value);  ///< a stored value wins
        void UpdateData(const std::string& name, const std::string& value);
        bool RemoveExistData(std::string_view name);

    private:
        bool HasUnseen(const std::function<bool(const std::string& name)>& counts) const;
        int IndexOf(std::string_view name) const;
    };

    List<Shared<NotifierPlace>> NotifierPlaces;

    Shared<NotifierPlace> GetPlaceName(ENotifierPlace place) const;
    NotifierItemData GetDataByName(ENotifierPlace place, std::string_view name) const;  ///< or an empty one

    // Tell the holders.
    static void CheckNoti(ENotifierPlace place, std::string name, std::string value);
    static void EquipedItemsChange();
    static void CheckUpgradeStatus();

    static List<Shared<SkinForSaleRecord>> GetNOTOwnSkin();  ///< on sale, for guns that the player has
    static bool IsOwnedGunId(int itemId);
    static std::string GetKeyNotifierPlace(ENotifierPlace place, std::string_view name);
    static std::string GetKeyToSave(const ItemConfig& gun);
    static std::string GetKeyToSave(const SkinForSaleRecord& sale);  ///< that of its gun
    static std::string KeyOfGun(std::string_view picName);           ///< empty for an unknown one
};

/// To the holders of dots. Travels on the bus of QSystem.
struct NotifierEvent : IEvent {
    enum class EType : std::int32_t { Init, Check, CheckSequence, UpdateGameResource, Watch };
    using ENotifierPlace = NotifierManager::ENotifierPlace;

    explicit NotifierEvent(EType type, std::string name = {}) : Type(type), Name(std::move(name)) {}
    NotifierEvent(EType type, ENotifierPlace place, std::string name, std::string value)
        : Type(type), Name(std::move(name)), Place(place), value(std::move(value)) {}

    EType Type;
    std::string Name;
    ENotifierPlace Place = ENotifierPlace::Unknow;
    std::string value;
};

}  // namespace QProject
