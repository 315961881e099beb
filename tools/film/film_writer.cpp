/*
 * Encodes pictures as H.264 and sound as AAC into one MP4 file with FFmpeg. The constructor sets
 * up both encoders and writes the header, the two Add methods feed them, and Encode passes
 * finished packets to the file. Each track counts its own time, so pictures and sound may arrive
 * in turns of any length. Finish must come once and last, because the destructor only frees things
 * and doesn't complete the film.
 */
#include "tools/film/film_writer.h"

#include <vector>

#include "engine/draw/pixels.h"
#include "engine/film/ffmpeg.h"

namespace FilmMaker {

using namespace Engine::Ffmpeg;

namespace {

// The file is closed first, since its handle is reached through the context. A film whose file was
// never opened has a null handle, which avio_closep accepts.
struct FreedOutput {
    void operator()(AVFormatContext* film) const {
        avio_closep(&film->pb);
        avformat_free_context(film);
    }
};

// One of the film's streams, with what encodes it.
struct Track {
    Codec codec;
    AVStream* stream = nullptr;
    Frame frame{av_frame_alloc()};
    std::int64_t time = 0;  // of the next frame, in units of the codec

    // The codec's fields must be set before this. Takes over the options and frees them before the
    // check, so that they don't leak when it throws.
    void Open(AVFormatContext& film, AVDictionary* options = nullptr) {
        // MP4 keeps the encoder's parameters in its header, and the encoder has to know that
        // before it is opened.
        if (film.oformat->flags & AVFMT_GLOBALHEADER) codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        const int code = avcodec_open2(codec.get(), nullptr, &options);
        av_dict_free(&options);
        Checked(code);
        stream = avformat_new_stream(&film, nullptr);
        // Only a wish: writing the header may choose another unit, which is why Encode converts
        // the times.
        stream->time_base = codec->time_base;
        Checked(avcodec_parameters_from_context(stream->codecpar, codec.get()));
    }
};

// FFmpeg returns null for an encoder that it was built without.
Codec MakeCodec(const AVCodec* encoder, const char* kind) {
    if (!encoder) throw std::runtime_error(std::string("nothing here can encode ") + kind);
    return Codec(avcodec_alloc_context3(encoder));
}

}  // namespace

struct FilmWriter::Impl {
    std::unique_ptr<AVFormatContext, FreedOutput> film;
    Track picture, sound;
    Packet packet{av_packet_alloc()};
    Scaler scaler;
    std::vector<float> waiting;  // sound that doesn't fill a frame yet

    Impl(const std::string& file, int width, int height) {
        av_log_set_level(AV_LOG_ERROR);
        AVFormatContext* made = nullptr;
        Checked(avformat_alloc_output_context2(&made, nullptr, "mp4", file.c_str()));
        // Owned from here on, so a failure in the steps below still frees it.
        film.reset(made);
        OpenPicture(width, height);
        OpenSound();
        // Opened only after both encoders work, so a missing one leaves no empty file behind. The
        // header needs both streams to be there.
        Checked(avio_open(&film->pb, file.c_str(), AVIO_FLAG_WRITE));
        Checked(avformat_write_header(film.get(), nullptr));
    }

    void OpenPicture(int width, int height) {
        picture.codec = MakeCodec(avcodec_find_encoder_by_name("libx264"), "pictures");
        AVCodecContext& codec = *picture.codec;
        codec.width = width;
        codec.height = height;
        // One unit is one picture, so the track's time simply counts pictures.
        codec.time_base = {1, FramesPerSecond};
        codec.framerate = {FramesPerSecond, 1};
        // Colour is stored at half the width and height, so x264 needs both to be even.
        codec.pix_fmt = AV_PIX_FMT_YUV420P;
        // At most five seconds lie between pictures that can be decoded on their own, which bounds
        // the work of jumping in the film.
        codec.gop_size = 5 * FramesPerSecond;
        codec.thread_count = 2;
        // These only label the colours for players; the scaler below has to convert to the same
        // standard and range.
        codec.colorspace = AVCOL_SPC_BT709;
        codec.color_primaries = AVCOL_PRI_BT709;
        codec.color_trc = AVCOL_TRC_BT709;
        codec.color_range = AVCOL_RANGE_MPEG;
        AVDictionary* options = nullptr;
        av_dict_set(&options, "preset", "veryfast", 0);
        av_dict_set(&options, "tune", "animation", 0);
        av_dict_set(&options, "crf", "23", 0);
        picture.Open(*film, options);

        picture.frame->format = codec.pix_fmt;
        picture.frame->width = width;
        picture.frame->height = height;
        Checked(av_frame_get_buffer(picture.frame.get(), 0));
        scaler.reset(sws_getContext(width, height, AV_PIX_FMT_RGBA, width, height, codec.pix_fmt, SWS_BILINEAR, nullptr,
                                    nullptr, nullptr));
        const int* colors = sws_getCoefficients(SWS_CS_ITU709);
        // Takes RGB of full range to BT.709 of limited range, with brightness, contrast and
        // saturation unchanged (1 << 16 is 1.0). The scaler would otherwise use BT.601, and
        // colours would shift.
        sws_setColorspaceDetails(scaler.get(), colors, 1, colors, 0, 0, 1 << 16, 1 << 16);
    }

