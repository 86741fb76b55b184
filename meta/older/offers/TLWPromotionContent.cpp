/*
 * Puts together titles and bodies of promotion mails from localized texts, looked up by number.
 * Longer bodies join several texts with blank lines and close with END_MAIL.
 */
#include "meta/older/offers/TLWPromotionContent.h"

#include "core/util/QUtil.h"

namespace QProject {

namespace {

constexpr const char* kParagraph = "\n\n";
constexpr const char* kPoint = "\n - ";

std::string TextOf(int id) {
    return QUtil::GetString(id);
}

}  // namespace

std::string TLWPromotionContent::GetNormalTitle() {
    return TextOf(NORMAL_TITLE);
}

// The product name is itself a text key and is looked up here, so callers pass the key and not the
// translated name.
std::string TLWPromotionContent::GetNormalContent(const std::string& productName) {
    return QUtil::ParseString(NORMAL_CONTENT_1, QUtil::GetString(productName), "") + kParagraph +
           TextOf(NORMAL_CONTENT_2) + kParagraph + TextOf(END_MAIL);
}

std::string TLWPromotionContent::GetDontEnoughVersionTitle() {
    return TextOf(DONT_ENOUGH_VERSION_TITLE);
}

std::string TLWPromotionContent::GetDontEnoughVersionContent() {
    return TextOf(DONT_ENOUGH_VERSION_CONTENT) + kParagraph + TextOf(END_MAIL);
}

std::string TLWPromotionContent::GetBattlePassType() {
    return TextOf(BATTLE_PASS_TYPE);
}

std::string TLWPromotionContent::GetBattlePassPlusType() {
    return TextOf(BATTLE_PASS_PLUS_TYPE);
}

std::string TLWPromotionContent::GetBattlePassTitle(const std::string& battlePassType) {
    return QUtil::ParseString(BATTLE_PASS_TITLE, battlePassType);
}

// Unlike the product name above, both arguments are inserted as given, so the type should already
// be the text from one of the two type getters. kPoint starts with a line break, which puts each
// of the three points on its own line under the second text. The last point names the plain pass
// whichever type is passed.
std::string TLWPromotionContent::GetBattlePassContent(const std::string& battlePassType,
                                                      const std::string& battlePassName) {
    return QUtil::ParseString(BATTLE_PASS_CONTENT_1, battlePassType) + kParagraph +
           TextOf(BATTLE_PASS_CONTENT_2) + kPoint +
           QUtil::ParseString(BATTLE_PASS_CONTENT_3, "Download Events") + kPoint +
           TextOf(BATTLE_PASS_CONTENT_4) + kPoint +
           QUtil::ParseString(BATTLE_PASS_CONTENT_5, GetBattlePassType(), battlePassName) + "\n" +
           QUtil::ParseString(BATTLE_PASS_CONTENT_6, battlePassType) + kParagraph + TextOf(NORMAL_CONTENT_2) +
           kParagraph + TextOf(END_MAIL);
}

}  // namespace QProject
