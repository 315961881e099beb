#include <gtest/gtest.h>

#include <set>

#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/data/loading.h"
#include "engine/figure/animator.h"
#include "engine/figure/rig.h"
#include "engine/scene/template.h"
#include "engine/scene/text/builder.h"
#include "engine/scene/text/json_fields.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

// Goes through the fields of something for the keys that code will load later.
class LaterLoads : public JsonWriter {
public:
    std::vector<std::string> keys;
    std::vector<std::string> ofAnotherKind;

protected:
    void WillLoad(const std::string& key) override { keys.push_back(key); }
    void WillLoad(const std::string& key, bool (*leadsToOne)(std::string_view)) override {
        if (!leadsToOne(key)) ofAnotherKind.push_back(key);
    }
};

// All that was written for the app, read by the classes that it was written for. An error line fails the test; no hook
// runs.
class WrittenContent : public testing::TestWithParam<const char*> {
protected:
    WrittenContent() {
        for (const char* folder : {"pictures", "sounds", "figures", "clips", "scenes", "templates", "data"}) {
            for (std::string& key : Content::KeysIn(folder)) known.insert(std::move(key));
        }
    }

    template <class T>
    void CheckKeys(T& object, const std::string& where) {
        LaterLoads later;
        object.Describe(later);
        for (const std::string& key : later.keys) {
            if (!known.contains(key)) ADD_FAILURE() << where << " names " << key << ", which there isn't";
        }
        for (const std::string& key : later.ofAnotherKind) ADD_FAILURE() << where << " can't use " << key;
    }

    TestApp app{"{}", GetParam()};
    std::set<std::string> known;
};

TEST_P(WrittenContent, IsReadWithoutAMistake) {
    SceneObject& shelf = SceneObject::Create("Shelf");
    shelf.SetActive(false);
    for (const std::string folder : {"scenes", "templates", "films"}) {
        for (const std::string& key : Content::KeysIn(folder)) {
            const std::string file = Content::FileOf(folder, key);
            SceneObject& object = SceneObject::Create(key, &shelf);
            Builder(object).Build(*Content::Text(folder, key), file);
            for (Animator* animator : object.GetAllInChildren<Animator>(true)) animator->Update(0);
            for (Component* component : object.GetAllInChildren<Component>(true)) {
                CheckKeys(*component, file + ": " + component->Object().Path());
            }
        }
    }
    // A template may name what lies around it in the places where it is used.
    std::erase_if(app.lines, [](const Log::Line& line) {
        return line.text.find("templates/") != line.text.npos && line.text.find(" \"../") != line.text.npos;
    });
    for (const std::string& key : Content::KeysIn("data")) {
        if (DataAsset* asset = Content::Find<DataAsset>(key)) CheckKeys(*asset, Content::FileOf("data", key));
    }
    for (const std::string& key : Content::KeysIn("figures")) Content::Find<Rig>(key)->Read();
    for (const std::string& key : Content::KeysIn("clips")) Content::Find<ClipBook>(key)->Read();
    for (const std::string& key : Content::KeysIn("tables")) Content::Text("tables", key);
    for (Log::Line& line : app.lines) line.stack.clear();  // its author needs only the place in the text
}

// tools/studio/record does what this list asks for.
TEST_P(WrittenContent, IsRecorded) {
    const std::string list = Content::Folder() + "/studio.json";
    for (const Json& task : Json::Read(list).items) EXPECT_TRUE(task.items.empty()) << list << " " << task.Write();
}

INSTANTIATE_TEST_SUITE_P(, WrittenContent, testing::Values("content", "test-content"));

}  // namespace
}  // namespace Engine
