#pragma once

#include <vector>

#include "engine/object/Component.h"

namespace engine {

class Button;

/// Answers the back key by clicking its button, if that is interactable. When several are active only the one
/// enabled last reacts, once per press; one that appeared during the press does not.
class BackKeyHandler : public Component {
public:
    Handle<Button> button;  ///< none: the one on the same object

    virtual void backKeyReleased();

    void enabled() override;
    void disabled() override;
};

/// The central handling of the back key. Direct queries, `input().wentUp(Key::Escape)`, are not affected.
class BackKeys {
public:
    void switchOn(bool on) { isOn_ = on; }
    bool isOn() const { return isOn_; }
    bool hasHandlers() const { return !handlers_.empty(); }
    void clear() { handlers_.clear(); }  ///< handlers join again when they are next enabled

    void deliver();  ///< called once per frame

private:
    friend class BackKeyHandler;
    std::vector<Handle<BackKeyHandler>> handlers_;  ///< in the order in which they were enabled
    Handle<BackKeyHandler> pressed_;                ///< the last one when the key went down
    bool isOn_ = true;
};

BackKeys& backKeys();

}  // namespace engine
