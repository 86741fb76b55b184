/*
 * Starting a text stops the previous one, empties the label and runs a tween that serves only as a
 * ticker. Its steps add letters and a moving tail until the shown string equals the text, and
 * finishing the tween leads to the completion callback.
 */
#include "ui/widgets/effects/TweenTextMatrix.h"

#include <algorithm>
#include <functional>
#include <string>
#include <utility>

#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"

namespace QProject {

bool TweenTextMatrix::FindLabel() {
    if (!label) label = object().component<Label>();
    return bool(label);
}

void TweenTextMatrix::PlayEffText(bool isForTutorial) {
    _forTutorial = isForTutorial;
    if (FindLabel()) PlayEffText(label->text());
}

void TweenTextMatrix::PlayEffText(const std::string& text) {
    tweenNum.stop();
    saveText = toCharacters(QUtil::GetString(text));
    if (!FindLabel()) return;
    randTail.clear();
    curLenght = 0;
    label->setText({});
    // The flag is taken and cleared here, before the early return, so an empty text uses it up
    // too.
    const bool runsInPause = std::exchange(_forTutorial, false);
    if (saveText.empty()) return Complete();

    // Only a bound: the last letter ends it long before.
    const float longest = float(speed) * float(saveText.size());
    tweenNum = tweenBetween(this, 0.0f, 1.0f, longest, [](float) {
               }).onStep([this] {
                     TypeLetter();
                 }).onComplete([this] { Complete(); });
    if (runsInPause) tweenNum.realTime();
}

void TweenTextMatrix::TypeLetter() {
    const double now = clock().runningSeconds();
    if (now < nextLetterAt || !label) return;
    // One step types at most one letter, so a slow frame rate stretches the typing beyond `speed`.
    nextLetterAt = now + speed / 1000.0;

    curLenght = std::min(curLenght + 1, saveText.size());
    const auto isFull = [this] { return curLenght + randTail.size() >= saveText.size(); };
    // Dropping the first sign makes room for a new one at the end. With "abc" and a tail of 2, the
    // steps show a and one sign, then ab and one sign, then abc: the tail never reaches past the
    // text.
    if (!randTail.empty() && (int(randTail.size()) >= numTextEff || isFull())) randTail.erase(0, 1);
    const std::u32string alphabet = numTextEff != 0 ? toCharacters(srtRand) : U"_";
    if (!isFull() && !alphabet.empty()) randTail += alphabet[std::size_t(signs.below(int(alphabet.size())))];

    const std::u32string shown = saveText.substr(0, curLenght) + randTail;
    label->setText(fromCharacters(shown));
    if (shown == saveText) tweenNum.finish();
}

void TweenTextMatrix::Complete() {
    if (label) label->setText(fromCharacters(saveText));
    // The copy keeps the callable alive while it runs, even if it replaces OnComplete.
    if (const std::function<void()> tell = OnComplete) tell();  // which may set another
}

DESCRIBE(TweenTextMatrix, Component) {
    FIELDS(speed, numTextEff, label, srtRand);
    OPERATIONS(CompleteEff);
}

}  // namespace QProject