    void OpenSound() {
        sound.codec = MakeCodec(avcodec_find_encoder(AV_CODEC_ID_AAC), "sound");
        AVCodecContext& codec = *sound.codec;
        codec.sample_rate = SoundRate;
        codec.sample_fmt = AV_SAMPLE_FMT_FLTP;
        codec.ch_layout = AV_CHANNEL_LAYOUT_STEREO;
        codec.bit_rate = 128000;
        codec.time_base = {1, SoundRate};
        sound.Open(*film);

        sound.frame->format = codec.sample_fmt;
        sound.frame->ch_layout = codec.ch_layout;
        sound.frame->sample_rate = SoundRate;
        // The encoder sets its frame size when it is opened, so this can't move up.
        sound.frame->nb_samples = codec.frame_size;
        Checked(av_frame_get_buffer(sound.frame.get(), 0));
    }

    // Encodes a frame; none: what is still inside comes out.
    void Encode(Track& track, AVFrame* frame) {
        Checked(avcodec_send_frame(track.codec.get(), frame));
        // One frame may give no packet or several, as the encoder holds some back to compare
        // pictures. The loop ends when it has no more to give for now.
        while (avcodec_receive_packet(track.codec.get(), packet.get()) == 0) {
            av_packet_rescale_ts(packet.get(), track.codec->time_base, track.stream->time_base);
            packet->stream_index = track.stream->index;
            // Takes over the packet's data and leaves it blank, so one packet serves both tracks.
            // It also holds packets back until the streams can be put in order of time.
            Checked(av_interleaved_write_frame(film.get(), packet.get()));
        }
    }

    void EncodeSound(std::size_t frames) {
        // The encoder may still be using the last frame's buffer; in that case the frame gets a
        // new one.
        Checked(av_frame_make_writable(sound.frame.get()));
        for (int channel = 0; channel < 2; ++channel) {
            auto* to = reinterpret_cast<float*>(sound.frame->data[channel]);
            // The samples wait as left, right, left, right, but the encoder wants each channel by
            // itself: the second sample on the right is waiting[3].
            for (std::size_t i = 0; i < frames; ++i) to[i] = waiting[2 * i + std::size_t(channel)];
        }
        waiting.erase(waiting.begin(), waiting.begin() + std::ptrdiff_t(2 * frames));
        sound.frame->pts = sound.time;
        sound.time += std::int64_t(frames);
        Encode(sound, sound.frame.get());
    }
};

FilmWriter::FilmWriter(const std::string& file, int width, int height)
    : _impl(std::make_unique<Impl>(file, width, height)) {}

// Defined here because unique_ptr needs the whole Impl to delete it.
FilmWriter::~FilmWriter() = default;

// The picture is encoded once and stands for `frames` units: added at 10 with 3, it gets time 10
// and the next one 13. It must have the film's size, for which the scaler was made.
void FilmWriter::Add(const Engine::Pixels& picture, int frames) {
    Track& track = _impl->picture;
    Checked(av_frame_make_writable(track.frame.get()));
    // The rows of pixels begin with the lowest one.
    const std::uint8_t* rows[] = {picture.At(0, picture.height - 1)};
    // A negative length makes the scaler walk backwards through memory, which turns the picture
    // upright. There are four bytes to a pixel, so a width of 640 gives -2560.
    const int lengths[] = {-4 * picture.width};
    sws_scale(_impl->scaler.get(), rows, lengths, 0, picture.height, track.frame->data, track.frame->linesize);
    track.frame->pts = track.time;
    track.time += frames;
    _impl->Encode(track, track.frame.get());
}

void FilmWriter::Add(std::span<const float> sound) {
    _impl->waiting.insert(_impl->waiting.end(), sound.begin(), sound.end());
    // A frame takes two floats for each sample. With 1024 samples to a frame, 3000 waiting floats
    // give one frame and leave 952 for the next call.
    const auto frames = std::size_t(_impl->sound.codec->frame_size);
    while (_impl->waiting.size() >= 2 * frames) _impl->EncodeSound(frames);
}

void FilmWriter::Finish() {
    // Less than a frame is waiting, so this only grows it, with silence. If nothing waits, a whole
    // frame of silence is added.
    _impl->waiting.resize(2 * std::size_t(_impl->sound.codec->frame_size));
    _impl->EncodeSound(_impl->waiting.size() / 2);
    // Gets out what the encoders still hold; they accept no frames after this.
    for (Track* track : {&_impl->picture, &_impl->sound}) _impl->Encode(*track, nullptr);
    // Writes the index of the MP4, without which players can't open it, so it has to follow the
    // last packet.
    Checked(av_write_trailer(_impl->film.get()));
}

}  // namespace FilmMaker
