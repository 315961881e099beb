#include "engine/draw/render/page.h"

#include <webp/decode.h>

#include <algorithm>
#include <fstream>
#include <iterator>
#include <stdexcept>

#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/data/log.h"
#include "engine/data/workers.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

// Smaller copies than a quarter would mix a picture with its neighbours on the page.
constexpr int Levels = 3;
constexpr int SlicePixels = 256 * 1024;
constexpr double SecondsPerFrame = 0.008;
constexpr long FramesUnseen = 60;  // before what nobody holds is freed

std::vector<std::unique_ptr<Page>> pages;
std::vector<Page*> arrivals;  // decoded, not yet written

// Each pixel is the mean of four.
std::vector<std::uint8_t> Halved(const std::vector<std::uint8_t>& pixels, int width, int height) {
    const int halfWidth = std::max(width / 2, 1), halfHeight = std::max(height / 2, 1);
    const std::size_t right = width > 1 ? 4 : 0, below = height > 1 ? std::size_t(width) * 4 : 0;
    std::vector<std::uint8_t> half(std::size_t(halfWidth) * halfHeight * 4);
    for (int y = 0; y < halfHeight; ++y) {
        const std::uint8_t* from = &pixels[std::size_t(y) * 2 * width * 4];
        std::uint8_t* to = &half[std::size_t(y) * halfWidth * 4];
        for (int x = 0; x < halfWidth; ++x, from += 8, to += 4) {
            for (int part = 0; part < 4; ++part) {
                to[part] = std::uint8_t(
                    (from[part] + from[part + right] + from[part + below] + from[part + right + below] + 2) / 4);
            }
        }
    }
    return half;
}

}  // namespace

Page::Page(std::string file, int width, int height) : _file(std::move(file)), _pageWidth(width), _pageHeight(height) {}

void Page::Fetch() {
    _isHeld = true;
    SendFor();
}

void Page::SendFor() {
    if (_isComing || IsHere()) return;
    _isComing = true;
    _decoded = std::make_shared<Decoded>();
    const auto work = [decoded = _decoded, file = Content::Folder() + "/" + _file, width = _pageWidth,
                       height = _pageHeight] { Decode(file, width, height, *decoded); };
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

    std::vector<std::uint8_t> pixels(std::size_t(width) * height * 4);
    if (!WebPDecodeRGBAInto(data, bytes.size(), pixels.data(), pixels.size(), width * 4)) {
        throw std::runtime_error("it is damaged");
    }
    decoded.levels.push_back(std::move(pixels));
    for (int level = 1; level < Levels; ++level) {
        decoded.levels.push_back(Halved(decoded.levels.back(), width, height));
        width = std::max(width / 2, 1);
        height = std::max(height / 2, 1);
    }
}

void Page::Arrive(std::exception_ptr problem) {
    if (problem) {
        Log::Error("The page {0} can't be read: {1}. Its pictures stay invisible", _file, Log::MessageOf(problem));
        _hasFailed = true;
        _isComing = false;
        _decoded.reset();
        return;
    }
    Make(_pageWidth, _pageHeight, Format::Color, Levels);
    isBeingWritten = true;
    _level = _row = 0;
    arrivals.push_back(this);
}

bool Page::WriteSlice() {
    const int width = std::max(_pageWidth >> _level, 1), height = std::max(_pageHeight >> _level, 1);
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
