#include "engine/draw/render/sheet.h"

#include <algorithm>
#include <mutex>
#include <vector>

namespace Engine {

struct SheetPlace::Sheet {
    Texture texture;
    int levels;
    std::vector<Area> free;

    Sheet(int width, int height, int levels) : levels(levels), free{{0, 0, width, height}} {
        texture.Make(width, height, Texture::Format::Color, levels);
    }

    // The place is cut from the free area that it leaves the narrowest rest of. Of what is right of it and below it the
    // larger one gets the corner.
    bool Take(Area& area) {
        const auto rest = [&](const Area& room) {
            return std::min(room.width - area.width, room.height - area.height);
        };
        auto best = free.end();
        for (auto room = free.begin(); room != free.end(); ++room) {
            if (rest(*room) >= 0 && (best == free.end() || rest(*room) < rest(*best))) best = room;
        }
        if (best == free.end()) return false;
        const Area room = *best;
        free.erase(best);
        area.x = room.x;
        area.y = room.y;
        const int right = room.width - area.width, below = room.height - area.height;
        free.push_back({room.x + area.width, room.y, right, right > below ? room.height : area.height});
        free.push_back({room.x, room.y + area.height, right > below ? area.width : room.width, below});
        return true;
    }
};

namespace {

constexpr int Width = 2048, Height = 2048;
constexpr int MostLevels = 2;  // of small copies; larger ones would leave much of a sheet empty, and have their own

std::mutex mutex;  // workers take places, the main thread gives them back

}  // namespace

SheetPlace::SheetPlace(int width, int height, int levels) : _area{0, 0, width, height} {
    static std::vector<std::weak_ptr<Sheet>> sheets;
    const bool isShared = levels <= MostLevels && width <= Width && height <= Height;
    if (isShared) {
        const std::lock_guard lock(mutex);
        std::erase_if(sheets, [](const auto& sheet) { return sheet.expired(); });
        // The newest one first: what comes together is shown together.
        for (std::size_t i = sheets.size(); i-- > 0 && !_sheet;) {
            const std::shared_ptr<Sheet> sheet = sheets[i].lock();
            if (sheet && sheet->levels == levels && sheet->texture.Exists() && sheet->Take(_area)) _sheet = sheet;
        }
    }
    if (_sheet) return;
    _sheet = std::make_shared<Sheet>(isShared ? Width : width, isShared ? Height : height, levels);
    _sheet->Take(_area);
    if (!isShared) return;
    const std::lock_guard lock(mutex);
    sheets.push_back(_sheet);
}

SheetPlace& SheetPlace::operator=(SheetPlace&& other) noexcept {
    Leave();
    _sheet = std::move(other._sheet);
    _area = other._area;
    return *this;
}

void SheetPlace::Leave() {
    if (!_sheet) return;
    {
        const std::lock_guard lock(mutex);
        _sheet->free.push_back(_area);
    }
    _sheet.reset();
}

void SheetPlace::Write(int level, int row, int width, int rows, const void* pixels) {
    _sheet->texture.Write(level, _area.x >> level, (_area.y >> level) + row, width, rows, pixels);
}

Texture::Part SheetPlace::Inner(int border) const {
    const Texture& texture = _sheet->texture;
    const auto part = [&](int x, int y) {
        return Vec2(float(x) / float(texture.Width()), float(y) / float(texture.Height()));
    };
    return {&texture, part(_area.x + border, _area.y + border),
            part(_area.width - 2 * border, _area.height - 2 * border)};
}

}  // namespace Engine
