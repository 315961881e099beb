/*
 * Keeps the pictures of each page in graphics memory while they are held or were drawn lately, as
 * a whole texture, as a small copy on a shared sheet, or as both. Update drives it: what a page
 * lacks is sent to a worker that runs Decode, Arrive queues the result in arrivals, and WriteSlice
 * moves it over piece by piece. _coming holds the one load that a page can have under way, from
 * SendFor until the last slice or a failure. The lists have no lock, so Arrive, Update and Close
 * have to run on one thread.
 */
#include "engine/draw/render/page.h"

#include <webp/decode.h>

#include <algorithm>
#include <array>
#include <fstream>
#include <iterator>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/data/workers.h"
#include "engine/draw/render/worker_context.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

// Smaller copies than an eighth would mix a picture with its neighbours on the page.
constexpr int Levels = 4;
constexpr int SlicePixels = 64 * 1024;
// Freeing and writing share this time in an Update; sending for pages isn't held back by it.
constexpr double SecondsPerFrame = 0.004;
constexpr long FramesUnseen = 60;  // before what nobody holds is freed

std::vector<std::unique_ptr<Page>> pages;
std::vector<Page*> arrivals;  // decoded, not yet written

// From the sharpest to the coarsest, as WantedCopy takes the first that fits.
constexpr std::array Small{Sharpness::Half, Sharpness::Quarter, Sharpness::Eighth};  // what a copy can be

// Of a copy on a sheet: as wide as a pixel of its smallest level.
int BorderOf(Sharpness sharpness) { return 1 << (Levels - 1 - int(sharpness)); }

// Each pixel is the mean of four.
std::vector<std::uint8_t> Halved(const std::vector<std::uint8_t>& pixels, int width, int height) {
    const std::size_t row = std::size_t(width) * 4;
    std::vector<std::uint8_t> half(pixels.size() / 4);
    std::uint8_t* to = half.data();
    // Takes two rows and two columns at a time, so both sizes have to be even. Adding 2 rounds to
    // the nearest: parts of 0, 0, 1 and 1 give (2 + 2) / 4 = 1.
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
    // Columns first: the rows copied afterwards then have their right end already, which fills the
    // corner too.
    for (int y = 0; y < fileHeight; ++y) {
        std::uint8_t* end = pixels.data() + std::size_t(y) * row + std::size_t(fileWidth) * 4;
        for (int x = fileWidth; x < width; ++x, end += 4) std::copy_n(end - 4, 4, end);
    }
    for (int y = fileHeight; y < height; ++y)
        std::copy_n(&pixels[(std::size_t(y) - 1) * row], row, &pixels[std::size_t(y) * row]);
}

// Puts a border around a picture that repeats its edge.
std::vector<std::uint8_t> Framed(const std::vector<std::uint8_t>& pixels, int width, int height, int border) {
    std::vector<std::uint8_t> framed;
    framed.reserve(std::size_t(width + 2 * border) * std::size_t(height + 2 * border) * 4);
    // Rows beyond the picture are clamped to its first or last one, so a corner repeats the corner
    // pixel. With a border of 1, a row of red and blue becomes red, red, blue, blue.
    for (int y = -border; y < height + border; ++y) {
        const auto row = pixels.begin() + std::ptrdiff_t(std::clamp(y, 0, height - 1)) * width * 4;
        for (int i = 0; i < border; ++i) framed.insert(framed.end(), row, row + 4);
        framed.insert(framed.end(), row, row + width * 4);
        for (int i = 0; i < border; ++i) framed.insert(framed.end(), row + (width - 1) * 4, row + width * 4);
    }
    return framed;
}

}  // namespace

// A new page must not pass for one just drawn: at frame 0 the test in IsWantedIn is -60 + 60 > 0,
// which is false.
Page::Page(std::string file, int width, int height) : _file(std::move(file)), _fileWidth(width), _fileHeight(height) {
    _lastDrawn.fill(-FramesUnseen);
}

// Goes up to the next multiple of 8, so that three halvings leave no rest: 1001 becomes (1001 + 7)
// / 8 * 8 = 1008, and 1008 stays.
int Page::Rounded(int size) {
    constexpr int Step = 1 << (Levels - 1);
    return (size + Step - 1) / Step * Step;
}

// Noting the frame keeps a page wanted that nobody holds. A copy that is too coarse is still given
// while the whole page isn't here. Sharpness::Any has no slot in _lastDrawn, so it must not be
// passed.
Texture::Part Page::PartFor(Sharpness sharpness) const {
    _lastDrawn[std::size_t(sharpness)] = Clock::Frame();
    const bool isCopyBest = HasCopyFor(sharpness) || !Texture::IsHere();
    return isCopyBest && _copy.Exists() ? _copy.Inner(BorderOf(_copied)) : WholeIfHere();
}

// What was drawn in frame 100 is wanted up to frame 159.
bool Page::IsWantedIn(Sharpness sharpness) const {
    return IsUsedIn(sharpness) || _lastDrawn[std::size_t(sharpness)] + FramesUnseen > Clock::Frame();
}

// The sharpness of the small copy that those want who see it from afar; none without them.
std::optional<Sharpness> Page::WantedCopy() const {
    // Being drawn isn't enough, somebody must hold the page in a small size. The search below then
    // can't run off the end, as what is used is also wanted. Held in an eighth but lately drawn in
    // a quarter, the page wants a quarter.
    if (std::ranges::none_of(Small, [this](Sharpness sharpness) { return IsUsedIn(sharpness); })) return {};
    return *std::ranges::find_if(Small, [this](Sharpness sharpness) { return IsWantedIn(sharpness); });
}

