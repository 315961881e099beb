/*
 * Checks a pool that hands out copies of a template: a returned copy is used again and in its
 * original state, all copies can be returned at once, a destroyed one is left out, and an object
 * from elsewhere is refused with a log line.
 */
#include "engine/scene/pool.h"

#include <gtest/gtest.h>

#include "engine/data/content.h"
#include "engine/scene/template.h"
#include "tests/engine/scene/diary.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

TEST(Pools, UseCopiesAgainAsIfTheyWereNew) {
    Diary::Clear();
    TestApp app(R"({ "children": { "Sky": { "position": [1, 0] }, "Old": {} } })");
    app.Put("templates", "cloud", R"({ "position": [2, 3], "Diary": {} })");
    const Template& cloud = *Content::Find<Template>("cloud");
    Pool pool;

    SceneObject& first = pool.Take(cloud, app["Old"]);
    SceneObject& second = pool.Take(cloud, app["Sky"]);
    first.SetPosition({50, 0});
    first.SetLocalScale(7);
    pool.Return(first);
    EXPECT_FALSE(first.IsActive());
    Diary::Take();
    EXPECT_EQ(&pool.Take(cloud, app["Sky"]), &first);
    EXPECT_EQ(Diary::Take(), "cloud enabled");
    // Sky's [1, 0] plus the template's [2, 3]; the position (50, 0) and the scale 7 set above are
    // gone.
    EXPECT_EQ(first.Position(), Vec3(3, 3));
    EXPECT_EQ(first.Scale(), Vec3::One);

    pool.ReturnAll();
    EXPECT_FALSE(first.IsActive() || second.IsActive());
    DestroyNow(&first);
    EXPECT_EQ(&pool.Take(cloud, app["Sky"]), &second);
    pool.Return(app["Old"]);
    EXPECT_TRUE(app["Old"].IsActive());
    EXPECT_TRUE(app.HasLogged("doesn't come from this pool"));
    Diary::Clear();
}

}  // namespace
}  // namespace Engine
