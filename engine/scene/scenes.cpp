/*
 * Brings scenes in and takes them out between two frames. Asking only queues a load; Change then
 * frees what left earlier, destroys what was asked to leave, moves the queued loads on through
 * Prepare and Activate, and tells those who wait for them. Handles and the queue share one
 * SceneLoadState, so a handle sees progress without being told. All else sits in one static State,
 * which hooks may change at any time: loops that run hooks therefore go over copies of its lists.
 */
#include "engine/scene/scenes.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/data/late_calls.h"
#include "engine/data/loading.h"
#include "engine/data/memory.h"
#include "engine/scene/life.h"
#include "engine/scene/template.h"
#include "engine/scene/text/builder.h"
#include "engine/scene/text/json_fields.h"
#include "engine/text/letters.h"
#include "engine/time/wait.h"

namespace Engine {

class SceneLoadState {
public:
    // The order counts: IsWaiting takes everything up to Ready as still under way, and Change
    // tells the calls from Ready on.
    enum class Stage { Asked, Loading, Ready, Active, Failed, Cancelled };

    std::string name;  // as the content writes it
    SceneMode mode;
    bool isByKey;
    long turn = 0;  // counts those that were let in; 0: held

    Stage stage = Stage::Asked;
    std::string problem;
    const Json* text = nullptr;
    std::vector<Use> uses;
    Ref<Scene> scene;
    LateCalls<SceneLoad> calls;  // once it is ready or has failed

