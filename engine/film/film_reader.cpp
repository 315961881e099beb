#include "engine/film/film_reader.h"

#include <array>
#include <utility>

#include "engine/film/ffmpeg.h"
#include "engine/film/film_stream.h"

namespace Engine {

using namespace Ffmpeg;

namespace {

// Everything that a film from the net names is opened here too: a film can't lead to files of this machine, and one
// that was asked for safely stays safe.
int OpenAddress(AVFormatContext* film, AVIOContext** opened, const char* address, int flags, AVDictionary** options) {
    const bool isSafe = std::string_view(static_cast<const char*>(film->opaque)) == "https";
    AVDictionary* none = nullptr;
    AVDictionary** settings = options ? options : &none;
    av_dict_set(settings, "protocol_whitelist", isSafe ? "https,tls,tcp,crypto" : "http,https,tls,tcp,crypto", 0);
    av_dict_set(settings, "tls_verify", "1", 0);
    av_dict_set(settings, "rw_timeout", "10000000", 0);  // microseconds
    // A server soon gives up on a film that is paused: then it is asked anew, for some seconds.
    av_dict_set(settings, "reconnect", "1", 0);
    av_dict_set(settings, "reconnect_delay_max", "3", 0);  // seconds between two tries
    const int code = avio_open2(opened, address, flags, &film->interrupt_callback, settings);
    av_dict_free(&none);
    return code;
}

constexpr std::int64_t LargestPicture = 2560 * 1440;  // pixels: what is larger isn't decoded at all
constexpr std::size_t LargestPiece = 32 << 20;        // bytes: also while a film's first pictures are looked at

// One of a film's streams, with what decodes it.
struct Track {
    int index = -1;
    Codec decoder;
    double unit = 0;  // seconds

    void Open(AVFormatContext& film, AVMediaType kind) {
        const AVCodec* codec = nullptr;
        index = av_find_best_stream(&film, kind, -1, -1, &codec, 0);
        if (index < 0) return;
        const AVStream& stream = *film.streams[index];
        if (std::int64_t(stream.codecpar->width) * stream.codecpar->height > LargestPicture) {
            throw std::runtime_error("its pictures are too large");
        }
        decoder.reset(avcodec_alloc_context3(codec));
        Checked(avcodec_parameters_to_context(decoder.get(), stream.codecpar));
        decoder->thread_count = 2;
        decoder->max_pixels = LargestPicture;  // they may grow later
        Checked(avcodec_open2(decoder.get(), codec, nullptr));
        unit = av_q2d(stream.time_base);
    }
};

}  // namespace

struct FilmReader::Impl {
    const std::atomic<bool>& isWanted;
    std::string protocol;
    Input film;
    Track picture, sound;
    Packet packet{av_packet_alloc()};
    Frame frame{av_frame_alloc()};
    Scaler scaler;
    Resampler resampler;
    std::array<int, 3> resampled{};  // channels, format and rate of what it takes
    double start = 0;
    bool isDrained = false;

    explicit Impl(const std::atomic<bool>& wanted) : isWanted(wanted) {}

    void Open(const std::string& address) {
        av_log_set_level(AV_LOG_QUIET);  // the app tells in its own words
        av_max_alloc(LargestPiece);
        const std::size_t colon = address.find("://");
        AVFormatContext* context = avformat_alloc_context();
        context->interrupt_callback = {
            [](void* wanted) { return int(!*static_cast<const std::atomic<bool>*>(wanted)); },
            const_cast<std::atomic<bool>*>(&isWanted)};
        if (colon != address.npos) {
            protocol = address.substr(0, colon);
            context->opaque = protocol.data();
            context->io_open = OpenAddress;
        }
        AVDictionary* unused = nullptr;  // what OpenAddress has set and this address has no use for
        const int code = avformat_open_input(&context, address.c_str(), nullptr, &unused);  // frees it when it fails
        av_dict_free(&unused);
        Checked(code);
        film.reset(context);
        Checked(avformat_find_stream_info(film.get(), nullptr));
        picture.Open(*film, AVMEDIA_TYPE_VIDEO);
        sound.Open(*film, AVMEDIA_TYPE_AUDIO);
        if (!picture.decoder) throw std::runtime_error("there are no pictures in it");
        if (film->start_time != AV_NOPTS_VALUE) start = double(film->start_time) / AV_TIME_BASE;
    }

