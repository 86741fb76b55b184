#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

// One line about what the next rank unlocks: a gun or armour in one slot, an item in the other.

/// On the newer quest screen.
class QuestUnlockItem : public Component {
public:
    Handle<Image> iconGun, iconItem;  ///< set in the template, as are the labels
    Handle<Label> lbNum, lbInfo;

    void ShowGun(const std::string& picName);
    void ShowBoost(const std::string& icon, int count, const std::string& text);
    void ShowpMoney(const std::string& icon, int amount);
    void ShowpArmor();

private:
    void Fill(const Handle<Image>& slot, const std::string& info, const std::string& number);
};

/// On older screens, whose pictures lie in the atlases of their widgets.
class UnlockItemControl : public Component {
public:
    Handle<AtlasImage> iconGun, iconItem;  ///< set in the template, as are the labels
    Handle<Label> lbNum, lbInfo, lbX;

    void ShowGun(const std::string& picName) { Fill(iconGun, picName, "Unlock gun", "", ""); }
    void ShowBoost(const std::string& icon, int count, const std::string& text);
    void ShowpMoney(const std::string& icon, int amount);
    void ShowpArmor();

private:
    void Fill(const Handle<AtlasImage>& slot, const std::string& sprite, const std::string& info,
              const std::string& number, const std::string& times);
};

}  // namespace QProject
