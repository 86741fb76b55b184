/*
 * Runs short scripts in a session with prepared screens and checks how they end, what they answer
 * and what they change. A script is a list of lines that RunAction turns into a Procedure, which
 * moves on as frames pass and then tells its address, error state and last answer. Scripts and
 * tests also meet in shared places: the stored session values, the events, the log and the
 * ViewManager. Tests that go through many cases reset those places where an older entry could pass
 * for a new one.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "tests/assets/ContentFolder.h"
#include "ui/framework/EventManager.h"
#include "ui/framework/Session.h"
#include "ui/framework/ViewFlowData.h"
#include "ui/framework/ViewKinds.h"
#include "ui/framework/ViewManager.h"
#include "ui/framework/context/ContextProperty.h"
#include "ui/framework/script/Action.h"
#include "ui/framework/script/CmdBase.h"

namespace {

using namespace engine;
using namespace Wrenkit::UI::Action;
using Wrenkit::UI::Message;
using Wrenkit::UI::Question;
using Wrenkit::UI::UIEventType;
using Wrenkit::UI::ViewManager;
using Layer = Wrenkit::UI::ViewLayerType;
using Screen = Wrenkit::UI::View;

// A kind of its own lets searches by kind tell this screen from a Question or Message. It is
// described so that a template can name it.
class ScriptedView : public Screen {};
DESCRIBE(ScriptedView, Screen) {}

class Script : public testing::Test {
protected:
    // The templates under "UI/" are the boxes that open when a script line names no view. The log
    // is cleared once the session runs, so that lines from its start are not counted as a
    // script's.
    Script() {
        for (const char* page : {"A", "B"})
            content.write(Page(page), R"({"Canvas": {}, "ScriptedView": {}})");
        for (const char* page : {"Ask", "UI/Question/Question"}) {
            content.write(Page(page), R"({"Canvas": {}, "Question": {}})");
        }
        content.write(Page("UI/Message/Message"), R"({"Canvas": {}, "Message": {"CacheTime": -1}})");
        session.emplace(content.profile());
        log::theLog().clear();
        manager = create("Views")->add<ViewManager>();
        session->frames(2);
    }

    static std::string Page(const std::string& name) { return name + ".template.json"; }

    static Shared<Procedure> Begin(std::string_view lines) {
        // An empty text must become a list without lines, because an empty line is an error for a
        // script.
        return Action::GetInstance().RunAction("test",
                                               lines.empty() ? List<std::string>() : split(lines, '\n'));
    }
    Shared<Procedure> Run(std::string_view lines, int frames = 1) {
        const Shared<Procedure> script = Begin(lines);
        session->frames(frames);
        return script;
    }
    /// What the last line of a script has answered.
    std::string Answer(const std::string& lines) { return TextOf(Run(lines)->GetReturnObject()); }

    // Names the UI's Session in full, since the engine has a class of that name too. A value that
    // is not stored reads as "nothing".
    static std::string Stored(const char* name) {
        return TextOf(Wrenkit::UI::Session::GetInstance().GetSession(name)).value_or("nothing");
    }
    static void Post(const std::string& name) {
        Wrenkit::UI::EventManager::GetInstance().PostEvent({nullptr, UIEventType::ViewGraph, name, {}});
    }
    template <class Box>
    Handle<Box> Top(Layer layer = Layer::Top) const {
        return manager->GetCurrentViewAs<Box>(layer);
    }

    ContentFolder content;
    std::optional<engine::Session> session;
    Handle<ViewManager> manager;
};

std::string Repeated(const std::string& line, int count) {
    // No line break at the end, as that would add an empty line and with it an error.
    std::string lines = line;
    for (int i = 1; i < count; ++i) lines += "\n" + line;
    return lines;
}

TEST_F(Script, endsWithItsBlockItsLastLineOrAnError) {
    struct Case {
        std::string lines;
        int address;       ///< after the end; -1: it fails
        const char* told;  ///< what the log must hold
    };
    // A closing mark ends the script at its own address if a block was opened, here 1; without one
    // it is passed over and the script ends behind its last line, at 2. An error names the address
    // and text of its line, and for a Call that is the calling line. The script of 2000 lines is
    // stopped with the same message as the Goto that jumps to itself, while 1999 lines pass.
    for (const Case& c : {
             Case{"", 0, ""},
             Case{"{\n}\nnever read", 1, ""},
             Case{"A ClearSession|sessionName=x\n}", 2, ""},
             Case{"Dance", -1, "Run proc: 'test' error! Dance"},
             Case{"{\n\n}", -1, "Run proc: 'test' error! "},
             Case{"Goto|address=0", -1, "Proc: test is not response"},
             Case{"{\nGoto|address=here\n}", -1, "Run proc: 'test' error at: 1-> Goto|address=here"},
             Case{"Goto|wrong=0", -1, "Run proc: 'test' error at: 0-> Goto|wrong=0"},
             Case{"Call|address=-3", -1, "Run proc: 'test' error at: 0-> Call|address=-3"},
             Case{"Call|address=1\nDance", -1, "Run proc: 'test' error at: 0-> Call|address=1"},
             Case{"WaitEvent|eventName=", -1, "Run proc: 'test' error at: 0-> WaitEvent|eventName="},
             Case{"MessageAction|view=A", -1, "Message 'A' must inherit Message"},
             Case{Repeated("{", 1999), 1999, ""},
             Case{Repeated("{", 2000), -1, "Proc: test is not response"},
         }) {
        // The log is searched as a whole, so a message of an earlier case would satisfy this one.
        log::theLog().clear();
        const Shared<Procedure> script = Run(c.lines);
        const std::string start = c.lines.substr(0, 40);
        EXPECT_EQ(script->IsFinished(), c.address >= 0) << start;
        EXPECT_EQ(script->IsError(), c.address < 0) << start;
        // A failed script has no expected address; the comparison is then -1 with itself.
        EXPECT_EQ(c.address < 0 ? c.address : script->GetAddress(), c.address) << start;
        EXPECT_EQ(log::theLog().count(Log::Level::Error) == 0, c.address >= 0) << start;
        EXPECT_TRUE(c.address >= 0 || log::theLog().contains(c.told)) << start;
        EXPECT_FALSE(Action::GetInstance().IsRun()) << start;
    }
}

TEST_F(Script, endsWhenABlockCallsItself) {
    const Shared<Procedure> script = Begin("Call|address=0");
    // In this mode the script goes on line by line, so the calls pile up over the frames until
    // they are refused. The message differs from the one for a plain loop.
    script->SetCoroutineMode(true);
    session->frames(300);
    EXPECT_TRUE(script->IsError());
    EXPECT_TRUE(log::theLog().contains("calls itself without end"));
}

TEST_F(Script, choosesBetweenBlocks) {
    const std::string thenOne =
        "Then\n{\n(number)1\nOut WriteSession|sessionName=x;sessionValue=1;valueType=Number\n}\n";
    const std::string elseTwo =
        "Else\n{\nOut WriteSession|sessionName=x;sessionValue=2;valueType=Number\n}\n";
    // Clearing "last" proves that the script got past "End If": the value is there before each run
    // and must be gone exactly when the script succeeds.
    const std::string end = "End If\nClearSession|sessionName=last";
    struct Case {
        std::string lines;
        const char* expected;
        bool fails;
    };
    for (const Case& c : {
             // A false condition needs an "Else", but a branch may lack its block and then does
             // nothing. Without "End If" the chosen branch has already run when the script fails,
             // so x is 1. The condition must give a truth value: a number is an error.
             Case{"If\n{\n(boolean)true\n}\n" + thenOne + elseTwo + end, "1", false},
             Case{"If\n{\n(boolean)false\n}\n" + thenOne + elseTwo + end, "2", false},
             Case{"If\n{\n(boolean)false\n}\n" + thenOne + end, "nothing", true},
             Case{"If\n{\n(boolean)true\n}\nThen\n" + elseTwo + end, "nothing", false},
             Case{"If\n{\n(boolean)true\n}\n" + thenOne + elseTwo, "1", true},
             Case{"If\n{\n(number)1\n}\n" + thenOne + elseTwo + end, "nothing", true},
             Case{"If\n{\nDance\n}\n" + thenOne + elseTwo + end, "nothing", true},
             // The condition knows A and B. An inner "Else" belongs to the inner "If".
             Case{"A =\n{\n(number)3\n}\nB "
                  "=\n{\n(number)4\n}\nIf\n{\nALessB\n}\nThen\n{\nIf\n{\n(boolean)false\n}\n"
                  "Then\n" +
                      elseTwo + "End If\n}\n" + "Else\n" + end,
                  "2", false},
         }) {
        Wrenkit::UI::Session::GetInstance().ClearAllSession();
        Wrenkit::UI::Session::GetInstance().SetSession("last", 0);
        log::theLog().clear();
        EXPECT_EQ(Run(c.lines)->IsError(), c.fails) << c.lines;
        EXPECT_EQ(log::theLog().contains("Run keyword from 'test' error at: "), c.fails) << c.lines;
        EXPECT_EQ(Stored("x"), c.expected) << c.lines;
        EXPECT_EQ(Stored("last") == "nothing", !c.fails) << c.lines;
    }
}

TEST_F(Script, computesWithAAndB) {
    struct Case {
        const char *a, *b, *command, *expected;
    };
    for (const Case& c : {
             // Numbers are 32 bits wide and wrap: 65536 * 65537 is 2^32 + 65536 and leaves 65536.
             // Division cuts towards zero, and dividing by zero gives 0. Values of different types
             // are not equal, texts compare by their letters without regard to case, so "10"
             // stands before "9", and a comparison with nothing answers False even when it asks
             // for a difference.
             Case{"(number)7", "(number)-2", "Div|castType=Number", "-3"},
             Case{"(number)7", "(number)0", "Div|castType=Number", "0"},
             Case{"(number)-2147483648", "(number)-1", "Div|castType=Number", "-2147483648"},
             Case{"(number)2147483647", "(string)1", "Add|castType=Number", "-2147483648"},
             Case{"(number)65536", "(number)65537", "Mul|castType=String", "65536"},
             Case{"(number)3", "(number)5", "Sub|castType=Number", "-2"},
             Case{"(number)3", "(number)5", "Add|castType=Boolean", "False"},
             Case{"(number)5", "(number)5", "AEqualB", "True"},
             Case{"(number)5", "(string)5", "AEqualB", "False"},
             Case{"(number)10", "(number)9", "AGreaterB", "True"},
             Case{"(string)10", "(string)9", "AGreaterEqualB", "False"},
             Case{"(string)apple", "(string)Banana", "ALessB", "True"},
             Case{"(boolean)false", "(boolean)TRUE", "ALessEqualB", "True"},
             Case{"(number)1", "ReadUserContext|contextName=missing", "ANotEqualB", "False"},
         }) {
        // The "5" behind "B =" is passed over; B gets the answer of the block, as 7 / -2 = -3
        // shows.
        const std::string lines =
            std::string("A =\n{\n") + c.a + "\n}\nB = 5\n{\n" + c.b + "\n}\n" + c.command;
        EXPECT_EQ(Answer(lines), c.expected) << lines;
    }
    EXPECT_TRUE(log::theLog().contains("Compare Error:"));
}

TEST_F(Script, readsAndWritesValues) {
    struct Case {
        const char *lines, *expected;
    };
    for (const Case& c : {
             // Signs that part a line must be written as names such as $Comma; a bare ";" is lost
             // from the text. Unreadable or unknown values read as Number give 0, and spaces
             // around a stored number are dropped.
             Case{"(STRING)He;llo$Comma$VerticalBar", "Hello,|"},
             Case{"(number)abc", "0"},
             Case{"WriteSession|sessionName=a$Equalb;sessionValue=7;valueType=Number\n"
                  "HaveSession|sessionName=a$Equalb",
                  "True"},
             Case{"WriteSession|sessionName=n;sessionValue= 12 ;valueType=Number\n"
                  "ReadSession|sessionName=n;castType=Text",
                  "12"},
             Case{"ReadSession|sessionName=unknown;castType=Number", "0"},
             Case{"n =\n{\n(number)4\n}\nWriteSessionValue|sessionName=four;sessionValue=n\n"
                  "ReadSession|sessionName=four;castType=Number",
                  "4"},
             Case{"ClearSession|sessionName=four\nHaveSession|sessionName=four", "False"},
             Case{"ReadUserContext|contextName=Gold;castType=Number", "30"},
             Case{"ReadUserContext|contextName=missing;castType=Number", "0"},
         }) {
        Wrenkit::ContextProperty<int>("Gold").SetValue(30);
        EXPECT_EQ(Answer(c.lines), c.expected) << c.lines;
    }
    const std::string signs = "a|b{c}d;e,f=g";
    // Encoded text must hold none of the parting signs, or a value could break the line it is put
    // into.
    EXPECT_EQ(EncodeString(signs).find_first_of("|{};,="), std::string::npos);
    EXPECT_EQ(DecodeString(EncodeString(signs)), signs);
}

TEST_F(Script, remembersFinishedSteps) {
    Wrenkit::ContextProperty<List<std::string>> steps("Steps");
    int told = 0;
    steps.Subscribe([&](const List<std::string>&) { ++told; });
    // The repeated step is neither stored again nor announced: the count is one for subscribing,
    // one for "first" and one for "second".
    for (const char* step : {"first", "second", "first"}) {
        Run(std::string("SaveTutorial|Key=Steps;Step=") + step);
    }
    EXPECT_EQ(join(steps.Value(), " "), "first second");
    EXPECT_EQ(told, 3);  // once at the start
    EXPECT_TRUE(log::theLog().contains("Steps [ second ] "));

    Wrenkit::ContextProperty<int>("Number").SetValue(1);
    // The property holds a number and not a list of steps, so the script fails.
    EXPECT_TRUE(Run("SaveTutorial|Key=Number;Step=first")->IsError());
}

TEST_F(Script, waitsForEvents) {
    const Shared<Procedure> both = Run("WaitEvent|eventName=One\nWaitEvent|eventName=Two\n(number)1", 3);
    const Shared<Procedure> two = Run("WaitEvent|eventName=Two", 3);
    EXPECT_TRUE(manager->GetCurrentView(Layer::BlockEvent)->object().isActive());
    // "both" is still waiting for One, so this event ends just the second script. Events are not
    // kept, and Two has to be posted again later.
    Post("Two");
    session->frame();
    EXPECT_FALSE(both->IsFinished());  // that one came too early
    EXPECT_TRUE(two->IsFinished());
    Post("One");
    session->frames(2);
    Post("Two");
    session->frame();
    EXPECT_TRUE(both->IsFinished());
    // The blocking screen stays for the frame in which the last script ends and is gone after the
    // next.
    session->frame();
    EXPECT_FALSE(manager->GetCurrentView(Layer::BlockEvent)->object().isActive());

    // Scripts tell each other, too.
    const Shared<Procedure> waiting = Begin("WaitEvent|eventName=Bell");
    // The waiting script was begun first, since an event posted before the wait would be lost.
    EXPECT_TRUE(Run("PostEvent|eventName=Bell;eventParam=a,b")->IsFinished());
    session->frame();
    EXPECT_TRUE(waiting->IsFinished());
}

TEST_F(Script, asksThePlayer) {
    // The question line has no text of its own and takes this stored one. It is removed on use, so
    // the second round shows an empty text.
    Wrenkit::UI::Session::GetInstance().SetSession("Message", std::string("Really?"));
    const std::string lines =
        "QuestionAction|yes=4;no=-1\n"
        "WriteSession|sessionName=after;sessionValue=1;valueType=Number\n"
        "(number)1\n"
        "Goto|address=7\n"
        "{\n"
        "WriteSession|sessionName=yes;sessionValue=1;valueType=Number\n"
        "}\n"
        "(number)2";
    for (const bool answersYes : {true, false}) {
        const Shared<Procedure> script = Run(lines, 3);
        const Handle<Question> question = Top<Question>();
        ASSERT_TRUE(question);
        const auto* text = question->GetDataBindContext()->Get("message");
        EXPECT_EQ(std::get<std::string>(*text), answersYes ? "Really?" : "");  // it is used up
        // Waiting for the player must not block input, or the question could not be answered.
        EXPECT_FALSE(manager->GetCurrentView(Layer::BlockEvent)->object().isActive());
        answersYes ? question->Yes() : question->No();
        session->frames(2);
        EXPECT_EQ(script->IsCoroutineMode(), !answersYes);  // without a branch it goes on line by line
        session->frames(20);
        EXPECT_TRUE(script->IsFinished());
        EXPECT_EQ(Stored("yes"), answersYes ? "1" : "nothing");
        EXPECT_EQ(Stored("after"), "1");
        Wrenkit::UI::Session::GetInstance().ClearSession("yes");
    }
}

TEST_F(Script, endsWhenItsBoxClosesUnanswered) {
    const Shared<Procedure> told = Run("MessageAction|msg=Hello\n(number)1", 2);
    const Shared<Procedure> asked = Run("QuestionAction|msg=Sure?;view=Ask;yes=0;no=0", 2);
    ASSERT_TRUE(Top<Question>(Layer::Topmost));
    Top<Message>()->OK();
    session->frames(5);
    EXPECT_TRUE(told->IsFinished());
    EXPECT_FALSE(Action::GetInstance().IsBlockEvent());  // the other box still needs the player
    // Closing the box this way gives neither yes nor no, so the script ends with an error instead
    // of waiting forever.
    manager->PopView(Layer::Topmost);
    session->frames(2);
    EXPECT_TRUE(asked->IsError());
    EXPECT_FALSE(Action::GetInstance().IsRun());
    EXPECT_TRUE(Action::GetInstance().IsBlockEvent());
}

TEST_F(Script, leadsThroughTheScreens) {
    Wrenkit::UI::ViewFlowData flow;
    flow.CreateGetView("first")->SetList("OnBack", {"ViewAction|target=Main;action=Change;view=B"});
    manager->FlowData = flow;
    struct Case {
        const char *arguments, *open;
    };
    // The cases build on one another, and the front screen is written first. A Push without a view
    // changes nothing. GoBackHistory takes away the front screen, while GoBack follows the
    // "OnBack" entry of the flow and changes A into B. With no screen left, GoBack still finishes.
    for (const Case& c : {Case{"action=Push;view=A", "A"}, Case{"action=Push;view=B", "BA"},
                          Case{"action=Push", "BA"}, Case{"action=GoBackHistory", "A"},
                          Case{"action=GoBack", "B"}, Case{"action=Pop", ""}, Case{"action=GoBack", ""}}) {
        // The flow knows its screens by ViewName, so the front one gets the name that has the
        // "OnBack" entry.
        if (const Handle<Screen> top = Top<Screen>(Layer::Main)) top->ViewName = "first";
        EXPECT_TRUE(Run(std::string("ViewAction|target=Main;") + c.arguments, 2)->IsFinished())
            << c.arguments;
        std::string open;
        for (int i = 0; i < manager->GetViewCount(Layer::Main); ++i) {
            open += manager->GetView(i, Layer::Main)->GetPath();
        }
        EXPECT_EQ(open, c.open) << c.arguments;
    }
}

TEST_F(Script, findsScreensByTheirKind) {
    const Handle<Screen> below = manager->PushView("A", Layer::Top);
    manager->PushView("Ask", Layer::Top);
    // GetCurrentViewAs looks at the front screen alone, so the ScriptedView under the Question is
    // not found. GetNearestViewAs searches from the given screen on and leaves that screen out.
    EXPECT_TRUE(Top<Question>());
    EXPECT_FALSE(Top<ScriptedView>());
    EXPECT_EQ(manager->GetNearestViewAs<ScriptedView>(*Top<Question>(), Layer::Top).id(), below.id());
    EXPECT_FALSE(manager->GetNearestViewAs<ScriptedView>(*below, Layer::Top));
    EXPECT_FALSE(Top<Question>(Layer::Main));
}

TEST_F(Script, showsValuesOnAScreen) {
    manager->PushView("A", Layer::Top);
    // No screen is open on Main; the value for Top must arrive all the same, and as an int because
    // of its valueType.
    Run("BindData|view=Top;bindKey=gold;value=12;valueType=Number\nBindData|view=Main;bindKey=x;value=1;"
        "valueType=Text");
    const auto* gold = Top<Screen>()->GetDataBindContext()->Get("gold");
    ASSERT_TRUE(gold);
    EXPECT_EQ(std::get<int>(*gold), 12);
}

// Does its work in a single call; AtOnce makes a command of it below.
void CmdShout(CmdBase& line) {
    line.Return(toUpper(line.Text("what")));
}

/// Counts to the number that its line names, one in each step, and fails beyond three.
class CmdCount : public CmdBase {
public:
    void Reset() override {
        // The factory hands out the same object again, so the count has to start anew: otherwise
        // "to=2" after "to=3" would begin with 4 and fail.
        CmdBase::Reset();
        count = 0;
    }
    bool Execute() override {
        // Returning true ends the line, and false asks for another step. An error has to end it
        // too: "to=4" fails at the fourth step, where the count passes 3.
        isError = ++count > 3;
        Return(count);
        return isError || count == Number("to");
    }

private:
    int count = 0;
};

/// Has one object for all lines.
class CountFactory : public ICommandFactory {
public:
    Shared<ICommand> GetCommand(std::string_view word) const override {
        // An empty pointer says that the word is not one of its own.
        return word == "Count" ? command : nullptr;
    }
    Shared<ICommand> command = Shared<CmdCount>::make();
};

TEST_F(Script, learnsCommands) {
    Action& action = Action::GetInstance();
    action.GetCommandFactory()->AddCommand("Shout", NewCommand<AtOnce<CmdShout>>);
    EXPECT_EQ(Answer("Shout|what=hello"), "HELLO");

    const auto factory = Shared<CountFactory>::make();
    action.RegisterCommandFactory(factory);
    // Both lines, five steps in all, are done within the one frame that Answer allows.
    EXPECT_EQ(Answer("Count|to=3\nCount|to=2"), "2");
    EXPECT_EQ(TextOf(factory->command->GetReturnValue()), "2");
    EXPECT_EQ(factory->command->GetCommandName(), "Count");
    EXPECT_TRUE(Run("(number)1\nCount|to=4")->IsError());
    EXPECT_TRUE(log::theLog().contains("Run proc: 'test' error at: 1-> Count|to=4"));
    action.UnRegisterCommandFactory(factory);
    EXPECT_TRUE(Run("Count")->IsError());
}

TEST_F(Script, knowsBlocksByTheirMarks) {
    Action& action = Action::GetInstance();
    // The marks belong to the shared Action, so they hold for scripts begun from here on. A and B
    // outlive the If, whose branches do nothing: 2 + 3 gives the answer 5.
    action.CodeBegin = "begin";
    action.CodeEnd = "end";
    EXPECT_EQ(Answer("A =\nbegin\n(number)2\nend\nB =\nbegin\n(number)3\nend\nIf\nbegin\nALessB\nend\n"
                     "Then\nbegin\nend\nElse\nEnd If\nAdd|castType=Number"),
              "5");
}

}  // namespace
