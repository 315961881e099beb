#pragma once
#include "engine/draw/painter.h"
#include "engine/draw/render/batch.h"
#include "engine/draw/render/texture.h"

namespace Engine {

// Turns what drawables ask for into the triangles of a batch.
class BatchPainter final : public Painter {
public:
    explicit BatchPainter(Batch& batch) : _batch(batch) {}

    // What holds for everything that one drawable draws.
    struct Frame {
        Matrix place;
        float pixelsOfUnit = 1e9f;  // of the target, where the drawable is
        Color color;                // of the drawable
        float alpha = 1;            // of the groups around it
        Look look;
        const Texture* mask = nullptr;
        Fill::Clip clip;
        bool erases = false;  // makes a hole in a mask
    };
    void Begin(const Frame& frame);

    void Draw(const Picture& picture, float scale, Color color) override;
    void DrawSliced(const Picture& picture, Box area, float scale, Color color) override;
    void DrawTiled(const Picture& picture, Box area, float scale, Color color, Vec2 start) override;
    void DrawMesh(const Texture* texture, std::span<const Vertex> vertices,
                  std::span<const std::uint16_t> indices) override;
    void DrawLetters(const Texture& sheet, std::span<const Vertex> vertices, float reach, float softness) override;

    const Matrix& Place() const override { return _frame.place; }
    void SetPlace(const Matrix& toWorld) override { _frame.place = toWorld; }
    void SetLook(const Look& look) override;
    void SetColor(Color color) override { _frame.color = color; }

private:
    // A part of a picture, in its pixels, and where it goes.
    struct Piece {
        Box from, to;
    };
    void DrawPiece(const Picture& picture, const Piece& piece, Color color);
    void DrawOutline(const Picture& picture, const Piece& piece, Color color);
    void AddQuad(Fill::Kind kind, const Texture::Part& part, const Picture& picture, const Piece& piece,
                 const Corner& like);
    Sharpness SharpnessOf(const Piece& piece) const;
    Batch::Room Add(Fill::Kind kind, const Texture* texture, std::size_t corners, std::size_t indices);
    Vec3 InWorld(Vec3 point) const;
    std::uint32_t Tint(Color color) const;

    Batch& _batch;
    Frame _frame;
    Corner _plain;  // with the look
};

}  // namespace Engine
