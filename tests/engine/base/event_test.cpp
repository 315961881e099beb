/*
 * Pins down what listeners may do to an event while it is being raised. Listeners write into one
 * string, which Raise clears before it raises the event with 2, so both the order and the number
 * of calls can be read from it.
 */
#include "engine/base/event.h"

#include <gtest/gtest.h>

#include <string>

namespace Engine {
namespace {

std::string said;
void Bark(int times) {
    while (times-- > 0) said += "wuff ";
}

struct Bird : Referable {
    explicit Bird(std::string name) : name(std::move(name)) {}
    void Sing(int) { said += name + " "; }
    void Wake() { said += name + "! "; }
    std::string name;
};

class Events : public testing::Test {
protected:
    std::string Raise() {
        said.clear();
        event.Raise(2);
        return said;
    }
    Event<int> event;
    Bird tit{"tit"}, owl{"owl"};
};

TEST_F(Events, CallInTheOrderOfSubscription) {
    event.Add(&tit, &Bird::Sing);
    event.Add(Bark);
    event.Add(&owl, &Bird::Wake);  // may leave the values out
    event.Add(&tit, &Bird::Sing);
    EXPECT_EQ(Raise(), "tit wuff wuff owl! tit ");
    event.RemoveAll();
    EXPECT_TRUE(event.IsEmpty());
}

TEST_F(Events, CallTheListAsItStoodWhenTheRaiseBegan) {
    // The owl is removed during the raise but still sings, as it was on the list at the start. Its
    // new subscription counts from the next raise on.
    event.Add(&tit, [&](int) {
        said += "first ";
        event.RemoveAll();
        event.Add(&owl, &Bird::Wake);
    });
    event.Add(&owl, &Bird::Sing);
    EXPECT_EQ(Raise(), "first owl ");
    EXPECT_EQ(Raise(), "owl! ");
}

TEST_F(Events, AreHeardForAWhile) {
    Listening night;
    night.To(event, &owl, &Bird::Sing);
    night.To(event, &owl, &Bird::Wake);
    event.Add(&tit, &Bird::Sing);
    EXPECT_EQ(Raise(), "owl owl! tit ");
    // Makes references to the owl empty although it still exists; that alone must silence both its
    // subscriptions.
    owl.EmptyReferences();  // its memory may stay for a while
    EXPECT_EQ(Raise(), "tit ");

    night.To(event, &tit, &Bird::Wake);
    EXPECT_EQ(Raise(), "tit tit! ");
    // Ends what was added through `night`; the tit's Sing, added to the event itself, stays.
    night.End();
    EXPECT_EQ(Raise(), "tit ");
}

TEST_F(Events, SkipOnlyThoseWhoseOwnerIsGone) {
    auto gone = std::make_unique<Bird>("ghost");
    // The ghost is on the list when the raise begins but is destroyed before its turn, so its
    // owner must be checked just before each call.
    event.Add(&tit, [&](int) { gone.reset(); });
    event.Add(gone.get(), &Bird::Sing);
    event.Add(&owl, &Bird::Sing);
    EXPECT_EQ(Raise(), "owl ");
}

TEST_F(Events, MayEndWhatRaisesThem) {
    auto raised = std::make_unique<Event<int>>();
    // Destroys the event from within its own raise, and the owl is still called. Raise therefore
    // can't rely on the event's own members once a listener has run.
    raised->Add(&tit, [&](int) { raised.reset(); });
    raised->Add(&owl, &Bird::Sing);
    said.clear();
    raised->Raise(1);
    EXPECT_EQ(said, "owl ");
}

}  // namespace
}  // namespace Engine
