/*
 * Checks which notices reach a component when colliders begin and cease to overlap, and when a
 * picture enters or leaves the view. A Witness on one of the objects collects the notices as text;
 * each test moves or switches something, lets frames pass, and compares what was collected. Frames
 * have to run between a change and its check, since the notices come while the app runs.
 */
#include "engine/physics/collider.h"
#include "engine/tween/tween.h"
#include "tests/test_app.h"

using namespace Engine;

namespace {

// Writes down what it meets, what it parts from, and when it is seen.
class Witness : public Component {
public:
    void OnMeet(Collider& other) override { Add("meets " + other.Name()); }
    void OnPart(Collider& other) override { Add("parts from " + other.Name()); }
    void OnSeen(bool isSeen) override { Add(isSeen ? "seen" : "unseen"); }

    // Empties the diary as it reads it, so each check sees only what came since the one before. An
    // expected "" therefore means that nothing new was told.
    std::string Take() { return std::exchange(_diary, {}); }

private:
    void Add(const std::string& entry) { _diary += (_diary.empty() ? "" : ", ") + entry; }
    std::string _diary;
};
const Registered<Witness> registered;

}  // namespace

// Colliders meet wherever they come from, at depths that both reach.
TEST(Contacts, TellOfMeetingAndParting) {
    // Fish passes through Net from x = -9 to 9, so a full pass gives one meeting and one parting.
    // With depth 1, lanes at z = 0 and z = 2 stay apart, while a box without a depth is met from
    // either. Fin has the collider in the child's case, yet the Witness on its parent is told.
    const struct {
        const char *what, *fish, *net, *told;
    } cases[] = {
        {"boxes", R"("BoxCollider": [1, 1])", R"("BoxCollider": [2, 2])", "meets Net, parts from Net"},
        {"triggers", R"("BoxCollider": { "size": [1, 1], "trigger": true })", R"("CircleCollider": 1)",
         "meets Net, parts from Net"},
        {"crossing beams", R"("BoxCollider": [1, 6])", R"("BoxCollider": [6, 1])", "meets Net, parts from Net"},
        {"a child's", R"("children": { "Fin": { "CircleCollider": 0.2 } })", R"("BoxCollider": [1, 1])",
         "meets Net, parts from Net"},
        {"other lanes", R"("BoxCollider": { "size": [1, 1], "depth": 1 })",
         R"("position": [0, 0, 2], "BoxCollider": { "size": [2, 2], "depth": 1 })", ""},
        {"a net through all lanes", R"("BoxCollider": { "size": [1, 1], "depth": 1 })",
         R"("position": [0, 0, 2], "BoxCollider": [2, 2])", "meets Net, parts from Net"},
        {"no size", R"("BoxCollider": [1, 1])", R"("scale": 0, "BoxCollider": [2, 2])", ""},
    };
    for (const auto& [what, fish, net, told] : cases) {
        TestApp app(std::string(R"({ "children": { "Fish": { "position": [-9, 0], "Witness": {}, )") + fish +
                    R"( }, "Net": { )" + net + " } } }");
        Tween::LocalX(&app["Fish"], 9, 1);
        // Runs a little longer than the tween's one second, so that the parting is told too.
        app.Run(1.1f);
        EXPECT_EQ(app.Get<Witness>("Fish").Take(), told) << what;
    }
}

// An object that is used again meets everything anew, however short its rest was.
TEST(Contacts, AreForgottenByWhatIsSwitchedOff) {
    TestApp app(
        R"({ "children": { "Net": { "BoxCollider": [1, 1], "Witness": {} }, "Fish": { "BoxCollider": [1, 1] } } })");
    app.Run(0.1f);
    auto& net = app.Get<Witness>("Net");
    EXPECT_EQ(net.Take(), "meets Fish");
    app["Fish"].SetActive(false);
    // No frame runs between off and on. Net still has to forget the old contact: it hears of a new
    // meeting, and of no parting.
    app["Fish"].SetActive(true);
    app.Run(0.1f);
    EXPECT_EQ(net.Take(), "meets Fish");
    app["Fish"].SetActive(false);
    app.Run(0.1f);
    EXPECT_EQ(net.Take(), "");
}

// What a tilted camera shows is wider in the distance.
TEST(Contacts, ComeWithTheViewOfACamera) {
    // Fish is 10 units in front of the camera at depth 0 and 20 at depth 10. At x = 13 only the
    // farther one is inside the view.
    for (const float depth : {0.f, 10.f}) {
        TestApp app(R"({ "children": {
            "Camera": { "position": [0, 3, -10], "angles": [-16, 0, 0], "Camera": { "perspective": true }, "ViewCollider": {} },
            "Fish": { "BoxCollider": { "size": [1, 1], "depth": 1 }, "Witness": {} } } })");
        app["Fish"].SetPosition({13, 0, depth});
        app.Run(0.1f);
        EXPECT_EQ(app.Get<Witness>("Fish").Take(), depth ? "meets Camera" : "");
        app["Fish"].SetPosition({0, 0, depth});
        app.Run(0.1f);
        // The farther Fish was in view already and stays there, so it hears nothing new; the
        // nearer one comes in only now. At z = -11 both are behind the camera.
        EXPECT_EQ(app.Get<Witness>("Fish").Take(), depth ? "" : "meets Camera");
        app["Fish"].SetPosition({0, 0, -11});
        app.Run(0.1f);
        EXPECT_EQ(app.Get<Witness>("Fish").Take(), "parts from Camera");
    }
}

TEST(Seen, IsToldWhenAPictureComesIntoViewAndLeaves) {
    TestApp app(R"({ "children": { "Camera": { "position": [0, 0, -10], "Camera": {} },
        "Block": { "position": [30, 0], "Witness": {}, "children": { "Picture": { "Text": "A" } } } } })");
    auto& block = app.Get<Witness>("Block");
    app.Frame();
    EXPECT_EQ(block.Take(), "");
    app["Block"].SetPosition({1, 0});
    app.Frame(2);
    EXPECT_EQ(block.Take(), "seen");
    // The picture belongs to a child, but the Witness above it is told. Switching off the child
    // alone is enough to count as unseen.
    app["Block/Picture"].SetActive(false);
    app.Frame(2);
    EXPECT_EQ(block.Take(), "unseen");
    app["Block/Picture"].SetActive(true);
    app["Block"].SetActive(false);
    app["Block"].SetActive(true);
    app.Frame(2);
    EXPECT_EQ(block.Take(), "seen");
}
