/*
 * Gathers corners and indices in ordinary memory and hands them to OpenGL in one upload per Draw.
 * Add notes where a new fill begins; Draw walks through these notes, and Issue sets the state of
 * one and draws its stretch of indices. The OpenGL buffers are shared by all batches, made at the
 * first Draw that has something to draw and deleted by Close. Meanwhile calls and processor time
 * add up until CountFrame closes the frame's account.
 */
#include "engine/draw/render/batch.h"

#include <GLES3/gl3.h>
#include <time.h>

#include <algorithm>
#include <cstddef>
#include <utility>

#include "engine/draw/render/program.h"
#include "engine/draw/render/texture.h"

namespace Engine {
namespace {

// `cost` grows during a frame; `costOfFrame` holds the last finished one.
Batch::Cost cost, costOfFrame;

// Of this thread: what others do meanwhile, and waiting for them, doesn't count.
double ProcessorSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

struct Buffers {
    GLuint layout = 0, corners = 0, indices = 0;
};
// A layout of 0 means that they aren't made yet.
Buffers buffers;

// The vertex array remembers the index buffer and the attributes, so Draw only has to bind it
// again.
void MakeBuffers() {
    glGenVertexArrays(1, &buffers.layout);
    glGenBuffers(1, &buffers.corners);
    glGenBuffers(1, &buffers.indices);
    glBindVertexArray(buffers.layout);
    glBindBuffer(GL_ARRAY_BUFFER, buffers.corners);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers.indices);

    const auto place = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    constexpr GLsizei size = sizeof(Corner);
    // Normalised attributes reach the shader from 0 to 1, so a colour byte of 255 arrives as 1.
    // `look` isn't normalised: its 128 arrives as 128.
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, size, place(offsetof(Corner, at)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, size, place(offsetof(Corner, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, size, place(offsetof(Corner, color)));
    glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_FALSE, size, place(offsetof(Corner, look)));
    glVertexAttribPointer(4, 4, GL_UNSIGNED_SHORT, GL_TRUE, size, place(offsetof(Corner, limits)));
    for (GLuint i = 0; i < 5; ++i) glEnableVertexAttribArray(i);
}

// Room for `more` behind what is in use, without touching what will be written anyway.
template <class T>
T* Extend(std::vector<T>& list, std::size_t& used, std::size_t more) {
    // At least doubles, so that many small additions rarely copy: 6 in use of 8 and 4 more give
    // 16. Growing moves the list, so a Room holds only until the next Add.
    if (used + more > list.size()) list.resize(std::max(used + more, list.size() * 2));
    T* const room = list.data() + used;
    used += more;
    return room;
}

}  // namespace

Batch::Room Batch::Add(const Fill& fill, int corners, int indices) {
    // Only the last call is compared, because the order must stay: fills A, A, B, A make three
    // calls.
    if (_calls.empty() || _calls.back().fill != fill) _calls.push_back({fill, _indexCount});
    Room room;
    // Read before Extend raises the count, so it is the number of the first new corner.
    room.first = std::uint32_t(_cornerCount);
    room.corners = Extend(_corners, _cornerCount, corners);
    room.indices = Extend(_indices, _indexCount, indices);
    return room;
}

void Batch::Draw(const Matrix& viewProjection) {
    if (_indexCount > 0) {
        const Timed timed;
        if (!buffers.layout) MakeBuffers();
        glBindVertexArray(buffers.layout);
        // The vertex array doesn't remember this binding, and the upload below goes to whatever is
        // bound.
        glBindBuffer(GL_ARRAY_BUFFER, buffers.corners);
        glBufferData(GL_ARRAY_BUFFER, _cornerCount * sizeof(Corner), _corners.data(), GL_STREAM_DRAW);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, _indexCount * sizeof(std::uint32_t), _indices.data(), GL_STREAM_DRAW);
        glEnable(GL_BLEND);

        for (std::size_t i = 0; i < _calls.size(); ++i) {
            Programs::Use(_calls[i].fill, viewProjection.m);
            // A call ends where the next begins: starts at 0, 12 and 18 with 24 indices give 12, 6
            // and 6.
            Issue(_calls[i], i + 1 < _calls.size() ? _calls[i + 1].firstIndex : _indexCount);
        }
        // A scissor left on would also cut the next glClear.
        glDisable(GL_SCISSOR_TEST);
    }
    _calls.clear();
    // The lists keep their size for the next round; only the counts start anew.
    _cornerCount = _indexCount = 0;
}

void Batch::Issue(const Call& call, std::size_t indexEnd) const {
    // Colours are already multiplied by alpha, hence GL_ONE for covering. Erasing adds nothing and
    // leaves 1 - alpha of what was there.
    static constexpr GLenum blends[] = {GL_ONE, GL_DST_COLOR, GL_ZERO};  // of what is drawn, as in Fill::Blend
    const Fill& fill = call.fill;
    if (fill.mask) {
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D, fill.mask->Name());
        // Back to unit 0, where the binding of the picture's texture below belongs.
        glActiveTexture(GL_TEXTURE0);
    }
    if (fill.texture) glBindTexture(GL_TEXTURE_2D, fill.texture->Name());
    // A width of 0 is a real clip that lets nothing through; a negative one means none.
    if (fill.clip.width >= 0) {
        glEnable(GL_SCISSOR_TEST);
        glScissor(fill.clip.x, fill.clip.y, fill.clip.width, fill.clip.height);
    } else {
        glDisable(GL_SCISSOR_TEST);
    }
    glBlendFunc(blends[int(fill.blend)], GL_ONE_MINUS_SRC_ALPHA);
    glDrawElements(GL_TRIANGLES, GLsizei(indexEnd - call.firstIndex), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(call.firstIndex * sizeof(std::uint32_t)));
    ++cost.calls;
}

void Batch::Close() {
    Programs::Forget();
    if (!buffers.layout) return;
    glDeleteVertexArrays(1, &buffers.layout);
    glDeleteBuffers(1, &buffers.corners);
    glDeleteBuffers(1, &buffers.indices);
    // Zeros let a later Draw make them again.
    buffers = {};
}

Batch::Timed::Timed() : _start(ProcessorSeconds()) {}
// Two of these alive at once count their common time twice.
Batch::Timed::~Timed() { cost.seconds += ProcessorSeconds() - _start; }
Batch::Cost Batch::CostOfFrame() { return costOfFrame; }
void Batch::CountFrame() { costOfFrame = std::exchange(cost, {}); }

}  // namespace Engine
