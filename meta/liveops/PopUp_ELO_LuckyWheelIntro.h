#pragma once

#include "engine/session/Session.h"
#include "ui/navigation/View.h"

namespace engine {
class Box;
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ItemPositionData;

/// A skin in the introduction of a lucky wheel.
struct GunInfo {
    Handle<Image> Icon;
    Handle<Label> Name;
};

/// Introduces a lucky wheel with the two or three skins that it offers.
class PopUp_ELO_LuckyWheelIntro : public View {
public:
    static bool& IntroShowed() { return sessionState<Run>().isShown; }  ///< in this run

    // Set in the template.
    Handle<Image> BG;
    Handle<Label> Title, Des;
    Handle<SceneObject> Group2, Group3;  ///< for so many skins
    List<GunInfo> ListGunInfoGroup2, ListGunInfoGroup3;
    List<Handle<Image>> BGs;    ///< behind the skins' names
    List<Handle<Label>> Texts;  ///< these names
    Handle<Box> ButtonGO;

    void PreRender() override;
    void OnCloseClick();
    void OnGoClick();

private:
    struct Run {
        bool isShown = false;
    };
    void ShowSkins(const List<std::string>& skins, List<GunInfo>& cells);
    void Place(const List<GunInfo>& cells, const List<ItemPositionData>& places) const;
};

}  // namespace QProject
