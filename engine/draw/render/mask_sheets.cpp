/*
 * Draws masks into textures as large as the target, which the painter then uses to cut what it
 * draws. Prepare finds the region that each mask is needed in, spreads the masks over sheets so
 * that regions on one sheet don't overlap, and draws the sheets in rising order. That order
 * matters, as a nested mask is cut by its parent's finished sheet.
 */
#include "engine/draw/render/mask_sheets.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "engine/draw/drawable.h"
#include "engine/draw/mask.h"
#include "engine/draw/render_texture.h"

namespace Engine {

float PixelsOfUnit(Vec3 at, const Matrix& viewProjection, Vec2 pixels) {
    const float* m = viewProjection.m;
    const float depth = m[3] * at.x + m[7] * at.y + m[11] * at.z + m[15];
    return Length(Vec2(m[4] * pixels.x, m[5] * pixels.y)) / (2 * std::max(depth, 1e-6f));
}

Box PixelsOf(const Box& world, float depth, const Matrix& viewProjection, Vec2 pixels) {
    Box box;
    for (const Vec2 corner : world.Corners()) {
        const Vec3 clip = viewProjection.Point({corner, depth});
        // From -1 to 1 into pixels: -0.5 on a width of 1920 is 480.
        box = box.Grown({(clip.x + 1) / 2 * pixels.x, (clip.y + 1) / 2 * pixels.y});
    }
    return {{std::clamp(box.min.x, 0.f, pixels.x), std::clamp(box.min.y, 0.f, pixels.y)},
            {std::clamp(box.max.x, 0.f, pixels.x), std::clamp(box.max.y, 0.f, pixels.y)}};
}

Fill::Clip ClipTo(const Box& pixels) {
    const int x = int(std::lround(pixels.min.x)), y = int(std::lround(pixels.min.y));
    // The edges are rounded, not the size, so boxes that touch still touch: 10.4 to 20.6 becomes
    // 10 with a width of 11. The width must not fall below 0, which would mean no clip.
    return {x, y, std::max(int(std::lround(pixels.max.x)) - x, 0), std::max(int(std::lround(pixels.max.y)) - y, 0)};
}

void MaskSheets::Prepare(const SceneView& view, std::span<const Sight> sights, const Matrix& viewProjection,
                         Vec2 pixels) {
    _places.assign(view.Masks().size(), {});
    if (_places.empty()) return Close();
    FindRegions(view, sights, viewProjection, pixels);
    int sheets = 0;
    // FindSheet reads the parent's sheet, so parents have to stand before their children in
    // Masks(). A mask that nothing visible uses has an empty region and gets no sheet.
    for (int mask = 0; mask < int(_places.size()); ++mask) {
        if (_places[mask].region.IsEmpty()) continue;
        FindSheet(view, mask);
        sheets = std::max(sheets, _places[mask].sheet + 1);
    }
    for (int sheet = 0; sheet < sheets; ++sheet) {
        if (sheet == int(_sheets.size())) _sheets.push_back(std::make_unique<RenderTexture>(1, 1));
        _sheets[sheet]->Resize(int(pixels.x), int(pixels.y));
        // Nothing here binds the earlier target again; whoever draws next has to bind its own.
        _sheets[sheet]->Bind();
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
        DrawSheet(view, sheet, viewProjection, pixels);
    }
}

void MaskSheets::FindRegions(const SceneView& view, std::span<const Sight> sights, const Matrix& viewProjection,
                             Vec2 pixels) {
    for (const Sight& sight : sights) {
        if (sight.mask < 0 || !sight.drawable) continue;
        const Box box = PixelsOf(sight.bounds, sight.object->Position().z, viewProjection, pixels);
        // Room for soft edges and outlines.
        const Vec2 margin{8, 8};
        // The masks around it are needed there too, since they cut this one.
        for (int mask = sight.mask; mask >= 0; mask = view.Masks()[mask].parent) {
            Box& region = _places[mask].region;
            region = region.Grown(box.min - margin).Grown(box.max + margin);
        }
    }
}

// A mask that is cut by another one needs that one's sheet finished.
void MaskSheets::FindSheet(const SceneView& view, int mask) {
    const int parent = view.Masks()[mask].parent;
    // Starts right after the parent's sheet, or at 0, and moves on while a region there overlaps.
    // Two separate masks without parents share sheet 0; a third that overlaps one of them goes to
    // sheet 1.
    int sheet = parent < 0 ? 0 : _places[parent].sheet + 1;
    const auto isInTheWay = [&](const Placed& other) {
        return other.sheet == sheet && other.region.Overlaps(_places[mask].region);
    };
    while (std::ranges::any_of(_places, isInTheWay)) ++sheet;
    _places[mask].sheet = sheet;
}

void MaskSheets::DrawSheet(const SceneView& view, int sheet, const Matrix& viewProjection, Vec2 pixels) {
    // Runs `draw` for the masks of this sheet, each clipped to its own region, so that it can't
    // touch its neighbours on the sheet. The margin may reach beyond the target, so it is trimmed
    // first.
    const auto each = [&](const auto& draw) {
        for (std::size_t i = 0; i < _places.size(); ++i) {
            if (_places[i].sheet != sheet) continue;
            BatchPainter::Frame frame;
            frame.clip =
                ClipTo({{std::max(_places[i].region.min.x, 0.f), std::max(_places[i].region.min.y, 0.f)},
                        {std::min(_places[i].region.max.x, pixels.x), std::min(_places[i].region.max.y, pixels.y)}});
            Apply(view.Masks()[i].parent, frame);
            draw(view.Masks()[i], frame);
        }
    };
    // Where the outside is shown, everything is open at first, and the shape makes a hole.
    each([&](const SceneView::Mask& mask, BatchPainter::Frame& frame) {
        if (!mask.isOutside) return;
        // Spans the whole target from -1 to 1; the frame's clip narrows it to the region.
        static constexpr Vertex corners[] = {
            {{-1, -1}, {}, {}}, {{-1, 1}, {}, {}}, {{1, 1}, {}, {}}, {{1, -1}, {}, {}}};
        static constexpr std::uint16_t indices[] = {0, 1, 2, 0, 2, 3};
        _painter.Begin(frame);
        _painter.DrawMesh(nullptr, corners, indices);
    });
    // A batch takes one matrix per Draw, so these corners go out before the shapes, which need the
    // camera's. The holes also need the open ground beneath them.
    _batch.Draw({});
    each([&](const SceneView::Mask& mask, BatchPainter::Frame& frame) {
        frame.erases = mask.isOutside;
        frame.pixelsOfUnit = PixelsOfUnit(mask.object->Position(), viewProjection, pixels);
        DrawShape(mask, frame);
    });
    _batch.Draw(viewProjection);
}

void MaskSheets::DrawShape(const SceneView::Mask& mask, const BatchPainter::Frame& frame) {
    const auto draw = [&](Drawable& drawable) {
        BatchPainter::Frame own = frame;
        own.place = drawable.Object().World();
        // Only the alpha of its colour counts for a mask.
        own.color.a = drawable.color.a;
        _painter.Begin(own);
        Guarded("Drawing a mask", &drawable, [&] { drawable.Draw(_painter); });
    };
    if (mask.isOfSprites) {
        for (SpriteMask* shape : SpriteMask::All()) {
            // Only direct children of the mask's object belong to it.
            if (shape->Object().Parent() == mask.object) draw(*shape);
        }
        return;
    }
    for (Component* component : mask.object->Components()) {
        // The hook is what shows that the component is a Drawable; the cast itself checks nothing.
        if (component->IsEnabled() && Has(component->GetType().hooks, Hook::Draws)) {
            draw(*static_cast<Drawable*>(component));
        }
    }
}

void MaskSheets::Apply(int mask, BatchPainter::Frame& frame) const {
    // Without a parent, or with one that has no sheet, the frame keeps no mask and is drawn uncut.
    if (mask < 0 || _places[mask].sheet < 0) return;
    frame.mask = _sheets[_places[mask].sheet]->GetPicture().texture;
}

}  // namespace Engine
