#pragma once
#include <string>
#include <vector>

#include "advent/house/finished/room_shell_layout.h"
#include "engine/draw/sprite.h"

namespace TC::World::Game::AdventCalendar {

// What surrounds a room of the house, whatever stands in it: a wall, a piece at each side, and bands such as garlands
// that run along it. All of it follows the room's width. What the child carries about can only be put into a room.
class AdventRoomShell : public Engine::Component {
public:
    // Something that is repeated along a band: a bow in every dip. The first one, "bow-00", stands in the text, and the
    // others look like it.
    struct Mark {
        Engine::Ref<Engine::SceneObject> First;
        float Phase = 0;  // where in each tile; 0: at every join, 0.5: in the middle
        bool AlternateFlip = false;

        std::string BaseName() const;
        std::string CopyName(int index) const;
        bool IsCopyName(const std::string& name) const;
        void Describe(Engine::Fields& field);
    };
    struct Band {
        Engine::Ref<Engine::Sprite> Tiles;
        AdventRoomShellLayout::Insets Insets;
        Engine::Ref<Engine::Sprite> LeftCap, RightCap;
        Engine::Ref<Engine::SceneObject> Along;  // keeps what lies below it at the left end of the tiles
        bool WholeTiles = false;
        std::vector<Mark> Marks;

        float CapWidth() const;
        float TileWidth() const;
        AdventRoomShellLayout::Middle Middle(float width) const;
        int MarkTiles(float width) const;
        std::vector<Engine::SceneObject*> MarkCopies() const;
        void Describe(Engine::Fields& field);
    };

    float Width() const { return _width; }
    float Height() const { return _height; }
    float CentreX() const { return _centreX; }
    const std::vector<Band>& Bands() const { return _bands; }
    Engine::Box WorldRect() const;

    void Layout();  // puts every part where it belongs
    bool IsLaidOut() const;

    void Describe(Engine::Fields& field) override;

private:
    void PlaceMarks(const Band& band, float width) const;

    float _width = 10, _height = 10.54f;
    float _centreX = 0;
    Engine::Ref<Engine::Sprite> _wall, _sideLeft, _sideRight;
    std::vector<Band> _bands;
};

}  // namespace TC::World::Game::AdventCalendar
