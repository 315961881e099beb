/*
 * Runs loads and spreads their work over frames. Start makes a LoadState, looks up as many of its
 * keys as the time of the frame allows and puts it on the list; Deliver continues with the other
 * keys, then tells the listeners of finished loads and takes released ones off the list. Copies of
 * a LoadHandle share one LoadState and answer from it. Looking up and telling draw on the same
 * allowance, which Deliver renews.
 */
#include "engine/data/loading.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/data/late_calls.h"
#include "engine/data/loads.h"
#include "engine/data/resident.h"
#include "engine/time/wait.h"

namespace Engine {
namespace {

// What loads take of a frame. Many that are asked for at once are spread over several.
constexpr double SecondsPerFrame = 0.004;
double spent = 0;

}  // namespace

class LoadState {
public:
    Ref<const Referable> owner;
    std::string name, folder;
    std::vector<std::string> keys;  // not looked for yet
    Sharpness sharpness = Sharpness::Whole;
    std::vector<Asset*> assets;
    std::vector<Use> uses;
    LateCalls<LoadHandle> listeners;
    std::string problem;
    bool isReleased = false;

    void FindSome() {
        // Set back by what is already spent, so that the difference is the total: after 0.003 s, a
        // key that takes 0.002 brings spent to 0.005 and ends the loop.
        const double start = Clock::Real() - spent;
        while (!keys.empty() && spent < SecondsPerFrame) {
            Find(keys.front());
            keys.erase(keys.begin());
            spent = Clock::Real() - start;
        }
    }

    void Find(const std::string& key) {
        Asset* asset = Content::Find(folder, key);
        if (!asset) {
            problem += (problem.empty() ? "there is no \"" : ", no \"") + key + "\" in " + folder;
            return;
        }
        // A key that stands twice adds neither a second asset nor second uses.
        if (std::find(assets.begin(), assets.end(), asset) != assets.end()) return;
        assets.push_back(asset);
        for (Asset* needed : asset->Needs()) {
            if (auto* heavy = dynamic_cast<HeavyAsset*>(needed)) uses.emplace_back(heavy->GetResident(), sharpness);
        }
    }

    bool IsValid() const { return !isReleased && !owner.IsGone(); }
    // Also true when no key was found, as 0 of 0 uses are here; Status tells that case apart.
    bool IsDone() const { return keys.empty() && CountHere() == uses.size(); }
    std::size_t CountHere() const { return std::ranges::count_if(uses, &Use::IsHere); }

    void Release() {
        // The problem stays readable. Deliver takes the load off the list later, so this may be
        // called while the list is walked.
        isReleased = true;
        keys.clear();
        assets.clear();
        uses.clear();
        listeners.Clear();
    }
};

namespace {

std::vector<std::shared_ptr<LoadState>> loads;

// Takes the handle by value: the coroutine keeps its own copy when the caller's is gone. A release
// ends the wait too.
Task<> WaitFor(LoadHandle load) {
    while (load.IsValid() && !load.IsDone()) co_await NextFrame();
}

}  // namespace

LoadHandle Load(const Referable* owner, std::string_view folder, std::vector<std::string> keys, Sharpness sharpness) {
    return Loads::Start(owner, folder, std::move(keys), sharpness);
}

bool LoadHandle::IsValid() const { return _state && _state->IsValid(); }
bool LoadHandle::IsDone() const { return IsValid() && _state->IsDone(); }

LoadStatus LoadHandle::Status() const {
    if (!IsDone()) return LoadStatus::None;
    // With one of two keys missing this is still Succeeded, and Problem names the missing one.
    return _state->assets.empty() && !_state->problem.empty() ? LoadStatus::Failed : LoadStatus::Succeeded;
}

float LoadHandle::Progress() const {
    // How many uses there are isn't known before the last key is looked up.
    if (!IsValid() || !_state->keys.empty()) return 0;
    return _state->uses.empty() ? 1 : float(_state->CountHere()) / float(_state->uses.size());
}

std::string LoadHandle::Problem() const { return _state ? _state->problem : ""; }

void LoadHandle::Release() const {
    if (_state) _state->Release();
}

const LoadHandle& LoadHandle::Then(Callback<LoadHandle> call) const {
    if (IsValid()) _state->listeners.Add(std::move(call));
    return *this;
}

Task<> LoadHandle::WhenDone() const { return WaitFor(*this); }

const std::vector<Asset*>& LoadHandle::Assets() const {
    static const std::vector<Asset*> none;
    return IsValid() ? _state->assets : none;
}

LoadHandle Loads::Start(const Referable* owner, std::string_view folder, std::vector<std::string> keys,
                        Sharpness sharpness) {
    auto load = std::make_shared<LoadState>();
    load->owner = owner;
    load->sharpness = sharpness;
    load->folder = folder;
    load->name = load->folder + "/" + (keys.empty() ? "" : keys[0]);
    load->keys = std::move(keys);
    load->FindSome();
    loads.push_back(load);
    LoadHandle handle;
    handle._state = std::move(load);
    return handle;
}

void Loads::Deliver() {
    spent = 0;
    for (std::size_t i = 0; i < loads.size(); ++i) std::shared_ptr(loads[i])->FindSome();
    const double start = Clock::Real() - spent;
    for (std::size_t i = 0; i < loads.size(); ++i) {  // a listener may start another load
        // A copy, since a listener that starts a load may move the elements of the list.
        const std::shared_ptr<LoadState> load = loads[i];
        if (!load->IsValid()) {
            load->Release();
        } else if (!load->listeners.IsEmpty() && load->IsDone()) {
            LoadHandle handle;
            handle._state = load;
            load->listeners.Tell(handle, "What follows the load of " + load->name);
            spent = Clock::Real() - start;
            if (spent > SecondsPerFrame) break;
        }
    }
    std::erase_if(loads, [](const auto& load) { return load->isReleased; });
}

void Loads::ReleaseAll() {
    // The list is emptied first, so that nothing Release sets off can change what is being walked.
    for (const auto& load : std::exchange(loads, {})) load->Release();
}

}  // namespace Engine
