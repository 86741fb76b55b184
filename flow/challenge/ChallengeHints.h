#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

/// Explains the challenge mode, beside its switch.
class ChallengeHintPanel : public Component {
public:
    std::function<void()> OnClose;

    void Close();
};

/// A bubble on a gun of the older shop, which says that it opens the challenge mode.
class ChallengeIntroduce : public Component {
public:
    // Set in the template.
    Handle<SceneObject> Root;
    Handle<Label> DescLabel;
    std::string descString;  ///< not empty: the label stays as it was written

    void Show(const Handle<SceneObject>& target);
    void Hide() { object().setActive(false); }
};

/// The same in the weapon shop, where it follows its gun.
class ChallengeModeIntroInShopCtrl : public Component {
public:
    // Set in the template.
    Handle<Label> _lbTutor;
    Handle<SceneObject> _tutorialNode, _arrow;
    std::string descString;

    void Show(const Handle<SceneObject>& target);
    void Hide() { object().setActive(false); }

    void late() override;

private:
    Handle<SceneObject> _target;
    Tween _tween;
};

/// The text of that number in the mode's colour.
std::string ChallengeColored(int text);

}  // namespace QProject
