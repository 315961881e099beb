#pragma once
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <array>
#include <memory>
#include <stdexcept>

// The film library's things as owners that free them. Only for .cpp files.
namespace Engine::Ffmpeg {

template <auto Free>
struct Freed {
    template <class T>
    void operator()(T* thing) const {
        Free(&thing);
    }
};
using Input = std::unique_ptr<AVFormatContext, Freed<avformat_close_input>>;
using Codec = std::unique_ptr<AVCodecContext, Freed<avcodec_free_context>>;
using Packet = std::unique_ptr<AVPacket, Freed<av_packet_free>>;
using Frame = std::unique_ptr<AVFrame, Freed<av_frame_free>>;
using Resampler = std::unique_ptr<SwrContext, Freed<swr_free>>;

struct FreedScaler {
    void operator()(SwsContext* scaler) const { sws_freeContext(scaler); }
};
using Scaler = std::unique_ptr<SwsContext, FreedScaler>;

// Gives the code back, or throws what it means.
inline int Checked(int code) {
    if (code >= 0) return code;
    std::array<char, AV_ERROR_MAX_STRING_SIZE> text{};
    av_strerror(code, text.data(), text.size());
    throw std::runtime_error(text.data());
}

}  // namespace Engine::Ffmpeg
