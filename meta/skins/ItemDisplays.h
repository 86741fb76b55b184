#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Label.h"
#include "meta/skins/ItemDisplayCtrl.h"
#include "ui/widgets/QImage.h"

namespace QProject {

/// Base of the cells that tell an amount and a name.
class ItemAmountDisplay : public ItemDisplayCtrl {
public:
    Handle<Label> _amount, _name;

    void SetItem(int itemid, int itemvalue, int amount, const std::string& name, bool bgvisible) override;

protected:
    virtual std::string AmountText(int amount) const;  ///< "+1,500"; no plus without a gain
};

/// A plain amount.
class ItemNormalDisplay : public ItemAmountDisplay {
public:
    int _tooltipId = 0;

    int GetTooltipId() const override { return _tooltipId; }
    void SetupIcon() override;
    void DisableItemInfo() override;
};

/// "+15%"
class ItemNormalPercentDisplay : public ItemAmountDisplay {
protected:
    std::string AmountText(int amount) const override;
};

/// "+200/h"
class ItemNormalPerHourDisplay : public ItemAmountDisplay {
protected:
    std::string AmountText(int amount) const override;
};

/// A buff; the amount is its level.
class ItemFirstLightBuffDisplay : public ItemDisplayCtrl {
public:
    static constexpr std::string_view name_template = "FIRST LIGHT BUFF LEVEL {0}";

    Handle<Label> _name;

    void SetItem(int itemid, int itemvalue, int amount, const std::string& name, bool bgvisible) override;
    int GetLevel() const override { return level; }
    std::string GetTooltipName() const override { return label; }
    int GetTooltipId() const override { return tooltipId; }

private:
    int level = 0;
    std::string label;
    int tooltipId = 0;
};

/// Base of the cells with a skin, whose picture may have to be downloaded.
class ItemSkinDisplay : public ItemDisplayCtrl {
public:
    Handle<Label> _lbName;
    Handle<QImage> _gunImage;

protected:
    void ShowSkin(int nameId, const std::string& picture);
};

/// A gun in a skin.
class ItemGunDisplay : public ItemSkinDisplay {
public:
    void SetItem(int itemid, int itemvalue, int amount, const std::string& name, bool bgvisible) override;
};

/// A glove.
class ItemGloveDisplay : public ItemSkinDisplay {
public:
    void SetItem(int itemid, int itemvalue, int amount, const std::string& name, bool bgvisible) override;
};

// Mark the kinds of entries in the list of what a box can hold.
class GachaItemDisplay : public Component {};
class GachaDisplayItemModule : public GachaItemDisplay {};
class GachaDisplayItemTech : public GachaItemDisplay {};

}  // namespace QProject
