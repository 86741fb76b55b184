#pragma once

#include <functional>
#include <string>

#include "core/Game.h"
#include "engine/base/Random.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"

namespace QProject {

/// Types a label's text with a tail of random signs ahead of it, as if it were being decoded.
class TweenTextMatrix : public Component {
public:
    // Set in the template.
    int speed = 10;       ///< least milliseconds from one letter to the next
    int numTextEff = 5;   ///< length of the tail; 0: an underscore instead
    Handle<Label> label;  ///< none: that of its own object
    std::string srtRand =
        "abcdefghijklmnopqrstuvwxyz/?!@#$%^&*()1234567890-=+`~<>,.ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    std::function<void()> OnComplete;  ///< not for a text that another has cut short

    void PlayEffText(bool isForTutorial);  ///< the label's own text; for a tutorial also in a pause
    void PlayEffText(const std::string& text);
    void PlayEffText(const char* text) { PlayEffText(std::string(text)); }
    void CompleteEff() { tweenNum.finish(); }

private:
    bool FindLabel();
    void TypeLetter();
    void Complete();

    bool _forTutorial = false;  ///< holds for one text
    std::u32string saveText, randTail;
    std::size_t curLenght = 0;  ///< letters typed
    Tween tweenNum;             ///< runs while it types
    double nextLetterAt = 0;    ///< running seconds, which no change of the date touches
    Random signs{1};            ///< never the game's
};

}  // namespace QProject
