/*
 * Turns the text of an SVG into the pixels of an Image. librsvg parses the text and draws it on a
 * cairo surface, which is larger than asked by a whole factor when the drawing uses filters. Each
 * square block of that surface is then averaged into one pixel of the result. What goes wrong
 * while parsing or drawing is reported through the drawing.
 */
#include "tools/bake/pictures/render.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "tools/bake/pictures/drawing.h"
#include "tools/bake/pictures/tag.h"

namespace Bake {
namespace {

// Filters work on whole pixels, which leaves rough edges. Such drawings are drawn larger and made smaller again. It
// takes most of the time of a first build, so a drawing may say how much is enough for it.
int Oversampling(const std::string& svg) {
    if (svg.find("<filter") == svg.npos) return 1;
    const std::vector<double> asked = Tag::Find(svg, "svg")->Numbers("oversampling");
    // Asked for 3 it gives 3, for 9 it gives 4, for 2.7 it gives 2. When the attribute is absent
    // or isn't exactly one number, it is 2.
    return asked.size() == 1 ? std::clamp(int(asked[0]), 1, 4) : 2;
}

}  // namespace

Image Render(const Drawing& drawing, const std::string& svg, int width, int height) {
    const int scale = Oversampling(svg);
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, void (*)(void*)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
    if (!handle) {
        const std::string what = error->message;
        g_error_free(error);
        // The text may have been changed since it was written, which shifts its lines. Rendering
        // the written one fails with the author's own line number; the recursion ends there, as
        // the two texts are then equal. If the written text parses, the mistake is reported as
        // found in the changed one.
        if (svg != drawing.written) Render(drawing, drawing.written, 1, 1);  // fails at the line that the author knows
        const std::size_t line = what.find("on line ");
        drawing.Fail(line == what.npos ? 1 : std::stoi(what.substr(line + 8)), what);
    }

    const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width * scale, height * scale), cairo_surface_destroy);
    const std::unique_ptr<cairo_t, void (*)(cairo_t*)> context(cairo_create(surface.get()), cairo_destroy);
    const RsvgRectangle all{0, 0, double(width * scale), double(height * scale)};
    if (!rsvg_handle_render_document(handle.get(), context.get(), &all, &error)) {
        const std::string what = error->message;
        g_error_free(error);
        drawing.Fail(1, what);
    }
    // Cairo may hold drawing back, so it has to finish before the pixels are read directly.
    cairo_surface_flush(surface.get());

    const auto* argb = reinterpret_cast<const std::uint32_t*>(cairo_image_surface_get_data(surface.get()));
    // In pixels, not bytes. Rows may be padded, so it can be more than the width.
    const std::size_t stride = std::size_t(cairo_image_surface_get_stride(surface.get())) / sizeof *argb;
    const std::uint32_t area = std::uint32_t(scale * scale);
    Image image(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            std::uint32_t sums[4] = {};
            for (int row = 0; row < scale; ++row) {
                const std::uint32_t* from = argb + std::size_t(y * scale + row) * stride + x * scale;
                for (int column = 0; column < scale; ++column) {
                    // A pixel is one 32-bit number with blue in its lowest byte, then green, red
                    // and alpha; hence the order 2, 1, 0, 3 below. Colours are premultiplied with
                    // alpha, so a plain mean is right at transparent edges, and the image gets
                    // premultiplied colours too.
                    for (int i = 0; i < 4; ++i) sums[i] += from[column] >> (8 * i) & 255;
                }
            }
            // Adding half the area rounds to the nearest: at scale 2, a sum of 510 gives (510 + 2)
            // / 4 = 128.
            const auto mean = [&](int i) { return std::uint8_t((sums[i] + area / 2) / area); };
            image.At(x, y) = {mean(2), mean(1), mean(0), mean(3)};
        }
    }
    return image;
}

}  // namespace Bake