    bool IsWaiting() const { return stage <= Stage::Ready; }
    // Letting in a load that already has a turn keeps its number. One that was held gets the next
    // number, so it counts as later than all let in before, even if it was asked for first.
    void SetActivation(SceneActivation activation) {
        static long turns = 0;
        if (activation == SceneActivation::WhenAsked) turn = 0;
        else if (turn == 0) turn = ++turns;
    }
    // Drops the calls, so nobody is told of a cancelled load. Fail keeps them, as a failure is
    // told.
    void Cancel() {
        stage = Stage::Cancelled;
        uses.clear();
        calls.Clear();
    }
    void Fail(std::string why) {
        problem = std::move(why);
        stage = Stage::Failed;
        uses.clear();
        Log::Error("The scene \"{0}\" can't be loaded: {1}", name, problem);
    }
};

namespace {

using Stage = SceneLoadState::Stage;

struct State {
    std::vector<std::unique_ptr<Scene>> scenes;
    std::unique_ptr<Scene> kept;  // the home of what outlives scene changes
    Ref<Scene> active;
    std::vector<std::shared_ptr<SceneLoadState>> loads;  // those whose scene isn't there yet, in the order asked
    std::vector<Ref<Scene>> leaving;
    std::vector<std::unique_ptr<Scene>> left;  // until no code of theirs can be running
    Event<std::string_view, std::string_view> activeChanged;
};
State state;

// The name as the content writes it; empty when it has no such scene.
std::string KnownName(std::string_view name) {
    for (const std::string& key : Content::KeysIn("scenes")) {
        if (IsSameWord(key, name)) return key;
    }
    return {};
}

// Doesn't look at the name yet: an unknown one fails in Prepare, at the next Change.
std::shared_ptr<SceneLoadState> Ask(std::string_view name, SceneMode mode, SceneActivation activation, bool isByKey) {
    // The child wants the last one that was asked for: an earlier change that still waits gives way.
    for (const auto& load : state.loads) {
        const bool isChange = mode == SceneMode::Single && load->mode == SceneMode::Single;
        if (isChange && load->IsWaiting()) load->Cancel();
    }
    auto load = std::make_shared<SceneLoadState>();
    load->name = name;
    load->mode = mode;
    load->isByKey = isByKey;
    load->SetActivation(activation);
    state.loads.push_back(load);
    return load;
}

}  // namespace

Scene::Scene(std::string name) : _name(std::move(name)) {
    // Made by the constructor, since Create would put an object without a parent into the active
    // scene.
    _root = new SceneObject(_name, nullptr);
    _root->_scene = this;
    Life::Settle(*_root);
}

// Loads

SceneLoad Scenes::Load(std::string_view name, SceneMode mode, SceneActivation activation) {
    SceneLoad load;
    load._state = Ask(name, mode, activation, false);
    return load;
}

SceneLoad Scenes::LoadByKey(const AssetReference& scene, SceneMode mode, SceneActivation activation) {
    SceneLoad load;
    load._state = Ask(scene.Key(), mode, activation, true);
    return load;
}

bool SceneLoad::IsValid() const {
    // An activated load whose reference is empty has had its scene unloaded.
    return _state && _state->stage != Stage::Cancelled && (_state->stage != Stage::Active || _state->scene);
}
bool SceneLoad::IsReady() const { return _state && (_state->stage == Stage::Ready || _state->stage == Stage::Active); }
bool SceneLoad::HasFailed() const { return _state && _state->stage == Stage::Failed; }
bool SceneLoad::IsDone() const {
    return _state && (_state->stage == Stage::Active || HasFailed() || (_state->isByKey && IsReady()));
}
std::string SceneLoad::Problem() const { return _state ? _state->problem : ""; }
Scene* SceneLoad::Result() const { return _state ? _state->scene.Get() : nullptr; }

float SceneLoad::Progress() const {
    if (!_state) return 0;
    if (IsDone()) return 1;
    if (IsReady()) return 0.9f;
    if (_state->uses.empty()) return 0;
    const auto here = std::count_if(_state->uses.begin(), _state->uses.end(), [](const Use& u) { return u.IsHere(); });
    // With 3 of 4 uses here this gives 0.675; the last tenth is left for the activation.
    return 0.9f * float(here) / float(_state->uses.size());
}

void SceneLoad::SetActivation(SceneActivation activation) const {
    if (_state) _state->SetActivation(activation);
}

Task<> SceneLoad::Activate() const {
    // The coroutine keeps a handle of its own, as the one it was called on may be gone before it
    // goes on. It waits for Result and not for IsDone, which a load by key already reports before
    // its scene exists.
    const SceneLoad load = *this;
    load.SetActivation(SceneActivation::AtOnce);
    while (load.IsValid() && !load.HasFailed() && !load.Result()) co_await NextFrame();
}

Task<> SceneLoad::WhenDone() const {
    const SceneLoad load = *this;
    while (load.IsValid() && !load.IsDone()) co_await NextFrame();
}

const SceneLoad& SceneLoad::Then(Callback<SceneLoad> call) const {
    if (!IsValid()) return *this;
    _state->calls.Add(std::move(call));
    // Change drops finished loads from the list. A call added later puts its load back, so that
    // the next Change tells it.
    if (std::find(state.loads.begin(), state.loads.end(), _state) == state.loads.end()) state.loads.push_back(_state);
    return *this;
}

// Changes between two frames

bool Scenes::Change() {
    bool isReplaced = false;
    state.left.clear();
    // The list is emptied first: what the last hooks unload goes into a new one, for the next
    // Change.
    for (const Ref<Scene>& scene : std::exchange(state.leaving, {})) {
        if (scene) Destroy(*scene);
    }
    // A copy, because hooks and calls may ask for further loads; those wait for the next Change.
    for (const auto& load : std::vector(state.loads)) {
        Prepare(*load);
        if (load->stage == Stage::Ready && load->turn > 0) {
            // Must be read before Activate, which adds a scene itself.
            isReplaced |= load->mode == SceneMode::Single && !state.scenes.empty();
            Activate(*load);
        }
        if (load->stage >= Stage::Ready && !load->calls.IsEmpty()) {
            SceneLoad handle;
            handle._state = load;
            load->calls.Tell(handle, "What follows the load of the scene " + load->name);
        }
        // The two owners are state.loads and the copy walked here. No handle is left that could
        // let this held load in, and no call waits for it.
        const bool isForgotten = load->turn == 0 && load->calls.IsEmpty() && load.use_count() == 2;
        if (isForgotten && load->IsWaiting()) load->Cancel();
    }
    std::erase_if(state.loads, [](const auto& load) { return !load->IsWaiting() && load->calls.IsEmpty(); });
    return isReplaced;
}

// Can pass through both stages in one call: without heavy assets there is nothing to wait for, and
// the load is ready at once.
void Scenes::Prepare(SceneLoadState& load) {
    if (load.stage == Stage::Asked) {
        const std::string known = KnownName(load.name);
        if (known.empty()) return load.Fail("the content has no scene of that name");
        load.name = known;
        try {
            load.text = Content::Text("scenes", known);
        } catch (const std::exception& error) {
            return load.Fail(error.what());
        }
        if (const Json* source = load.text->Find("template"); source && !Content::Find<Template>(source->text)) {
            return load.Fail("there is no template \"" + source->text +
                             "\"");  // it would open empty, without a way out
        }
        for (Asset* asset : AssetsNamedBy(*load.text)) {
            if (auto* heavy = dynamic_cast<HeavyAsset*>(asset)) load.uses.emplace_back(heavy->GetResident());
        }
        load.stage = Stage::Loading;
    }
    if (load.stage == Stage::Loading) {
        const bool isHere = std::all_of(load.uses.begin(), load.uses.end(), [](const Use& u) { return u.IsHere(); });
        if (isHere) load.stage = Stage::Ready;
    }
}

void Scenes::Activate(SceneLoadState& load) {
    std::vector<Ref<Scene>> old;
    if (load.mode == SceneMode::Single) {
        for (const auto& scene : state.scenes) {
            // A scene let in later stays: if an additive load with turn 3 came in first, a single
            // one with turn 2 leaves it alone. The scene that Home makes has turn 0 and so gives
            // way to any single load.
            if (scene->_turn < load.turn) old.emplace_back(*scene);
        }
        for (const auto& other : state.loads) {
            // Held loads have turn 0 and are spared.
            if (other->IsWaiting() && other->turn > 0 && other->turn < load.turn) other->Cancel();
        }
    }
    // "Levels/Hills" becomes "Hills". Without a slash rfind gives npos, and npos + 1 is 0: the
    // whole name.
    Scene& scene = *state.scenes.emplace_back(new Scene(load.name.substr(load.name.rfind('/') + 1)));
    scene._turn = load.turn;
    scene._uses = std::move(load.uses);
    load.scene = scene;
    load.stage = Stage::Active;

    // Comes before the old scenes go, so that objects their last hooks make without a parent land
    // in the new scene.
    if (load.mode == SceneMode::Single || !state.active) SetActive(&scene);
    for (const Ref<Scene>& gone : old) {
        if (gone) Destroy(*gone);
    }
    Builder(scene.Root()).Build(*load.text, Content::FileOf("scenes", load.name));
    Life::Settle(scene.Root());
}

void Scenes::Destroy(Scene& scene) {
    const auto place =
        std::find_if(state.scenes.begin(), state.scenes.end(), [&](const auto& s) { return s.get() == &scene; });
    if (place == state.scenes.end()) return;
    // Out of the list before its last hooks run, so searches no longer find it, while its memory
    // stays until the next Change.
    state.left.push_back(std::move(*place));
    state.scenes.erase(place);
    // The scene added last takes over.
    if (state.active == &scene && !state.scenes.empty()) SetActive(state.scenes.back().get());
    Life::DestroyNow(scene.Root());
    scene.EmptyReferences();
    Memory::ExpectLeftovers();
}

void Scenes::Unload(const SceneLoad& load) {
    if (!load._state) return;
    if (load._state->IsWaiting()) load._state->Cancel();
    // A load just cancelled has no scene yet, so this then does nothing.
    Unload(load.Result());
}

void Scenes::Unload(Scene* scene) {
    // Listing a scene twice does no harm: destroying it at the first entry empties the second.
    if (scene) state.leaving.emplace_back(scene);
}

// What is there

bool Scenes::Exists(std::string_view name) { return !KnownName(name).empty(); }
Scene* Scenes::Active() { return state.active.Get(); }

void Scenes::SetActive(Scene* scene) {
    if (!scene || state.active == scene) return;
    const std::string old = state.active ? state.active->Name() : "";
    // Set before the event, so that listeners who ask for Active get the new scene.
    state.active = scene;
    const std::string present = scene->Name();
    RaiseGuarded(state.activeChanged, "On the change to the scene " + present, old, present);
}

Event<std::string_view, std::string_view>& Scenes::Event_ActiveChanged() { return state.activeChanged; }

std::vector<Scene*> Scenes::Loaded() {
    std::vector<Scene*> scenes;
    for (const auto& scene : state.scenes) scenes.push_back(scene.get());
    return scenes;
}

Scene* Scenes::Find(std::string_view name) {
    for (const auto& scene : state.scenes) {
        if (IsSameWord(scene->Name(), name)) return scene.get();
    }
    return nullptr;
}

SceneObject& Scenes::Home() {
    // Sets the active scene directly, so this stand-by scene raises no event.
    if (!state.active) state.active = *state.scenes.emplace_back(new Scene("Empty"));
    return state.active->Root();
}

void Scenes::Keep(SceneObject& object) {
    // Never enters state.scenes, which is why no scene change destroys it.
    if (!state.kept) state.kept.reset(new Scene("Kept"));
    if (!object.IsWithin(state.kept->Root())) object.SetParent(state.kept->Root());
}

std::vector<SceneObject*> Scenes::Roots() {
    std::vector<SceneObject*> roots;
    ListRoots(roots);
    return roots;
}

void Scenes::ListRoots(std::vector<SceneObject*>& roots) {
    roots.clear();
    if (state.kept) roots.push_back(&state.kept->Root());
    for (const auto& scene : state.scenes) roots.push_back(&scene->Root());
}

SceneObject* Scenes::FindObject(std::string_view path) {
    if (path.starts_with('/')) path.remove_prefix(1);
    for (SceneObject* root : Roots()) {
        if (path == root->Name()) return root;
        // For "meadow/Hills/Tree" the root "meadow" is asked for "Hills/Tree". If that fails, the
        // whole path is still tried below the root, as a child may bear the same name.
        if (path.starts_with(root->Name() + "/")) {
            if (SceneObject* found = root->Find(path.substr(root->Name().size() + 1))) return found;
        }
        if (SceneObject* found = root->Find(path)) return found;
    }
    return nullptr;
}

void Scenes::Close() {
    // What the last hooks still make is kept, and so it also goes.
    if (!state.kept) state.kept.reset(new Scene("Kept"));
    // Makes Home give the kept root, which is destroyed after all the scenes. Destroy then also
    // finds no active scene to replace, so no change is announced.
    state.active = *state.kept;
    for (Scene* scene : Loaded()) Destroy(*scene);
    Life::DestroyNow(state.kept->Root());
    Life::FreeMemory();
    state = {};
}

}  // namespace Engine
