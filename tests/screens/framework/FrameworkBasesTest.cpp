/*
 * Checks three small bases: a component of which one instance counts, a value that tells its
 * subscribers when it changes, and a stream that turns incoming values into others. The tests
 * write what they hear into a text, so the order and number of calls are compared in one go.
 */
#include <gtest/gtest.h>

#include <stdexcept>

#include "engine/base/Error.h"
#include "engine/object/Describe.h"
#include "ui/framework/systems/AbstractProcessor.h"
#include "ui/framework/systems/Resource.h"
#include "ui/framework/systems/SingletonBehaviour.h"

namespace {

using namespace engine;
using namespace Wrenkit;

class Radio : public SingletonBehaviour<Radio> {
public:
    // Stays at 1 for an instance that was set up exactly once.
    int inits = 0;

protected:
    void Init() override { ++inits; }
};
DESCRIBE(Radio, Component) {}

TEST(SingletonBehaviour, theFirstOneCountsUntilItsEnd) {
    Session session;
    EXPECT_FALSE(Radio::Instance());
    const Handle<Radio> first = create("First")->add<Radio>();
    const Handle<SceneObject> second = create("Second");
    second->add<Radio>();
    // The surplus component takes its whole object with it, and does so at once, before a frame
    // has run.
    EXPECT_FALSE(second);
    EXPECT_EQ(Radio::Instance(), first);
    EXPECT_EQ(first->inits, 1);
    destroy(Handle<SceneObject>(first->object()));
    // The place is free as soon as the first one is destroyed, so the next to come takes it and is
    // set up in its turn.
    const Handle<Radio> third = create("Third")->add<Radio>();
    EXPECT_EQ(Radio::Instance(), third);
    EXPECT_EQ(third->inits, 1);
}

TEST(Resource, tellsWhenItIsExchanged) {
    Session session;
    Resource<int> mines("Field/Mines");
    std::string heard;
    mines.Subscribe([&](int count) { heard += std::to_string(count) + " "; });
    mines.SetValue(3);
    mines.SetValue(3);
    mines.SetData(4);
    // Subscribing tells the current value, 0. The second 3 is no change and is not told, and
    // SetData counts like SetValue.
    EXPECT_EQ(heard, "0 3 4 ");
    EXPECT_EQ(mines.Path(), "Field/Mines");
    // The untyped way in checks the type: a text is refused with an exception, not converted to a
    // number.
    EXPECT_THROW(mines.SetData(std::string("five")), WrongCast);
}

class Doubler : public AbstractProcessor<int, std::string> {
public:
    void OnNext(const int& value) override { Push(std::to_string(2 * value) + " "); }
};

TEST(AbstractProcessor, passesValuesOnUntilTheEnd) {
    Doubler doubler;
    std::string heard;
    const StreamObserver<std::string> listener = {
        [&](const std::string& text) { heard += text; },
        [&](std::exception_ptr) { heard += "error "; },
        [&] { heard += "end "; },
    };
    doubler.Subscribe(listener);
    doubler.OnNext(2);
    doubler.OnError(std::make_exception_ptr(std::runtime_error("")));
    // The error has closed the stream, so neither this value nor the end that follows is passed
    // on.
    doubler.OnNext(3);
    doubler.OnCompleted();
    EXPECT_EQ(heard, "4 error ");
    // Whoever subscribes after the error is told about it at once, which adds the second "error".
    doubler.Subscribe(listener);
    EXPECT_EQ(heard, "4 error error ");
}

}  // namespace
