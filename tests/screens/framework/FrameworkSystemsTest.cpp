/*
 * Checks the systems that most screens rest on: the user context with its typed properties, the
 * registry that sets systems up, loading from bundles, saving and texts. The context is the common
 * ground: properties with the same key share one value, saving copies values between it and the
 * settings, and the language is chosen through it. Each test starts a session before it touches
 * these shared instances. Saving begins when the table that names the keys is published, and texts
 * are there once a language is set.
 */
#include <gtest/gtest.h>
#include <liblzf/lzf.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/FileStore.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/settings/Settings.h"
#include "tests/assets/ContentFolder.h"
#include "ui/framework/LocalSaveSystem.h"
#include "ui/framework/LocalizationSystem.h"
#include "ui/framework/ResourceSystem.h"
#include "ui/framework/bundles/BundleSystem.h"
#include "ui/framework/context/SystemProperties.h"
#include "ui/framework/tables/Localization.h"

namespace Wrenkit {
namespace {

using namespace engine;

int errors() {
    return log::theLog().count(Log::Level::Error);
}

// --- User context -----------------------------------------------------------------------------------------

TEST(UserContext, tellsValuesToHandlesAndToItsOwnObservers) {
    Session session;
    std::string told;
    UserContext& context = UserContext::Instance();
    context.Subscribe([&](Property& property) { told += property.Key + "=" + property.Text() + " "; });

    ContextProperty<int> gold("Gold");
    // A second property with the same key is another handle to the same value, so what is set
    // through the one is read and heard through the other.
    ContextProperty<int> sameGold("Gold");
    std::string seen;
    sameGold.Subscribe([&](int value) { seen += std::to_string(value) + " "; });
    gold.SetValue(3);
    gold.SetValue(3);  // no change
    // Tells the observers although the value is the same, which SetValue doesn't do.
    gold.SetAndRaise(3);
    EXPECT_EQ(sameGold.Value(), 3);
    EXPECT_EQ(seen, "0 3 3 ");
    // The observer of the context was there before the key, so it also hears the starting value of
    // 0.
    EXPECT_EQ(told, "Gold=0 Gold=3 Gold=3 ");

    // Ends what this handle hears; the value lives on and can still be set through the other one.
    sameGold.Dispose();
    gold.SetValue(4);
    EXPECT_EQ(seen, "0 3 3 ");
}

TEST(UserContext, givesValuesAsTexts) {
    Session session;
    SystemProperties::Get().UserID.SetValue("a \"b\"");
    SystemProperties::Get().PayTimes.SetValue(3);
    ContextProperty<List<int>>("Steps").SetValue({1, 2});
    const UserContext& context = UserContext::Instance();
    EXPECT_EQ(context["UserId"], "a \"b\"");
    EXPECT_EQ(context["PayTimes"], "3");
    // A list is written as JSON, whereas a plain text comes back as it is, without quotes around
    // it or escapes inside.
    EXPECT_EQ(context["Steps"], "[1,2]");
    // Upper and lower case count: the key is "UserId", even though the member is called UserID. An
    // unknown key gives no value, not an empty text.
    EXPECT_EQ(context["UserID"], std::nullopt);
}

TEST(UserContext, refusesAKeyThatHasAnotherType) {
    Session session;
    ContextProperty<int> number("Key");
    number.SetValue(5);
    log::theLog().clear();
    ContextProperty<std::string> text("Key");
    // A handle of the wrong type only logs and drops the value, so the number stays at 5 and the
    // handle reads as empty. The raw property below throws for the same mistake.
    text.SetValue("lost");
    EXPECT_EQ(text.Value(), "");
    EXPECT_EQ(log::theLog().lines().front().text, "Invalid Cast string to int");
    EXPECT_EQ(number.Value(), 5);
    EXPECT_THROW(number.RawData()->SetValue(std::string("wrong")), WrongCast);
}

// --- Registry and resources -------------------------------------------------------------------------------

/// Writes down when it is set up.
class Recorder : public ISystem {
public:
    static inline std::string setUp;
    const std::string name = std::to_string(++made);
    void Setup() override { setUp += name; }
    bool IsReady() const override { return true; }

private:
    // Shared by the whole process, so the names "1" and "2" hold only as long as no other Recorder
    // was made before.
    static inline int made = 0;
};

TEST(Systems, areSetUpInTheOrderOfTheirInstalling) {
    Session session;
    Systems::Get().Install<Recorder>().Install<Recorder>();
    EXPECT_FALSE(Systems::IsReady());
    Systems::Get().Setup();
    EXPECT_EQ(Recorder::setUp, "12");
    EXPECT_TRUE(Systems::IsReady());
    // Two systems of one type are both set up, but a search by type finds the one installed last.
    EXPECT_EQ(Systems::Find<Recorder>()->name, "2");
}

TEST(Systems, areNotReadyWhenOneFails) {
    Session session;
    // The exception passes through Setup to the caller, and the registry must not count as ready
    // afterwards.
    EXPECT_THROW(Systems::Get().Install<TemplateSystem>().Setup(), NotImplemented);
    EXPECT_FALSE(Systems::IsReady());
}

TEST(ResourceSystem, looksInTheNamedBundleFirst) {
    ContentFolder content;
    content.write("Events/Note.txt", "shipped").write("packed/Note.txt", "from the bundle");
    Session session(content.profile());
    Systems::Get().Install<BundleSystem>().Install<ResourceSystem>().Setup();
    const auto note = [] { return ResourceSystem::Instance()->Load<TextAsset>("Events/Note")->text(); };
    EXPECT_EQ(note(), "shipped");
    // Opened by hand in place of a download. The path "Events/Note" is split: the folder in lower
    // case names the bundle, and the rest is looked up in it, which is why the packed file lies at
    // the top level.
    BundleSystem::Instance()->GetBundle("events").Value =
        bundles().open("events", packBundle(FolderFiles(content.path() + "/packed")));
    EXPECT_EQ(note(), "from the bundle");
    // Neither the bundle nor the shipped content has it, so the handle is empty and nothing is
    // thrown.
    EXPECT_FALSE(ResourceSystem::Instance()->Load<TextAsset>("Events/Nothing"));
}

// --- Saving -----------------------------------------------------------------------------------------------

class LocalSave : public testing::Test {
protected:
    LocalSave() {
        Systems::Get().Install<LocalSaveSystem>().Setup();
        auto made = std::make_unique<ConfigProperty>();
        // The last two numbers of a row steer the saving: keys with 1, 0 are loaded and stored,
        // while UserId with 0, 1 is left out both ways.
        made->SetDataArray(
            {{"UserName", "string", 1, 0}, {"PayTimes", "int", 1, 0}, {"UserId", "string", 0, 1}});
        table = static_cast<ConfigProperty*>(&assets().keep(std::move(made), "ConfigProperty"));
    }
    LocalSaveSystem& system() { return *LocalSaveSystem::Instance(); }

