#pragma once

#include <functional>
#include <string_view>

#include "meta/older/equipment/skins/ControlBaseSkin.h"

namespace QProject {

struct ItemConfig;
struct SkinForSaleRecord;
enum class GunSkinSaleStatus : std::int32_t;

/// The skins of a gun. They cost gold, and need their gun.
class ControlItemSkin : public ControlBaseSkin {
public:
    /// The effect over that picture is drawn for a larger one.
    static bool IsSkinSpecificSize(std::string_view spritename);

    /// Offers the gun, for cash or gold. `ActionDone` runs once it is the player's.
    static void BuyGunToUnlockSkin(const Shared<ItemConfig>& itemConfig, std::function<void()> ActionDone);
    /// It is paid: the player gets it, loaded.
    static void BuyGunSuccess(const ItemConfig& gun, const std::function<void()>& ActionDone);

    void BtnUnlock_OnClick() override;
    void Btn_Del_Item_Cheat_OnClick() override;

    void frame() override;

protected:
    SkinData& Record() override;
    List<Shared<ISkinRecord>> SkinsOfItem() const override;
    bool IsComplete(int skin) override;
    Handle<Button> ButtonToGet(const ISkinRecord& skin) override;
    void ShowEffects() override;
    void BtnBuy_OnClick_Yes() override;

private:
    Shared<ItemConfig> Gun() const;
    void ShowTimeLeft();

    Shared<SkinForSaleRecord> skinForSaleRecord;  ///< of the shown skin; none when it isn't sold
    GunSkinSaleStatus shownStatus{};
    Handle<Label> timer;
    Handle<SceneObject> particleUI;
};

}  // namespace QProject
