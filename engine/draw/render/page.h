#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/data/resident.h"
#include "engine/draw/render/texture.h"

namespace Engine {

// A page of the content with many pictures on it. A worker reads and decodes it and makes room in the graphics memory;
// then it goes there slice by slice, so that no frame has to wait for it. It leaves when nobody holds it and nothing
// shows it any more.
class Page : public Resident, public Texture {
public:
    Page(std::string file, int width, int height);

    bool IsHere() const override { return Texture::IsHere() || _hasFailed; }
    void Fetch() override;
    void Drop() override { _isHeld = false; }
    void SendFor() override;

    // Of its texture: a little larger than its file, so that it can be halved without a rest.
    int TextureWidth() const { return Rounded(_fileWidth); }
    int TextureHeight() const { return Rounded(_fileHeight); }

    static Page* Numbered(std::size_t index);  // of the content's list; null when there is none
    // Writes what has been decoded, for a few milliseconds, and frees what has left.
    static void Update();
    static void Close();

private:
    struct Decoded {
        std::vector<std::vector<std::uint8_t>> levels;  // the picture, then its copies of half the size each
        Texture room;
    };
    static int Rounded(int size);
    static void Decode(const std::string& file, int width, int height, Decoded& decoded);
    void Arrive(std::exception_ptr problem);
    bool WriteSlice();  // false when all is written

    std::string _file;
    int _fileWidth, _fileHeight;
    std::shared_ptr<Decoded> _decoded;
    int _level = 0, _row = 0;  // what is to be written next
    bool _isHeld = false;
    bool _isComing = false;
    bool _hasFailed = false;
};

}  // namespace Engine
