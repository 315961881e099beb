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

int texturesAtOnce = 1;
bool isOneProgram = false;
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
Buffers buffers;

void MakeBuffers() {
    glGenVertexArrays(1, &buffers.layout);
    glGenBuffers(1, &buffers.corners);
    glGenBuffers(1, &buffers.indices);
    glBindVertexArray(buffers.layout);
    glBindBuffer(GL_ARRAY_BUFFER, buffers.corners);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers.indices);

    const auto place = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    constexpr GLsizei size = sizeof(Corner);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, size, place(offsetof(Corner, at)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, size, place(offsetof(Corner, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, size, place(offsetof(Corner, color)));
    glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_FALSE, size, place(offsetof(Corner, look)));
    glVertexAttribIPointer(4, 4, GL_UNSIGNED_BYTE, size, place(offsetof(Corner, fill)));
    glVertexAttribPointer(5, 4, GL_UNSIGNED_SHORT, GL_TRUE, size, place(offsetof(Corner, limits)));
    for (GLuint i = 0; i < 6; ++i) glEnableVertexAttribArray(i);
}

unsigned FeaturesOf(const Fill& fill) {
    if (isOneProgram) return AllFeatures;
    unsigned features = fill.mask ? ReadsMasks : 0u;
    if (fill.use != Fill::Use::Color) features |= MakesMasks;
    if (fill.kind == Fill::Kind::Picture) features |= ReadsPictures;
    if (fill.kind == Fill::Kind::Letter) features |= ReadsLetters;
    if (fill.kind == Fill::Kind::Outline) features |= ReadsOutlines;
    return features;
}

// Room for `more` behind what is in use, without touching what will be written anyway.
template <class T>
T* Extend(std::vector<T>& list, std::size_t& used, std::size_t more) {
    if (used + more > list.size()) list.resize(std::max(used + more, list.size() * 2));
    T* const room = list.data() + used;
    used += more;
    return room;
}

}  // namespace

// The place of the texture among those of the present call; a new call begins where it doesn't fit.
std::uint8_t Batch::SlotFor(const Fill& fill) {
    const unsigned features = FeaturesOf(fill);
    if (!_calls.empty()) {
        Call& call = _calls.back();
        const bool fits = call.features == features && call.clip == fill.clip && call.multiplies == fill.multiplies &&
                          (!fill.masks || !call.masks || call.masks == fill.masks);
        if (fits) {
            if (fill.masks) call.masks = fill.masks;
            if (!fill.texture) return 0;
            for (int i = 0; i < call.textureCount; ++i) {
                if (call.textures[i] == fill.texture) return std::uint8_t(i);
            }
            if (call.textureCount < texturesAtOnce) {
                call.textures[call.textureCount] = fill.texture;
                return std::uint8_t(call.textureCount++);
            }
        }
    }
    Call& call = _calls.emplace_back();
    call.features = features;
    call.clip = fill.clip;
    call.multiplies = fill.multiplies;
    call.masks = fill.masks;
    call.firstIndex = _indexCount;
    if (fill.texture) call.textures[call.textureCount++] = fill.texture;
    return 0;
}

Batch::Room Batch::Add(const Fill& fill, int corners, int indices) {
    Room room;
    room.fill = {SlotFor(fill), std::uint8_t(fill.kind), fill.mask, std::uint8_t(fill.use)};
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
        glBindBuffer(GL_ARRAY_BUFFER, buffers.corners);
        glBufferData(GL_ARRAY_BUFFER, _cornerCount * sizeof(Corner), _corners.data(), GL_STREAM_DRAW);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, _indexCount * sizeof(std::uint32_t), _indices.data(), GL_STREAM_DRAW);
        glEnable(GL_BLEND);

        for (std::size_t i = 0; i < _calls.size(); ++i) {
            Programs::Use(_calls[i].features, texturesAtOnce, viewProjection.m);
            Issue(_calls[i], i + 1 < _calls.size() ? _calls[i + 1].firstIndex : _indexCount);
        }
        glDisable(GL_SCISSOR_TEST);
        glActiveTexture(GL_TEXTURE0);
    }
    _calls.clear();
    _cornerCount = _indexCount = 0;
}

void Batch::Issue(const Call& call, std::size_t indexEnd) const {
    for (int i = 0; i < call.textureCount; ++i) {
        glActiveTexture(GL_TEXTURE0 + i);
        glBindTexture(GL_TEXTURE_2D, call.textures[i]->Name());
    }
    if (call.masks) {
        glActiveTexture(GL_TEXTURE0 + texturesAtOnce);
        glBindTexture(GL_TEXTURE_2D, call.masks->Name());
    }
    if (call.clip.width >= 0) {
        glEnable(GL_SCISSOR_TEST);
        glScissor(call.clip.x, call.clip.y, call.clip.width, call.clip.height);
    } else {
        glDisable(GL_SCISSOR_TEST);
    }
    glBlendFunc(call.multiplies ? GL_DST_COLOR : GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDrawElements(GL_TRIANGLES, GLsizei(indexEnd - call.firstIndex), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(call.firstIndex * sizeof(std::uint32_t)));
    ++cost.calls;
}

void Batch::SetUp(bool isSoftware) {
    isOneProgram = !isSoftware;
    texturesAtOnce = isSoftware ? 1 : MaxTextures;
}

void Batch::Close() {
    Programs::Forget();
    if (!buffers.layout) return;
    glDeleteVertexArrays(1, &buffers.layout);
    glDeleteBuffers(1, &buffers.corners);
    glDeleteBuffers(1, &buffers.indices);
    buffers = {};
}

Batch::Timed::Timed() : _start(ProcessorSeconds()) {}
Batch::Timed::~Timed() { cost.seconds += ProcessorSeconds() - _start; }
Batch::Cost Batch::CostOfFrame() { return costOfFrame; }
void Batch::CountFrame() { costOfFrame = std::exchange(cost, {}); }

}  // namespace Engine
