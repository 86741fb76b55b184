#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// One skull of a row. What is hidden of it stands edge-on.
class SkullLevelItem : public Component {
public:
    Handle<SceneObject> foreGround, backGround;  ///< set in the template: the lit face, and its socket

    void Init(int index);
    void Show(bool withSocket) { Turn(true, withSocket); }
    void Hide(bool withSocket) { Turn(false, withSocket); }
    void DestroyMe() { Turn(false, false); }

private:
    void Turn(bool face, bool socket);
};

/// A row of skulls of which the first ones are lit.
class SkullLevel : public Component {
public:
    // Set in the template.
    int maxLevel = 0;  ///< skulls in the row
    float distance = 0;
    bool isShowBackground = true;
    bool ManualSort = true;  ///< off: the row is centred on its origin

    int currLevel = 0;
    List<Handle<SkullLevelItem>> listItem;

    void Init();  ///< makes the skulls; once, until one of the last two is called
    void Show(int level);
    Handle<SceneObject> GetNextSkull() const;  ///< the socket where the next one lands
    void Reset() { isInitialized = false; }
    void DestroyMe();

private:
    bool isInitialized = false;
};

}  // namespace QProject
