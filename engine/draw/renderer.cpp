/*
 * Turns the scenes into one picture of the screen's size, which is then shown, saved or captured.
 * A SceneView lists what is seen as Sights; a Studio records their drawables into a batch and
 * sends that to a target with one Draw at the end. The frame, drawings in between and picking keep
 * separate lists in a shared state, which is made at first use and goes with Close.
 */
#include "engine/draw/renderer.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <memory>

#include "engine/base/log.h"
#include "engine/draw/blur.h"
#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/draw/pixels.h"
#include "engine/draw/render/mask_sheets.h"
#include "engine/draw/render/page.h"
#include "engine/draw/render/scene_view.h"
#include "engine/draw/render_texture.h"
#include "engine/draw/screen.h"
#include "engine/draw/screen_capture.h"
#include "engine/draw/text/glyph_sheet.h"

namespace Engine {
namespace {

// What draws one target after the other.
struct Studio {
    SceneView view;
    std::vector<Sight> sights, overlays;
    MaskSheets masks;
    Batch batch;
    BatchPainter painter{batch};

    void Paint(std::span<const Sight> seen, const Matrix& viewProjection, RenderTexture& target,
               const Color* background);
    void PaintCamera(Camera& camera, RenderTexture& target);
    void PaintOverlays(std::size_t from, RenderTexture& target);
};

struct State {
    Studio frame, extra;  // the second one for what is drawn in between: the first one's lists may be in use
    std::vector<Sight> seen;
    SceneView picking;
    std::unique_ptr<RenderTexture> screen;
};
std::unique_ptr<State> state;

State& Get() {
    if (!state) state = std::make_unique<State>();
    return *state;
}

void Clear(Color color) {
    // Targets hold colours multiplied by their alpha, so the background has to be as well: white
    // with an alpha of 0.5 clears to 0.5 in all four channels.
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

bool IsInside(const Box& inner, const Box& outer) { return outer.Contains(inner.min) && outer.Contains(inner.max); }

// Records the seen drawables in their order and draws them at the end. Without a background the
// target keeps what it shows, so that overlays land on top of the cameras' pictures.
void Studio::Paint(std::span<const Sight> seen, const Matrix& viewProjection, RenderTexture& target,
                   const Color* background) {
    masks.Prepare(view, seen, viewProjection, target.Size());
    // Bound after the masks are prepared, so that the clearing and the batch go to this target
    // whatever was bound before.
    target.Bind();
    if (background) Clear(*background);

    for (const Sight& sight : seen) {
        if (!sight.drawable || sight.around->alpha <= 0) continue;
        Drawable& drawable = *sight.drawable;
        BatchPainter::Frame frame;
        frame.place = sight.object->World();
        frame.pixelsOfUnit = PixelsOfUnit(frame.place.Position(), viewProjection, target.Size());
        frame.color = drawable.color;
        frame.alpha = sight.around->alpha;
        frame.look = drawable.look;
        if (frame.color.a <= 0) continue;
        // Only a drawable that reaches beyond its clip area gets one in its frame; one that lies
        // wholly within keeps the frame's default.
        if (!IsInside(sight.bounds, sight.around->clip)) {
            frame.clip =
                ClipTo(PixelsOf(sight.around->clip, sight.object->Position().z, viewProjection, target.Size()));
        }
        masks.Apply(sight.mask, frame);
        painter.Begin(frame);
        Guarded("Drawing", &drawable, [&] { drawable.Draw(painter); });
    }
    batch.Draw(viewProjection);
}

void Studio::PaintCamera(Camera& camera, RenderTexture& target) {
    const std::size_t first = sights.size();
    view.See(&camera, sights);
    // Taken only after See has added to the list: growing may move the sights elsewhere, and an
    // earlier span would point at the old place. Starting at `first` leaves out what former
    // cameras saw.
    const std::span<const Sight> seen = std::span(sights).subspan(first);
    Paint(seen, camera.ViewProjection(), target, camera.clears ? &camera.background : nullptr);
}

// Neighbours with the same camera are drawn together.
void Studio::PaintOverlays(std::size_t from, RenderTexture& target) {
    for (std::size_t to = from; from < overlays.size(); from = to) {
        while (to < overlays.size() && overlays[to].camera == overlays[from].camera) ++to;
        Paint(std::span(overlays).subspan(from, to - from), Camera::ViewProjectionOf(overlays[from].camera), target,
              nullptr);
    }
}

// Whether nothing behind this sight can show through: it has to be solid, without a mask, fully
// opaque by its surroundings, upright, and as large as the view both by its bounds and by its clip
// area.
bool HidesAllBehind(const Sight& sight) {
    if (!sight.drawable || !sight.drawable->IsSolid() || sight.mask >= 0 || sight.around->alpha < 1) return false;
    if (sight.object->World().Direction({1, 0, 0}).y != 0) return false;  // turned: its bounds are larger than itself
    Box view = Camera::ViewOf(sight.camera);
    // Slightly smaller than the view, so that rounding doesn't rule out a cover that fits it
    // exactly.
    view = Box::Around(view.Center(), view.Size() * 0.9999f);
    return IsInside(view, sight.bounds) && IsInside(view, sight.around->clip);
}

}  // namespace

void Renderer::Draw(bool isSeen) {
    // Comes before the early return, so that pages go on even while nothing is drawn.
    Page::Update();
    if (!isSeen && !ScreenCapture::IsAwaited()) return;
    Studio& studio = Get().frame;
    studio.view.Gather();
    studio.sights.clear();
    studio.overlays.clear();
    studio.view.SeeOverlays(studio.overlays);
    // Searched from the end, which finds the topmost cover: all overlays before it and all cameras
    // of the screen can be left out.
    const auto cover = std::find_if(studio.overlays.rbegin(), studio.overlays.rend(), HidesAllBehind);
    const bool isCovered = cover != studio.overlays.rend();

    RenderTexture& screen = Surface();
    screen.Bind();
    Clear(Color::Black);
    for (Camera* camera : Camera::All()) {
        // Cameras with a target of their own are still drawn, since their pictures may be shown
        // elsewhere.
        if (isCovered && camera->DrawsOnScreen()) continue;
        if (RenderTexture* target = camera->DrawsOnScreen() ? &screen : camera->target.Get()) {
            studio.PaintCamera(*camera, *target);
        }
    }
    // Turns the reverse iterator into an index. With five overlays and a cover at index 3, the
    // distance to rend is 4, less one is 3. The cover itself is painted too.
    studio.PaintOverlays(isCovered ? std::size_t(studio.overlays.rend() - cover) - 1 : 0, screen);
    Batch::CountFrame();
    // Has to follow the overlays, or captures would lack them.
    ScreenCapture::Deliver(screen);
}

// Gathers anew instead of using the lists of the last frame, and covers nothing up: cameras hidden
// by an overlay are in it as well. Overlays come last because they lie on top.
const std::vector<Sight>& Renderer::Seen() {
    State& all = Get();
    all.picking.Gather();
    all.seen.clear();
    for (Camera* camera : Camera::All()) {
        if (camera->DrawsOnScreen()) all.picking.See(camera, all.seen);
    }
    all.picking.SeeOverlays(all.seen);
    return all.seen;
}

void Renderer::DrawCamera(Camera& camera, RenderTexture& target) {
    // The other studio, so that a call from within a frame doesn't clear the sights that the frame
    // is going through. Overlays are not drawn here.
    Studio& studio = Get().extra;
    studio.view.Gather();
    studio.sights.clear();
    studio.PaintCamera(camera, target);
}

RenderTexture& Renderer::Surface() {
    const Vec2 size = Screen::Size();
    State& all = Get();
    if (!all.screen) all.screen = std::make_unique<RenderTexture>(int(size.x), int(size.y));
    // Does nothing while the size is the same, so asking for the surface keeps its picture.
    all.screen->Resize(int(size.x), int(size.y));
    return *all.screen;
}

void Renderer::SaveScreen(const std::string& file) { Pixels::Of(Surface().GetPicture()).SavePng(file); }

void Renderer::ShowOnWindow(const Box& part) {
    const Vec2 drawn = Surface().Size();
    Surface().BindForReading();
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    if (part.min != Vec2::Zero) {
        // A scissor would limit the clearing, and the black has to reach the whole window.
        glDisable(GL_SCISSOR_TEST);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    // Equal sizes are copied pixel by pixel; otherwise neighbouring pixels are blended while
    // scaling.
    glBlitFramebuffer(0, 0, int(drawn.x), int(drawn.y), int(part.min.x), int(part.min.y), int(part.max.x),
                      int(part.max.y), GL_COLOR_BUFFER_BIT, drawn == part.Size() ? GL_NEAREST : GL_LINEAR);
}

int Renderer::DrawCalls() { return Batch::CostOfFrame().calls; }
double Renderer::GlSeconds() { return Batch::CostOfFrame().seconds; }

void Renderer::Close() {
    state.reset();
    Page::Close();
    GlyphSheet::Close();
    Batch::Close();
    Blur::Close();
    // Comes last: from here on the textures made so far count as gone, and freeing them would no
    // longer delete their names.
    Texture::ForgetAll();
}

}  // namespace Engine
