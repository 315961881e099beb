/*
 * Sets up letter characters from templates, row by row, and then sends them through four acts.
 * Each act calls the next one later, so the circle goes on by itself: after the first 4 seconds, a
 * round of waving, cheering, joining and resting takes 5 + 5 + 3 + 8 = 21 seconds.
 */
#include "engine/data/content.h"
#include "engine/physics/collider.h"
#include "engine/scene/template.h"
#include "hub/scenery/friend.h"

using namespace Engine;

// All letter characters in rows. They can be touched; as a choir they wave, cheer and join into words in turn.
class Choir : public Component {
public:
    void Describe(Fields& field) override { field("rows", _rows); }
    void OnFirstFrame() override {
        for (std::size_t row = 0; row < _rows.size(); ++row) {
            float x = -8.6f;
            for (const std::string& letter : _rows[row]) {
                SceneObject& singer = SceneObject::Create(*Content::Find<Template>("characters/" + letter), &Object());
                // Half the collider's width plus a gap, so broad letters get more room. A collider
                // 2 wide gives 1.55: the first letter stands at -8.6 + 0.775 = -7.825, and the
                // next one's room begins at -7.05.
                const float width = singer.Get<BoxCollider>()->size.x * 0.5f + 0.55f;
                singer.SetPosition({x + width / 2, 2.9f - 2.6f * float(row)});
                x += width;
                singer.Add<Hub::Friend>();
                _choir.emplace_back(singer.Get<Duruzivovaz::Character::Character2D>());
            }
        }
        CallLater(4, &Choir::Wave);
    }

private:
    void Wave() {
        for (const auto& one : _choir) one->PlayWave(2);
        CallLater(5, &Choir::Cheer);
    }
    void Cheer() {
        for (const auto& one : _choir) one->PlayCelebration();
        CallLater(5, &Choir::Join);
    }
    void Join() {
        for (const auto& one : _choir) one->PlayWordMagic();
        CallLater(3, &Choir::Rest);
    }
    void Rest() {
        for (const auto& one : _choir) one->PlayIdle();
        CallLater(8, &Choir::Wave);
    }

    std::vector<std::vector<std::string>> _rows;
    std::vector<Ref<Duruzivovaz::Character::Character2D>> _choir;
};
static const Registered<Choir> registered;
