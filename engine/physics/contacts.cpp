/*
 * Finds the pairs of enabled colliders that touch and tells the listening components which pairs
 * are new and which have ended. An update gathers volumes, tests them two by two and compares the
 * result with the shared list of the time before. That list is replaced before the first hook
 * runs, so that a Forget caused by a hook strikes pairs from the new one.
 */
#include "engine/physics/contacts.h"

#include <algorithm>
#include <vector>

#include "engine/physics/collider.h"
#include "engine/scene/life.h"

namespace Engine {
namespace {

// Bodies that rest on each other lie this far apart, or a little less.
constexpr float Gap = 0.02f;

struct Contact {
    Ref<Collider> a, b;
    // The order of the two counts. It stays the same between updates, as the list of colliders
    // only grows at its end, and one that is enabled again has lost its old pairs through Forget.
    bool operator==(const Contact&) const = default;
};
std::vector<Contact> contacts;

struct Volume {
    Collider* collider;
    const SceneObject* listener;
    const ViewCollider* view;
    float z;
    Shape area;
    Box bounds;
    float seenAt = 0;  // the depth that the area of a view is for

    const Shape& AreaAt(float depth) {
        // Worked out again only when the depth changes. InWorld of a view is its area at 0, which
        // is why seenAt starts there.
        if (view && std::exchange(seenAt, depth) != depth) area = view->At(depth);
        return area;
    }
};

std::vector<Volume> FindVolumes() {
    std::vector<Volume> volumes;
    volumes.reserve(Collider::All().size());
    for (Collider* collider : Collider::All()) {
        SceneObject& object = collider->Object();
        volumes.push_back({collider,
                           HandlerFor(&object, Hook::Meet | Hook::Part),
                           dynamic_cast<ViewCollider*>(collider),
                           object.Position().z,
                           {},
                           {}});
    }
    // With nobody to tell, the shapes and the test of all pairs are spared.
    if (std::ranges::none_of(volumes, &Volume::listener)) return {};
    for (Volume& volume : volumes) {
        volume.area = volume.collider->InWorld().Hull();
        volume.bounds = volume.area.Bounds();
    }
    std::erase_if(volumes, [](const Volume& volume) {
        const Vec2 size = volume.bounds.Size();
        // A view stays whatever its size, since these bounds hold for depth 0 alone.
        return !volume.view && (size.x <= 0 || size.y <= 0);
    });
    return volumes;
}

bool Touch(Volume& a, Volume& b) {
    // Each reaches half its depth to either side: depths of 1 and 3 meet up to a distance of 2
    // along z. An infinite depth meets at every distance.
    if (std::abs(a.z - b.z) * 2 > a.collider->depth + b.collider->depth) return false;
    if (a.view || b.view) return a.AreaAt(b.z).IsNear(b.AreaAt(a.z), Gap);
    const Box reach{a.bounds.min - Vec2(Gap, Gap), a.bounds.max + Vec2(Gap, Gap)};
    return reach.Overlaps(b.bounds) && a.area.IsNear(b.area, Gap);
}

std::vector<Contact> FindContacts() {
    std::vector<Volume> volumes = FindVolumes();
    std::vector<Contact> found;
    for (auto a = volumes.begin(); a != volumes.end(); ++a) {
        for (auto b = a + 1; b != volumes.end(); ++b) {
            // Colliders that share a listener don't meet each other, nor do two that have none.
            if (a->listener != b->listener && Touch(*a, *b)) found.push_back({a->collider, b->collider});
        }
    }
    return found;
}

bool IsIn(const std::vector<Contact>& list, const Contact& contact) {
    return std::ranges::find(list, contact) != list.end();
}

void Tell(const Contact& contact, Hook hook, void (Component::*method)(Collider&)) {
    const auto tell = [&](const Ref<Collider>& own, const Ref<Collider>& other) {
        // Asked again for each side and, below, before each component: a hook may have switched
        // off or destroyed either collider.
        if (!own || !own->IsEnabled()) return;
        Life::Tell(HandlerFor(&own->Object(), hook), hook, [&](Component& component) {
            if (other && other->IsEnabled()) (component.*method)(*other);
        });
    };
    tell(contact.a, contact.b);
    tell(contact.b, contact.a);
}

}  // namespace

void Contacts::Update() {
    const std::vector<Contact> now = FindContacts();
    if (now == contacts) return;
    const std::vector<Contact> before = std::exchange(contacts, now);
    for (const Contact& contact : before) {
        if (!IsIn(now, contact)) Tell(contact, Hook::Part, &Component::OnPart);
    }
    // One that is switched off by a hook has met nothing, even if it is on again by now.
    for (const Contact& contact : now) {
        if (!IsIn(before, contact) && IsIn(contacts, contact)) Tell(contact, Hook::Meet, &Component::OnMeet);
    }
}

void Contacts::Forget(const Collider& going) {
    std::erase_if(contacts, [&](const Contact& contact) { return contact.a == &going || contact.b == &going; });
}

}  // namespace Engine
