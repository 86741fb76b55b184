#pragma once

#include <string>

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

class NotificationDot;
class SkinCollectionItem;
struct ConfigSkinCollectionRecord;

/// One skin of a collection. A touch leads to it in the shop.
class SkinItem : public Component {
public:
    bool Init(const Handle<SkinCollectionItem>& collection, const std::string& skinKey);  ///< it is owned
    void OnClickMe();

    // Set in the template.
    Handle<engine::Image> SkinIcon;
    Handle<engine::Label> SkinName;
    Handle<SceneObject> Activated;  ///< the player owns it

private:
    std::string gun;
    int skin = 0;
    Handle<SkinCollectionItem> skinCollectionItem;
};

/// A collection in the list. It is filled only when it comes into sight; those that come together appear one
/// after the other.
class SkinCollectionItem : public Component {
public:
    enum class InitState : std::int32_t { Wait, Inited, Done };
    enum class MyState : std::int32_t { Inprogress, Enable, Activated };

    void Init(const Shared<QProject::ConfigSkinCollectionRecord>& row);
    void CheckData();
    void RealInit();
    float CompleteRate() const;  ///< from 0 to 1
    void OnBtnClaimClick();
    static void Unfold(SceneObject& part);  ///< how parts of the list come into sight

    void frame() override;
    void disabled() override { LeaveQueue(); }

    Shared<QProject::ConfigSkinCollectionRecord> ConfigSkinCollectionRecord;
    InitState initState = InitState::Wait;
    MyState myState = MyState::Inprogress;
    int CountActivated = 0;  ///< skins that the player owns

    // Set in the template.
    Handle<SceneObject> Dummy;            ///< holds all that is seen
    List<Handle<SkinItem>> ListSkinItem;  ///< the first is copied
    Handle<engine::Image> BG;
    List<Color> BGColor;  ///< by state, as the next
    List<Handle<engine::Label>> Values;
    Handle<engine::Label> TxtProgress, TxtName;
    Handle<engine::Button> BtnClaim;
    Handle<QProject::NotificationDot> NotificationDot;

private:
    bool IsInSight() const;
    void LeaveQueue();
    void Appear();

    float counter = 0;  ///< seconds until it appears
};

}  // namespace QProject
