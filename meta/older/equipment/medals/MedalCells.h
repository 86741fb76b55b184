#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Label;
class ParticleSystem;
}  // namespace engine

namespace QProject {

class FeatItemCtrl;
enum class MedalBuff : std::int32_t;
struct MedalRecord;
struct TierRecord;

/// A medal in the list.
class MedalItemCtrl : public Component {
public:
    // Set in the template.
    Handle<Image> _icon;
    Handle<Label> _lbBonus, _lbBonusValue;  ///< pale while the medal gives nothing
    Handle<SceneObject> _selected, _noti;
    Handle<Button> _itemBtn;
    Handle<ParticleSystem> _medalActiveEff, _medalEnhanceEff;

    static const char* GetBuffNameById(MedalBuff buff);

    int Id() const { return _medalId; }
    void Init(const MedalRecord& medal, int index);
    void Refresh(int selectedIndex, double buffValue, bool isNoti);
    void OnClick();
    void PlayEffect();

    void started() override;

private:
    Routine RefreshInTime(float delay);
    void Raise(std::string_view action) const;

    int _index = 0;
    int _medalId = 0;
};

/// One tier of a medal, with its feats.
class TierItemCtrl : public Component {
public:
    // Set in the template.
    Handle<Label> _lbTier, _lbBuffValue;
    List<Handle<FeatItemCtrl>> _feats;

    void ShowTier(const TierRecord& tier, const std::string& featIcon, int index);
};

/// The tiers of the chosen medal.
class MedalDetailCrtl : public Component {
public:
    // Set in the template.
    Handle<Label> _lbName;
    List<Handle<TierItemCtrl>> _tierItems;  ///< copied from the first
    Handle<ParticleSystem> _effectMedalTitle;

    bool isShowEffect = false;  ///< for a moment after each change; the screen waits for it

    void ShowMedalInfo(const MedalRecord& medal);

private:
    Routine CheckActiveEffect();
};

}  // namespace QProject