    // Declared first so that it runs before the properties below are fetched and before the
    // constructor sets up the system.
    Session session;
    Handle<ConfigProperty> table;
    SystemProperties& values = SystemProperties::Get();
};

TEST_F(LocalSave, keepsWhatTheTableNames) {
    values.UserName.SetValue("before");
    EXPECT_FALSE(settings().has("UserName"));  // the table is not there yet
    settings().setText("PayTimes", "5");
    settings().setText("UserId", "stored");
    table->Singleton();
    // From here on the system knows the table: the stored 5 is loaded into the context, and later
    // changes are written at once.
    table->Publish();
    EXPECT_EQ(values.PayTimes.Value(), 5);
    EXPECT_EQ(values.UserID.Value(), "");

    values.UserName.SetValue("abc");
    values.PayTimes.SetValue(6);
    values.UserID.SetValue("changed");
    EXPECT_EQ(settings().text("UserName"), "abc");
    EXPECT_EQ(settings().text("PayTimes"), "6");
    EXPECT_EQ(settings().text("UserId"), "stored");
    EXPECT_TRUE(system().SaveAll());
    // Nothing has changed since the save just before, so there is nothing to report.
    EXPECT_FALSE(system().SaveAll());
}

TEST_F(LocalSave, neverReplacesWhatIsStoredByAStartingValue) {
    table->Publish();
    settings().setText("PayTimes", "5");
    settings().setText("UserName", "Ada");
    // Asking for the value has to bring in the stored 5 first: 5 + 1 = 6. If the property began at
    // 0, a 1 would overwrite what the user had.
    values.PayTimes.SetValue(values.PayTimes.Value() + 1);  // the first time that anyone asks for it
    EXPECT_EQ(settings().text("PayTimes"), "6");
    EXPECT_TRUE(system().SaveAll());
    EXPECT_EQ(settings().text("UserName"), "Ada");  // the context doesn't hold it
}

TEST_F(LocalSave, leavesAValueAloneThatWasStoredBroken) {
    values.PayTimes.SetValue(2);
    settings().setText("PayTimes", "many");
    log::theLog().clear();
    table->Publish();
    // "many" is no number, so the value set before stays and a single error is logged.
    EXPECT_EQ(values.PayTimes.Value(), 2);
    ASSERT_EQ(errors(), 1);
    EXPECT_TRUE(log::theLog().lines().back().text.starts_with("Invalide data: "));
}

TEST_F(LocalSave, travelsAsOnePieceWithoutShowingItInTheLog) {
    table->Publish();
    // The repeated name gives the compression something to shorten, without which the packed form
    // might not be smaller than the text.
    values.UserName.SetValue("Ada Ada Ada Ada Ada Ada Ada");
    values.PayTimes.SetValue(7);
    log::theLog().clear();
    const std::vector<std::uint8_t> packed = system().GetSaveBinary();
    EXPECT_EQ(log::theLog().lines().back().text.find("Ada"), std::string::npos);
    std::string text(1000, ' ');
    // The text is made 1000 long as room for the result and then cut to the length that
    // lzf_decompress returns. That is 0 on failure, which leaves an empty text and fails the
    // comparison.
    text.resize(lzf_decompress(packed.data(), unsigned(packed.size()), text.data(), unsigned(text.size())));
    EXPECT_EQ(text, R"({"UserName":"Ada Ada Ada Ada Ada Ada Ada","PayTimes":"7"})");
    EXPECT_LT(packed.size(), text.size());

    // Loading follows the table as well: UserId is not marked for saving, so the foreign value is
    // ignored.
    system().LoadBinary({{"PayTimes", "9"}, {"UserId", "foreign"}});
    EXPECT_EQ(values.PayTimes.Value(), 9);
    EXPECT_EQ(values.UserID.Value(), "");
}

// --- Texts ------------------------------------------------------------------------------------------------

std::string utf16(std::string_view text) {
    std::string bytes;
    for (const char32_t character : toCharacters(text)) {
        // Low byte first, as in UTF-16LE, and one unit for each character, so it suits only
        // characters up to U+FFFF. "Œ", U+0152, becomes the bytes 52 01.
        bytes += {char(character & 0xFF), char(character >> 8)};
    }
    return bytes;
}

TEST(Localization, followsTheLanguageOfTheUserContext) {
    ContentFolder content;
    content.write("ConfigGame.data.json", R"({"class": "ConfigGame", "UsePO": false})")
        .write("Languages/texts.bytes", utf16("KEY\tEN\tFR\r\nYES\tYes\tOui\r\n"
                                              "ASK\t\"Buy \"\"{0}\"\"?\"\tAcheter\\n« {0} » ?\r\n"))
        .write("Event.bytes", utf16("KEY\tEN\tFR\r\nYES\tYup\tOuais\r\nEGG\tEgg\tŒuf\r\n"));
    Session session(content.profile());
    Systems::Get().Install<LocalizationSystem>().Setup();
    LocalizationSystem& system = *LocalizationSystem::Instance();
    std::string told;
    system.Subscribe([&](const std::string& language) { told += language + LOC::GetText("EGG") + " "; });
    EXPECT_EQ(LOC::GetText("YES"), "YES");
    // Refused for now but not forgotten: once a language is set, the texts of "Event" are there.
    EXPECT_FALSE(LOC::LoadCDNTexts("Event"));  // waits for a language

    ContextProperty<std::string>& language = SystemProperties::Get().Language;
    language.SetValue("EN");
    // A cell in quotes may contain quotes by doubling them, and {0} takes the first argument.
    EXPECT_EQ(LOC::GetText("ASK", "Axe"), "Buy \"Axe\"?");
    // "Event" has "Yup" for the same key, but the texts of the main table win.
    EXPECT_EQ(LOC::GetText("YES"), "Yes");
    language.SetValue("FR");
    // The file holds a backslash and an n here, which are turned into a line break.
    EXPECT_EQ(LOC::GetText("ASK", "Axe"), "Acheter\n« Axe » ?");
    EXPECT_EQ(LOC::GetText(""), "");
    // An unknown language changes nothing: French stays, and the listener isn't called.
    language.SetValue("Martian");
    EXPECT_EQ(LOC::GetText("YES"), "Oui");
    EXPECT_EQ(system.CurLang(), "FR");
    // The first entry comes from subscribing, when there was no language yet and the key stood in
    // for its text.
    EXPECT_EQ(told, "EGG ENEgg FRŒuf ");
    EXPECT_TRUE(system.IsReady());
}

TEST(Localization, readsOneAssetForEachLanguage) {
    ContentFolder content;
    content.write("Languages/EN.data.json", R"({"class": "Wrenkit.Localization", "dataArray": [
        {"Key": "BOW", "Values": ["Bend"], "Context": "verb"}, {"Key": "BOW", "Values": ["Bow"], "Context": "gun"}]})");
    Session session(content.profile());
    Systems::Get().Install<LocalizationSystem>().Setup();
    SystemProperties::Get().Language.SetValue("EN");
    const LocalizationSystem& system = *LocalizationSystem::Instance();
    // Without a context the first row with the key is taken. A context picks its own row, and one
    // that no row has gives back the key.
    EXPECT_EQ(system.GetText("BOW"), "Bend");
    EXPECT_EQ(system.GetText("BOW", "gun"), "Bow");
    EXPECT_EQ(system.GetText("BOW", "ship"), "BOW");
}

}  // namespace
}  // namespace Wrenkit
