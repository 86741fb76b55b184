/*
 * Asks the player to accept the privacy policy and builds the address of its page. One stored
 * counter carries the progress: accepting sets it to 0, putting it off raises it by one, and the
 * last question leaves only acceptance. The caller's callback runs after an answer, or at once
 * when no question is due.
 */
#include "core/system/PrivacyPolicy.h"

#include <iterator>

#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/device/Device.h"
#include "net/NetworkInfos.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

constexpr const char* kCounter = "GDPRCounter";  // 0: accepted, else the number of the next question
constexpr int MAX_DELAY_ACCEPT_POLICY = 5;

std::string PolicyText() {
    std::string text = QUtil::GetString(5622) + "\n" + QUtil::GetString(5623);
    return text + "\n" + QUtil::ParseString(5624, QUtil::GetString("ACCEPT")) + "\n" + QUtil::GetString(5625);
}

}  // namespace

std::string PolicyAddress(int language) {
    // The page's own names, in the order of Language.
    constexpr const char* kNames[] = {"None", "US", "DE", "RU", "FR", "IT",      "JP",  "CNT",
                                      "CNS",  "ES", "TH", "KR", "VN", "BRA_POR", "TUR", "ID"};
    const std::string& page = NetworkInfos::Settings().policyPage;
    if (page.empty()) return {};
    // Language 3 gives "/?lang=RU"; a number outside the table falls back to "None".
    const bool isKnown = language >= 0 && language < int(std::size(kNames));
    return page + "/?lang=" + kNames[isKnown ? language : 0];
}

void QSystem::ShowGDPRPolicy(const std::function<void()>& callback) {
    // A player without a stored counter starts at question 1.
    const int question = PlayerPrefs::GetInt(kCounter, 1);
    if (question < 1 || question > MAX_DELAY_ACCEPT_POLICY) {
        if (callback) callback();
        return;
    }
    // Makes the handler for one button. It copies the callback, because the answer may come after
    // this function has returned, and stores the counter before the callback runs.
    const auto answer = [callback](int counter) {
        return [callback, counter] {
            PlayerPrefs::SetInt(kCounter, counter);
            QMessageBox::Hide();
            if (callback) callback();
        };
    };
    const auto openPage = [this] {
        const std::string page = PolicyAddress(userData.langUse);
        if (!page.empty()) device().open(page);
    };
    const std::string title = QUtil::GetString(5626);
    if (question < MAX_DELAY_ACCEPT_POLICY) {
        QMessageBox::ShowGDPR(QMessageType::GDPRQuestion, title, PolicyText(), answer(0),
                              answer(question + 1), openPage);
    } else {
        QMessageBox::ShowGDPR(QMessageType::GDPROKOnly, title, PolicyText(), answer(0), {}, openPage);
    }
}

}  // namespace QProject
