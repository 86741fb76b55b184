#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace QProject {

/// A friend's line in a list. One who can be invited has a box to tick.
class FriendItem : public Component {
public:
    static constexpr int kInvitableTab = 1;
    enum class Action : std::int32_t { Add = 0, Remove = 1 };

    // Set in the template.
    Handle<Label> friendName;
    Handle<Picture> friendAvatar;
    Handle<SceneObject> checkboxUncheck, checkboxChecked;

    void Init(std::string id, const std::string& name, std::string avatarUrl, int tab, int index);
    void SetIdAndAvatarUrl(std::string id, std::string avatarUrl);
    void Show();  ///< not ticked
    void OnClickFriendItem();
    void ToggleCheckbox(bool isSetUp);
    /// In the lists of those to be invited.
    void HandleAddOrRemoveId(const std::string& id, const std::string& uniqueId, Action action);

    std::string friendId, friendAvatarUrl, friendIdFromAvatarUrl;
    int idxOfList = -1;
    int currentTab = 0;
    bool isChecked = false, isClickableCell = false;
};

}  // namespace QProject
