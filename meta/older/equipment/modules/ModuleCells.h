#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ModuleBoxRecord;
struct ModuleConvertPriceRecord;
struct WeaponShopUIActionEvent;

/// Base of the cells with a gun's module.
class ModuleCell : public Component {
public:
    // Set in the template.
    Handle<Image> _picWeapon;
    Handle<Button> button;

    /// Those of all guns that can be promoted.
    static List<Shared<ModuleConvertPriceRecord>> OfGuns();

    virtual void Init(const Shared<ModuleConvertPriceRecord>& row);

    void started() override;

protected:
    virtual void OnPressed() {}

    Shared<ModuleConvertPriceRecord> _record;
};

/// So many modules that the player has.
class ModuleInventoryItem : public ModuleCell {
public:
    Handle<Label> _lbAmount, _lbConvertToken;

    void SetAmount(int amount);  ///< without any it is hidden
    void Convert();              ///< tells the popup what it is about

protected:
    void OnPressed() override { Convert(); }
};

/// Modules for tokens.
class ModuleShopItem : public ModuleCell {
public:
    Handle<Label> _lbPrice;

    void Init(const Shared<ModuleConvertPriceRecord>& row) override;
    void Buy();  ///< tells the popup what it is about

protected:
    void OnPressed() override { Buy(); }
};

class ModuleShopCtrl : public Component {
public:
    List<Handle<ModuleShopItem>> items;  ///< copied from the first

    void InitItems();  ///< once
    void ShowModules(const List<Shared<ModuleConvertPriceRecord>>& modules);

private:
    bool isInit = false;
};

/// A box of modules. Nothing says what it holds, so that none is sold.
class ModuleBoxItem : public Component {
public:
    // Set in the template.
    Handle<Label> _lbName, _lbPrice1, _lbPrice10;
    Handle<Image> _boxIcon;
    Handle<SceneObject> _goHint;
    Handle<Image> _hintGun;
    Handle<Label> _hintGunAmout;  ///< modules that the chosen gun has and needs

    void Init(const ModuleBoxRecord& box);
    void DispatchModule(const WeaponShopUIActionEvent& event);

    void started() override;
    void destroyed() override;

private:
    void ShowHint();
};

class ModuleBoxCtrl : public Component {
public:
    List<Handle<ModuleBoxItem>> boxs;  ///< copied from the first

    void InitBoxs();  ///< once

private:
    bool isInit = false;
};

}  // namespace QProject
