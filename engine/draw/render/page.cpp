#include "engine/draw/render/page.h"

#include <webp/decode.h>

#include <algorithm>
#include <fstream>
#include <iterator>
#include <stdexcept>

#include "engine/app/worker_context.h"
#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/data/log.h"
#include "engine/data/workers.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

// Smaller copies than an eighth would mix a picture with its neighbours on the page.
constexpr int Levels = 4;
constexpr int SlicePixels = 256 * 1024;
constexpr double SecondsPerFrame = 0.008;
constexpr long FramesUnseen = 60;  // before what nobody holds is freed

std::vector<std::unique_ptr<Page>> pages;
std::vector<Page*> arrivals;  // decoded, not yet written

// Each pixel is the mean of four.
std::vector<std::uint8_t> Halved(const std::vector<std::uint8_t>& pixels, int width, int height) {
    const std::size_t row = std::size_t(width) * 4;
    std::vector<std::uint8_t> half(pixels.size() / 4);
    std::uint8_t* to = half.data();
    for (int y = 0; y < height; y += 2) {
        const std::uint8_t* from = &pixels[std::size_t(y) * row];
        for (int x = 0; x < width; x += 2, from += 8, to += 4) {
            for (int part = 0; part < 4; ++part) {
                to[part] =
                    std::uint8_t((from[part] + from[part + 4] + from[part + row] + from[part + row + 4] + 2) / 4);
            }
        }
    }
    return half;
}

// Fills what a texture has beyond its file with the nearest pixels, as they show through at the edge.
void RepeatEdges(std::vector<std::uint8_t>& pixels, int width, int height, int fileWidth, int fileHeight) {
    const std::size_t row = std::size_t(width) * 4;
    for (int y = 0; y < fileHeight; ++y) {
        std::uint8_t* end = &pixels[std::size_t(y) * row + std::size_t(fileWidth) * 4];
        for (int x = fileWidth; x < width; ++x, end += 4) std::copy_n(end - 4, 4, end);
    }
    for (int y = fileHeight; y < height; ++y)
        std::copy_n(&pixels[(std::size_t(y) - 1) * row], row, &pixels[std::size_t(y) * row]);
}

}  // namespace

Page::Page(std::string file, int width, int height) : _file(std::move(file)), _fileWidth(width), _fileHeight(height) {}

int Page::Rounded(int size) {
    constexpr int Step = 1 << (Levels - 1);
    return (size + Step - 1) / Step * Step;
}

void Page::Fetch() {
    _isHeld = true;
    SendFor();
}

void Page::SendFor() {
    if (_isComing || IsHere()) return;
    _isComing = true;
    _decoded = std::make_shared<Decoded>();
    const auto work = [decoded = _decoded, file = Content::Folder() + "/" + _file, width = _fileWidth,
                       height = _fileHeight] { Decode(file, width, height, *decoded); };
    Workers::Run(work, Callback<std::exception_ptr>(this, &Page::Arrive));
}

void Page::Decode(const std::string& file, int width, int height, Decoded& decoded) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw std::runtime_error("there is no such file");
    const std::vector<char> bytes{std::istreambuf_iterator<char>(stream), {}};
    const auto* data = reinterpret_cast<const std::uint8_t*>(bytes.data());
    int fileWidth = 0, fileHeight = 0;
    if (!WebPGetInfo(data, bytes.size(), &fileWidth, &fileHeight)) throw std::runtime_error("it is no WebP picture");
    if (fileWidth != width || fileHeight != height) throw std::runtime_error("its size isn't the one in the index");

    width = Rounded(width);
    height = Rounded(height);
    std::vector<std::uint8_t> pixels(std::size_t(width) * height * 4);
    if (!WebPDecodeRGBAInto(data, bytes.size(), pixels.data(), pixels.size(), width * 4)) {
        throw std::runtime_error("it is damaged");
    }
    RepeatEdges(pixels, width, height, fileWidth, fileHeight);
    decoded.levels.push_back(std::move(pixels));
    for (int level = 1; level < Levels; ++level) {
        decoded.levels.push_back(Halved(decoded.levels.back(), width >> (level - 1), height >> (level - 1)));
    }
    const WorkerContext::Turn turn;
    decoded.room.Make(width, height, Format::Color, Levels);
}

void Page::Arrive(std::exception_ptr problem) {
    if (problem) {
        Log::Error("The page {0} can't be read: {1}. Its pictures stay invisible", _file, Log::MessageOf(problem));
        _hasFailed = true;
        _isComing = false;
        _decoded.reset();
        return;
    }
    TakeOver(_decoded->room);
    isBeingWritten = true;
    _level = _row = 0;
    arrivals.push_back(this);
}

bool Page::WriteSlice() {
    const int width = TextureWidth() >> _level, height = TextureHeight() >> _level;
    const int rows = std::min(std::max(SlicePixels / width, 1), height - _row);
    Write(_level, 0, _row, width, rows, &_decoded->levels[_level][std::size_t(_row) * width * 4]);
    _row += rows;
    if (_row < height) return true;
    _row = 0;
    if (++_level < Levels) return true;
    isBeingWritten = _isComing = false;
    _decoded.reset();
    return false;
}

Page* Page::Numbered(std::size_t index) {
    if (pages.empty()) {
        for (const Json& page : Content::Listed("pages").items) {
            if (page.items.size() < 3)
                throw JsonError("index.json", page.line, "a page has a file, a width and a height");
            pages.push_back(
                std::make_unique<Page>(page.items[0].text, int(page.items[1].integer), int(page.items[2].integer)));
        }
    }
    return index < pages.size() ? pages[index].get() : nullptr;
}

void Page::Update() {
    const double end = Clock::Real() + SecondsPerFrame;
    while (!arrivals.empty() && Clock::Real() < end) {
        if (!arrivals.front()->WriteSlice()) arrivals.erase(arrivals.begin());
    }
    for (const auto& page : pages) {
        const bool isSeen = page->lastDrawn + FramesUnseen > Clock::Frame();
        if (!page->_isHeld && !isSeen && page->Texture::IsHere()) page->Free();
    }
}

void Page::Close() {
    arrivals.clear();
    pages.clear();
}

}  // namespace Engine