    // Whether a decoder had something ready.
    bool Receive(Track& track) { return track.decoder && avcodec_receive_frame(track.decoder.get(), frame.get()) == 0; }

    // Gives the next packet to its decoder; at the end both are told to bring out what they still have.
    void Send() {
        const int code = av_read_frame(film.get(), packet.get());
        if (code == AVERROR_EOF) {
            isDrained = true;
            for (Track* track : {&picture, &sound}) {
                if (track->decoder) avcodec_send_packet(track->decoder.get(), nullptr);
            }
            return;
        }
        Checked(code);
        for (Track* track : {&picture, &sound}) {
            // A damaged packet costs its picture, not the film.
            if (packet->stream_index == track->index) avcodec_send_packet(track->decoder.get(), packet.get());
        }
        av_packet_unref(packet.get());
    }

    void Take(FilmFrame& into) {
        into.time = double(frame->best_effort_timestamp) * picture.unit - start;
        into.width = frame->width;
        into.height = frame->height;
        into.pixels.resize(std::size_t(frame->width) * std::size_t(frame->height) * 4);
        scaler.reset(sws_getCachedContext(scaler.release(), frame->width, frame->height, AVPixelFormat(frame->format),
                                          frame->width, frame->height, AV_PIX_FMT_RGBA, SWS_POINT, nullptr, nullptr,
                                          nullptr));
        if (!scaler) throw std::runtime_error("its colours can't be read");
        if (frame->colorspace == AVCOL_SPC_BT709) {
            const int* colors = sws_getCoefficients(SWS_CS_ITU709);
            sws_setColorspaceDetails(scaler.get(), colors, frame->color_range == AVCOL_RANGE_JPEG, colors, 1, 0,
                                     1 << 16, 1 << 16);
        }
        std::uint8_t* rows[] = {into.pixels.data()};
        const int lengths[] = {frame->width * 4};
        sws_scale(scaler.get(), frame->data, frame->linesize, 0, frame->height, rows, lengths);
    }

    void Take(std::vector<std::int16_t>& into) {
        const std::array shape{frame->ch_layout.nb_channels, frame->format, frame->sample_rate};
        if (std::exchange(resampled, shape) != shape) {
            AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
            SwrContext* made = nullptr;
            Checked(swr_alloc_set_opts2(&made, &stereo, AV_SAMPLE_FMT_S16, FilmStream::SoundRate, &frame->ch_layout,
                                        AVSampleFormat(frame->format), frame->sample_rate, 0, nullptr));
            resampler.reset(made);
            Checked(swr_init(made));
        }
        const int room = Checked(swr_get_out_samples(resampler.get(), frame->nb_samples));
        into.resize(2 * std::size_t(room));
        auto* to = reinterpret_cast<std::uint8_t*>(into.data());
        const auto** from = const_cast<const std::uint8_t**>(frame->extended_data);
        into.resize(2 * std::size_t(Checked(swr_convert(resampler.get(), &to, room, from, frame->nb_samples))));
    }
};

FilmReader::FilmReader(const std::string& address, const std::atomic<bool>& isWanted)
    : _impl(std::make_unique<Impl>(isWanted)) {
    _impl->Open(address);
}

FilmReader::~FilmReader() = default;

bool FilmReader::HasSound() const { return bool(_impl->sound.decoder); }

bool FilmReader::Read(FilmFrame& picture, std::vector<std::int16_t>& sound) {
    picture.pixels.clear();
    sound.clear();
    while (true) {
        if (_impl->Receive(_impl->picture)) {
            _impl->Take(picture);
            return true;
        }
        if (_impl->Receive(_impl->sound)) {
            _impl->Take(sound);
            return true;
        }
        if (_impl->isDrained) return false;
        _impl->Send();
    }
}

}  // namespace Engine
