#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class ScrollView;
}

namespace QProject {

class BankSkinItem;
class BankSkinSellPack;
struct SkinForSaleRecord;

/// The older skin shop: a strip of guns, and the skins of the chosen one that are sold for gold.
class BankSkinUI : public Component {
public:
    // Set in the template.
    Handle<SceneObject> listgun;       ///< the strip's content
    Handle<ScrollView> scrolllistgun;  ///< its window
    Handle<BankSkinItem> guntemplate;
    Handle<SceneObject> grouptemplate;  ///< lays out the cards of one gun
    Handle<BankSkinSellPack> gunskinselltemplate;
    Handle<SceneObject> container;  ///< of those groups
    Handle<ScrollView> scrollviewlistskin;

    void Init();  ///< builds the strip once, then only refreshes it
    void Refresh();
    void ChangeGunSelect(const Handle<BankSkinItem>& item);
    void OnLeftClick() { Scroll(-1); }
    void OnRightClick() { Scroll(1); }

private:
    static List<Shared<SkinForSaleRecord>> SoldSkins(const std::string& gun);
    void RefreshListGun();
    void FocusCurGunSelect();
    void ShowCards();
    void Scroll(float step);

    bool isinit = false;
    Handle<BankSkinItem> curgunselect;
    OrderedMap<std::string, Handle<SceneObject>> groupskinbygun;  ///< made when the gun is first chosen
};

/// In the newer bank, with another template.
using BankSkinUICtrl = BankSkinUI;

}  // namespace QProject
