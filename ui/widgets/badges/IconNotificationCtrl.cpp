/*
 * Switches a badge between hidden, a plain circle and a circle with text. CheckShow and
 * CheckShowNumber choose the state; SetActiveRedCircle and ShowText turn one circle on and the
 * other off, so the two don't overlap.
 */
#include "ui/widgets/badges/IconNotificationCtrl.h"

#include "engine/object/Describe.h"
#include "ui/widgets/QLabel.h"

namespace QProject {

void IconNotificationCtrl::SetActive(bool active) {
    object().setActive(active);
}

void IconNotificationCtrl::SetActiveRedCircle(bool active) {
    SetActive(active);
    // A hidden badge keeps its circles as they were; the next call that shows one sets both.
    if (!active) return;
    _redCircle->setActive(true);
    _redCircleLabel->setActive(false);
}

void IconNotificationCtrl::CheckShow(const std::string& str) {
    constexpr std::string_view kPlainCircle = "r";
    if (str.empty()) return Hide();
    if (str == kPlainCircle) return SetActiveRedCircle(true);
    ShowText(str);
}

void IconNotificationCtrl::CheckShowNumber(int number) {
    constexpr int kLargest = 99;
    // Only 0 hides the badge: 99 shows as it is, 100 as "99+".
    if (number == 0) return Hide();
    ShowText(number > kLargest ? "99+" : std::to_string(number));
}

void IconNotificationCtrl::ShowText(const std::string& text) {
    Show();
    _redCircle->setActive(false);
    _redCircleLabel->setActive(true);
    _txtLabel->setText(text);
}

DESCRIBE(IconNotificationCtrl, Component) {
    FIELDS(_redCircle, _redCircleLabel, _txtLabel);
}

}  // namespace QProject
