#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/weapons/TechSlotDisplay.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

class TechItemDisplayUGUI;
class TechPropertyCtrl;

/// Techs of one kind that a player has, as the inventory stacks them.
struct TechStack {
    int type = 0, rare = 1, level = 1;
    List<int> ids;

    int Code() const { return (type * 100 + rare) * 100 + level; }  ///< the same for techs that can be fused
};

/// One stack.
class TechInventoryItem : public Component {
public:
    static constexpr int kHighestLevel = 10;

    // Set in the template.
    Handle<TechItemDisplayUGUI> _techItemDisplay;
    Handle<SceneObject> _goSelect, _goEquiped, _fuseIcon;
    Handle<Image> _picGunEquiped, _bannerGunEquiped;
    Handle<Button> button;

    void SetItem(const TechStack& stack);

    const TechStack& Stack() const { return _stack; }
    int TechId() const { return _stack.ids.empty() ? -1 : _stack.ids.first(); }
    int TechAmount() const { return _stack.ids.size(); }
    bool ContainTechId(int id) const { return _stack.ids.contains(id); }
    int TechCode() const { return _stack.Code(); }
    bool SameType(int code) const { return TechCode() == code; }
    bool IsEquiped() const;
    bool CanFuse() const;
    int FuseTechId() const;  ///< the one that is used up

    void SetSelect(bool isSelected);
    void SetEquiped(bool isEquiped);
    void SetTargetTechFuseId(int id);

private:
    TechStack _stack;
    int _targetTechFuseId = -1;
};

/// Two techs become one.
class TechFuseEffectCtrl : public Component {
public:
    // Set in the template.
    Handle<TechItemDisplayUGUI> _techItem1, _techItem2, _techItemFinal;
    Handle<TechPropertyCtrl> _techProperty;
    Handle<Label> _lbTouch;

    bool fused = false;

    void PlayEffect();
    void SkipEffect();

    void started() override;

private:
    void TweenDone();
    void ShowResult(bool isShown);
};

}  // namespace QProject
