#pragma once

#include <string>

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace engine {
class Label;
}

namespace QProject {

class TechItemDisplayUGUI;

/// The line of one working tech: its picture, what it does, and a count-down or a short glow.
class TechEffectCtrl : public Component {
public:
    // Authored.
    Handle<CanvasGroup> _canvasGroup;
    Handle<TechItemDisplayUGUI> _techItem;
    Handle<Label> _lbValue;
    Handle<Image> _timer;  ///< fills while the time runs out
    Handle<Box> _mask;     ///< shrinks meanwhile
    Handle<Image> _glow;
    Handle<Box> _glowRect;

    void SetItem(const std::string& icon, int rarity, int level);
    void ShowEffect(const std::string& value, float timer, bool showtimer, bool ispersistant);
    void HideEffect() { start(HideEffectDelay()); }

    void frame() override;

private:
    static constexpr Vector2 kSize = {500, 40};

    void CountDown(float timer);
    void Glow(bool ispersistant);
    void FadeAway(float time);
    Routine HideEffectDelay();
    List<Handle<Object>> Timed() const { return {_timer, _mask, _glowRect, _canvasGroup}; }

    bool _checkPauseWhenReload = false;  ///< its time stands still while the gun reloads
    bool _isPause = false;
};

}  // namespace QProject
