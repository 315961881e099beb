/*
 * Cuts and pastes pixel rectangles and turns whole images into PNG or WebP bytes and back. PNG
 * gets its colours divided by alpha first, while WebP stores the premultiplied ones untouched, so
 * DecodeWebp returns just the pixels that EncodeWebp was given. Failures of either library end in
 * a std::runtime_error. The WebP functions take the address of the first pixel, so an image needs
 * at least one.
 */
#include "tools/bake/pictures/image.h"

#include <png.h>
#include <webp/decode.h>
#include <webp/encode.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace Bake {

// A negative left or top repeats the edge: with left -2, columns 0 to 2 of the part show column 0
// and column 3 shows column 1.
Image Image::Part(int left, int top, int partWidth, int partHeight) const {
    Image part(partWidth, partHeight);
    for (int y = 0; y < partHeight; ++y) {
        for (int x = 0; x < partWidth; ++x) {
            part.At(x, y) = At(std::clamp(left + x, 0, width - 1), std::clamp(top + y, 0, height - 1));
        }
    }
    return part;
}

// Nothing is clipped: a part that reaches over the right edge would run on into the next row.
void Image::Put(const Image& part, int x, int y) {
    for (int row = 0; row < part.height; ++row) std::copy_n(&part.At(0, row), part.width, &At(x, y + row));
}

std::string EncodePng(const Image& image) {
    std::vector<Image::Pixel> pixels = image.pixels;
    for (Image::Pixel& pixel : pixels) {
        // Alpha 0 counts as 1 to avoid a division by zero. Red 64 at alpha 128 becomes 64 * 255 /
        // 128 = 127, and a colour above its alpha stops at 255.
        const int alpha = std::max<int>(pixel.alpha, 1);
        const auto divided = [alpha](int color) { return std::uint8_t(std::min(color * 255 / alpha, 255)); };
        pixel = {divided(pixel.red), divided(pixel.green), divided(pixel.blue), pixel.alpha};
    }
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = png_uint_32(image.width);
    png.height = png_uint_32(image.height);
    png.format = PNG_FORMAT_RGBA;
    // An upper bound; the call below replaces it with the real length, to which the bytes are then
    // cut.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
    std::string bytes(size, '\0');
    if (!png_image_write_to_memory(&png, bytes.data(), &size, 0, pixels.data(), 0, nullptr)) {
        throw std::runtime_error(std::string("a picture can't be encoded: ") + png.message);
    }
    bytes.resize(size);
    return bytes;
}

std::string EncodeWebp(const Image& image) {
    WebPConfig config;
    WebPConfigInit(&config);
    WebPConfigLosslessPreset(&config, 1);
    config.exact = 1;  // colours of transparent pixels are colours here: light without cover

    WebPPicture picture;
    WebPPictureInit(&picture);
    // Lossless coding works on ARGB; the import would otherwise convert to YUV and lose colour.
    picture.use_argb = 1;
    picture.width = image.width;
    picture.height = image.height;
    WebPMemoryWriter bytes;
    WebPMemoryWriterInit(&bytes);
    picture.writer = WebPMemoryWrite;
    picture.custom_ptr = &bytes;

    const bool isEncoded =
        WebPPictureImportRGBA(&picture, &image.pixels[0].red, image.width * 4) && WebPEncode(&config, &picture);
    // Copied before the writer's memory goes, and thrown only after both are freed, so that a
    // failure leaks nothing.
    std::string result(reinterpret_cast<const char*>(bytes.mem), bytes.size);
    WebPPictureFree(&picture);
    WebPMemoryWriterClear(&bytes);
    if (!isEncoded)
        throw std::runtime_error("a picture can't be encoded, WebP error " + std::to_string(picture.error_code));
    return result;
}

Image DecodeWebp(std::string_view bytes) {
    const auto* data = reinterpret_cast<const std::uint8_t*>(bytes.data());
    Image image;
    if (!WebPGetInfo(data, bytes.size(), &image.width, &image.height)) throw std::runtime_error("no WebP picture");
    image = Image(image.width, image.height);
    const std::size_t size = image.pixels.size() * sizeof(Image::Pixel);
    if (!WebPDecodeRGBAInto(data, bytes.size(), &image.pixels[0].red, size, image.width * 4)) {
        throw std::runtime_error("a damaged WebP picture");
    }
    return image;
}

}  // namespace Bake
