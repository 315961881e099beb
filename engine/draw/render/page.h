#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/resident.h"
#include "engine/draw/render/sheet.h"
#include "engine/draw/render/texture.h"

namespace Engine {

// A page of the content with many pictures on it. A worker reads and decodes it and makes room in the graphics memory;
// then it goes there slice by slice, so that no frame has to wait for it. It leaves when nobody holds it and nothing
// shows it any more.
//
// What is seen from afar needs no whole page: it has a small copy on a sheet that such pages share. When it is drawn
// larger, the whole page comes as well, and until then the copy is shown.
class Page : public Resident, public Texture {
public:
    Page(std::string file, int width, int height);

    bool IsHere() const override { return Texture::IsHere() || _hasFailed; }
    bool IsHereIn(Sharpness sharpness) const override { return IsHere() || HasCopyFor(sharpness); }
    void Fetch() override { SendForMissing(); }
    void Drop() override {}
    Part PartFor(Sharpness sharpness) const override;

    // Of its texture: a little larger than its file, so that it can be halved without a rest.
    int TextureWidth() const { return Rounded(_fileWidth); }
    int TextureHeight() const { return Rounded(_fileHeight); }

    static Page* Numbered(std::size_t index);  // of the content's list; null when there is none
    // Writes what has been decoded, for a few milliseconds, sends for what is missing and frees what has left.
    static void Update();
    static void Close();

private:
    // What a worker brings. The small copies have a border, as their neighbours on the sheet show through at the edge.
    struct Decoded {
        Sharpness sharpness;
        int width, height;                              // of the first level
        std::vector<std::vector<std::uint8_t>> levels;  // the picture, then its copies of half the size each
        Texture room;                                   // of the whole page
        SheetPlace place;                               // of a small copy
        int level = 0, row = 0;                         // what is to be written next
    };
    static int Rounded(int size);
    static void Decode(const std::string& file, int width, int height, Decoded& decoded);

    bool HasCopyFor(Sharpness sharpness) const { return _copy.Exists() && _copied <= sharpness; }
    bool IsWantedIn(Sharpness sharpness) const;  // used or drawn
    std::optional<Sharpness> WantedCopy() const;
    bool IsWantedWhole() const;
    bool IsUnused() const;  // and nothing of it is here
    void SendForMissing();
    void SendFor(Sharpness sharpness);
    void Arrive(std::exception_ptr problem);
    bool WriteSlice();  // false when all is written
    void FreeUnused();

    std::string _file;
    int _fileWidth, _fileHeight;
    std::shared_ptr<Decoded> _coming;
    SheetPlace _copy;
    Sharpness _copied = Sharpness::Any;
    mutable std::array<long, std::size_t(Sharpness::Any)> _lastDrawn;  // the frame, for each sharpness
    bool _hasFailed = false;
};

}  // namespace Engine