// While nobody holds a small size, the whole page also serves those who draw it small.
bool Page::IsWantedWhole() const {
    if (IsWantedIn(Sharpness::Whole)) return true;
    const auto isWanted = [this](Sharpness sharpness) { return IsWantedIn(sharpness); };
    return !WantedCopy() && (IsUsedIn(Sharpness::Any) || std::ranges::any_of(Small, isWanted));
}

bool Page::IsUnused() const {
    const auto isOld = [](long frame) { return frame + FramesUnseen <= Clock::Frame(); };
    return !IsUsed() && !Texture::Exists() && !_copy.Exists() && std::ranges::all_of(_lastDrawn, isOld);
}

// Sends for one thing at a time, and for nothing after a failure. The whole page goes first; a
// copy that is missing too has to wait for a later call, when _coming is empty again.
void Page::SendForMissing() {
    if (_coming || _hasFailed) return;
    const std::optional<Sharpness> copy = WantedCopy();
    if (IsWantedWhole() && !Texture::Exists()) SendFor(Sharpness::Whole);
    else if (copy && !HasCopyFor(*copy)) SendFor(*copy);
}

void Page::SendFor(Sharpness sharpness) {
    _coming = std::make_shared<Decoded>();
    _coming->sharpness = sharpness;
    // The worker gets its own copies of path and size and shares the ownership of the result, so
    // it reads nothing from the page.
    const auto work = [decoded = _coming, file = Content::Folder() + "/" + _file, width = _fileWidth,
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
    // Rows are as long as the rounded width, so a gap stays at the end of each for RepeatEdges to
    // fill.
    if (!WebPDecodeRGBAInto(data, bytes.size(), pixels.data(), pixels.size(), width * 4)) {
        throw std::runtime_error("it is damaged");
    }
    RepeatEdges(pixels, width, height, fileWidth, fileHeight);
    // Shrinks width and height as well, so each call has to get the level that the last one
    // returned.
    const auto halve = [&](const std::vector<std::uint8_t>& from) {
        std::vector<std::uint8_t> half = Halved(from, width, height);
        width /= 2;
        height /= 2;
        return half;
    };
    const int first = int(decoded.sharpness);
    for (int level = 0; level < first; ++level) pixels = halve(pixels);
    if (first > 0) {
        // A page 1008 wide, halved once, has 504 pixels; 4 more on each side make 512. Its further
        // levels are 256 and 128 wide, and in the last the border is still one pixel.
        const int border = BorderOf(decoded.sharpness);
        pixels = Framed(pixels, width, height, border);
        width += 2 * border;
        height += 2 * border;
    }
    decoded.width = width;
    decoded.height = height;
    decoded.levels.push_back(std::move(pixels));
    for (int level = first + 1; level < Levels; ++level) decoded.levels.push_back(halve(decoded.levels.back()));

    const WorkerContext::Turn turn;
    if (first > 0) decoded.place = SheetPlace(decoded.width, decoded.height, int(decoded.levels.size()));
    else decoded.room.Make(decoded.width, decoded.height, Format::Color, Levels);
}

// After a failure IsHere answers true, so nobody waits for the page any longer.
void Page::Arrive(std::exception_ptr problem) {
    if (problem) {
        Log::Error("The page {0} can't be read: {1}. Its pictures stay invisible", _file, Log::MessageOf(problem));
        _hasFailed = true;
        _coming.reset();
        return;
    }
    // The texture takes over its room while that is still empty, so it stays marked until the last
    // slice. A copy waits in _coming until it is complete, and the former one can be shown
    // meanwhile.
    if (_coming->sharpness == Sharpness::Whole) {
        TakeOver(_coming->room);
        isBeingWritten = true;
    }
    arrivals.push_back(this);
}

bool Page::WriteSlice() {
    Decoded& from = *_coming;
    const int width = from.width >> from.level, height = from.height >> from.level;
    // A level 2048 wide goes in slices of 65536 / 2048 = 32 rows. One row is the least, or a very
    // wide level would never end.
    const int rows = std::min(std::max(SlicePixels / width, 1), height - from.row);
    const void* pixels = &from.levels[std::size_t(from.level)][std::size_t(from.row) * width * 4];
    if (from.sharpness == Sharpness::Whole) Write(from.level, 0, from.row, width, rows, pixels);
    else from.place.Write(from.level, from.row, width, rows, pixels);
    from.row += rows;
    if (from.row < height) return true;
    from.row = 0;
    if (++from.level < int(from.levels.size())) return true;

    if (from.sharpness == Sharpness::Whole) {
        isBeingWritten = false;
        _lastDrawn[0] = Clock::Frame();  // it may just not have been shown yet
    } else {
        _copy = std::move(from.place);
        _copied = from.sharpness;
    }
    // Lets SendForMissing send again. `from` must not be used after this.
    _coming.reset();
    return false;
}

// Neither goes while the other is wanted but not here, so there is something to show until the
// change is done.
void Page::FreeUnused() {
    const bool isCopyWanted = WantedCopy().has_value(), isWanted = IsWantedWhole();
    if (Texture::IsHere() && !isWanted && (!isCopyWanted || _copy.Exists())) Free();
    if (_copy.Exists() && !isCopyWanted && (!isWanted || Texture::IsHere())) _copy = {};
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
    for (const auto& page : pages) {
        if (page->IsUnused()) continue;
        page->SendForMissing();
        if (Clock::Real() < end) page->FreeUnused();  // a large one takes a millisecond
    }
    // The time is checked before a slice, so the last one may run over. The first in the queue is
    // written to its end before the next gets its turn.
    while (!arrivals.empty() && Clock::Real() < end) {
        if (!arrivals.front()->WriteSlice()) arrivals.erase(arrivals.begin());
    }
}

void Page::Close() {
    // These point to the pages, so they go first.
    arrivals.clear();
    pages.clear();
}

}  // namespace Engine
