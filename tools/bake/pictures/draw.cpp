#include <cairo.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>

#include "tools/bake/pictures/drawing.h"
#include "tools/bake/pictures/picture_set.h"
#include "tools/bake/pictures/tag.h"

namespace Bake {
namespace {

[[noreturn]] void Fail(const Drawing& drawing, int line, const std::string& what) {
    throw std::runtime_error(drawing.file + ":" + std::to_string(line) + ": " + what);
}

void ReplaceAll(std::string& text, const std::string& old, const std::string& with) {
    for (std::size_t at = 0; (at = text.find(old, at)) != text.npos; at += with.size())
        text.replace(at, old.size(), with);
}

// <use href="set:tulip" x="10" y="20" width="60"/> becomes the set's drawing, with names (id) of its own.
std::string DrawSetEntries(const Drawing& drawing) {
    std::string svg = drawing.svg;
    int count = 0;
    std::size_t next = 0;
    while (const auto use = Tag::Find(svg, "use", next)) {
        next = use->end;
        const std::string* href = (*use)["href"];
        if (!href || !href->starts_with("set:")) continue;

        auto entry = PictureSet::Find(href->substr(4));
        if (!entry) Fail(drawing, LineAt(svg, use->begin), "the picture set has no \"" + href->substr(4) + "\"");
        const std::string prefix = "set" + std::to_string(++count) + "-";
        ReplaceAll(entry->body, " id=\"", " id=\"" + prefix);
        ReplaceAll(entry->body, "url(#", "url(#" + prefix);
        ReplaceAll(entry->body, "href=\"#", "href=\"#" + prefix);

        std::string group = "<g", place;
        for (const Tag::Attribute& attribute : use->attributes) {
            const bool isPlace = attribute.name == "x" || attribute.name == "y" || attribute.name == "width" ||
                                 attribute.name == "height";
            if (attribute.name != "href")
                (isPlace ? place : group) += " " + attribute.name + "=\"" + attribute.value + "\"";
        }
        const std::vector<double> width = use->Numbers("width");
        if (width.size() == 1 && !(*use)["height"]) {
            place += " height=\"" + std::to_string(width[0] * entry->height / entry->width) + "\"";
        }
        const std::string box =
            " viewBox=\"0 0 " + std::to_string(entry->width) + " " + std::to_string(entry->height) + "\"";
        const std::string body = group + "><svg overflow=\"visible\"" + place + box + ">" + entry->body + "</svg></g>";
        svg.replace(use->begin, use->end - use->begin, body);
        next = use->begin + body.size();
    }
    return svg;
}

// Filters in the manner of the picture set cut their edges hard, pixel by pixel. Such drawings are drawn larger and
// made smaller again, which rounds the edges off.
int Oversampling(const std::string& svg, int width, int height) {
    if (svg.find("<filter") == svg.npos) return 1;
    constexpr double MostPixels = 24e6;
    return std::clamp(int(std::sqrt(MostPixels / width / height)), 1, 4);
}

Image Render(const Drawing& drawing, const std::string& svg, int width, int height) {
    const int scale = Oversampling(svg, width, height);
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, void (*)(void*)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
    if (!handle) {
        const std::string what = error->message;
        g_error_free(error);
        const std::size_t line = what.find("on line ");
        Fail(drawing, line == what.npos ? 1 : std::stoi(what.substr(line + 8)), what);
    }

    const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width * scale, height * scale), cairo_surface_destroy);
    const std::unique_ptr<cairo_t, void (*)(cairo_t*)> context(cairo_create(surface.get()), cairo_destroy);
    const RsvgRectangle all{0, 0, double(width * scale), double(height * scale)};
    if (!rsvg_handle_render_document(handle.get(), context.get(), &all, &error)) {
        const std::string what = error->message;
        g_error_free(error);
        Fail(drawing, 1, what);
    }
    cairo_surface_flush(surface.get());

    const auto* argb = reinterpret_cast<const std::uint32_t*>(cairo_image_surface_get_data(surface.get()));
    const std::size_t stride = std::size_t(cairo_image_surface_get_stride(surface.get())) / sizeof *argb;
    const std::uint32_t area = std::uint32_t(scale * scale);
    Image image(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            std::uint32_t sums[4] = {};
            for (int row = 0; row < scale; ++row) {
                const std::uint32_t* from = argb + std::size_t(y * scale + row) * stride + x * scale;
                for (int column = 0; column < scale; ++column) {
                    for (int i = 0; i < 4; ++i) sums[i] += from[column] >> (8 * i) & 255;
                }
            }
            const auto mean = [&](int i) { return std::uint8_t((sums[i] + area / 2) / area); };
            image.At(x, y) = {mean(2), mean(1), mean(0), mean(3)};
        }
    }
    return image;
}

// The smallest part that holds all that can be seen; filters leave a veil around it that can't.
void Trim(Picture& picture) {
    constexpr int Veil = 2;
    const Image& all = picture.image;
    int left = all.width, top = all.height, right = 0, bottom = 0;
    for (int y = 0; y < all.height; ++y) {
        for (int x = 0; x < all.width; ++x) {
            if (all.At(x, y).alpha <= Veil) continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            top = std::min(top, y);
            bottom = std::max(bottom, y + 1);
        }
    }
    if (left >= right) return;
    picture.left = left;
    picture.bottom = picture.height - bottom;
    picture.image = all.Part(left, top, right - left, bottom - top);
}

}  // namespace

Picture Draw(const Drawing& drawing) {
    const auto root = Tag::Find(drawing.svg, "svg");
    if (!root) Fail(drawing, 1, "has no <svg>");
    const int line = LineAt(drawing.svg, root->begin);
    const std::vector<double> width = root->Numbers("width"), height = root->Numbers("height");
    if (width.size() != 1 || height.size() != 1 || width[0] < 1 || height[0] < 1) {
        Fail(drawing, line, "<svg> wants width and height in pixels");
    }

    Picture picture;
    picture.width = int(std::ceil(width[0]));
    picture.height = int(std::ceil(height[0]));

    std::vector<double> box = root->Numbers("viewBox");
    if (box.size() != 4) box = {0, 0, width[0], height[0]};
    if (const std::string* text = (*root)["pivot"]) {
        const std::vector<double> pivot = root->Numbers("pivot");
        if (pivot.size() != 2) Fail(drawing, line, "pivot=\"" + *text + "\" is no point \"x y\"");
        picture.pivotX = (pivot[0] - box[0]) / box[2];
        picture.pivotY = 1 - (pivot[1] - box[1]) / box[3];
    }
    if (const std::string* text = (*root)["border"]) {
        const std::vector<double> border = root->Numbers("border");
        if (border.size() != 4) Fail(drawing, line, "border=\"" + *text + "\" is not \"left bottom right top\"");
        std::ranges::copy(border, picture.border.begin());
    }

    picture.image = Render(drawing, DrawSetEntries(drawing), picture.width, picture.height);
    Trim(picture);
    return picture;
}

}  // namespace Bake
