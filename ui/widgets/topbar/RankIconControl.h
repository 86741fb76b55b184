#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class AtlasImage;
}  // namespace engine

namespace QProject {

/// The player's rank badge: a background and up to five parts, put into the places of a frame.
class RankIconControl : public Component {
public:
    // Set in the layout.
    Handle<AtlasImage> back1, back2;
    Handle<AtlasImage> icon1, icon2, icon3, icon4, icon5;
    List<Handle<SceneObject>> arrGoNeo;  ///< frames; their children are places, named like the parts' objects
    Handle<SceneObject> goCent;          ///< where the badge flies to when it leaves

    std::string nameIcon;  ///< names of all parts shown, in a row

    void InitIcon(int level);
    void InitPos();  ///< aims the way out at the centre object
    void MoveAllIn();
    void MoveAllOut();

protected:
    virtual float PartScale() const { return 2; }  ///< parts are drawn at half their size

private:
    void PlacePart(AtlasImage& part, const std::string& spriteName, const SceneObject& frame);
};

}  // namespace QProject
