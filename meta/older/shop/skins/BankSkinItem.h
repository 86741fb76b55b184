#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class BankSkinUI;

/// A gun in the strip of the older skin shop.
class BankSkinItem : public Component {
public:
    // Set in the template. The newer one has no mark for locked guns.
    Handle<Image> gunicon;
    Handle<SceneObject> select, saleoff, locked;
    Handle<Label> lockedinfo;

    void Init(const std::string& gun, const Handle<BankSkinUI>& ui);
    void SetSeclect(bool isSelected);
    void Refresh();
    void OnItemClick();

    const std::string& PicName() const { return picname; }

private:
    std::string picname;
    bool isselect = false;
    Handle<BankSkinUI> bankskinui;
};

/// In the newer bank, with another template.
using BankSkinItemCtrl = BankSkinItem;

}  // namespace QProject
