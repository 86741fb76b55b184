#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class ScrollView;
}

namespace QProject {

class FriendItem;

/// A list of friends, one below the other.
class FriendItemEvent : public Component {
public:
    Handle<ScrollView> MyPanel;  ///< set in the template; the cells are children of its content
    List<Handle<FriendItem>> listFriendItem;

    void Show();                  ///< from the top, none ticked
    void RefreshListInvitable();  ///< those who were ticked have been invited, and leave the list

private:
    void LayOut();
};

}  // namespace QProject
