/*
 * Decodes a sound file that lies in memory, using libsndfile with callbacks in place of a real
 * file. The callbacks share the bytes and the read position in Impl, which libsndfile hands back
 * to them as the user pointer. Read decodes to floats first and then converts them to 16 bits.
 */
#include "engine/sound/sound_decoder.h"

#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <stdexcept>

namespace Engine {

struct SoundDecoder::Impl {
    std::string_view bytes;
    std::size_t at = 0;
    SF_INFO info{};
    SNDFILE* file = nullptr;

    ~Impl() { sf_close(file); }

    // What libsndfile asks of a file, answered from memory.
    static Impl& Of(void* user) { return *static_cast<Impl*>(user); }
    static sf_count_t Length(void* user) { return sf_count_t(Of(user).bytes.size()); }
    static sf_count_t Tell(void* user) { return sf_count_t(Of(user).at); }
    static sf_count_t SeekTo(sf_count_t offset, int from, void* user) {
        const sf_count_t base = from == SEEK_SET ? 0 : from == SEEK_CUR ? Tell(user) : Length(user);
        // Staying within the bytes keeps substr in ReadBytes from throwing.
        Of(user).at = std::size_t(std::clamp<sf_count_t>(base + offset, 0, Length(user)));
        return Tell(user);
    }
    static sf_count_t ReadBytes(void* to, sf_count_t count, void* user) {
        Impl& self = Of(user);
        // At byte 90 of 100, a request for 4096 gives the last 10.
        const std::string_view read = self.bytes.substr(self.at, std::size_t(count));
        std::memcpy(to, read.data(), read.size());
        self.at += read.size();
        return sf_count_t(read.size());
    }
};

SoundDecoder::SoundDecoder(std::string_view file) : _impl(std::make_unique<Impl>()) {
    // Must be set before the file is opened, because opening already reads through the callbacks.
    _impl->bytes = file;
    SF_VIRTUAL_IO io{Impl::Length, Impl::SeekTo, Impl::ReadBytes, nullptr, Impl::Tell};
    _impl->file = sf_open_virtual(&io, SFM_READ, &_impl->info, _impl.get());
    if (!_impl->file) throw std::runtime_error(sf_strerror(nullptr));
    // The exception still destroys _impl, which closes the file.
    if (Channels() > 2) throw std::runtime_error("it has more than two channels");
}

// Defined here because unique_ptr needs the complete Impl to delete it.
SoundDecoder::~SoundDecoder() = default;

int SoundDecoder::Rate() const { return _impl->info.samplerate; }
int SoundDecoder::Channels() const { return _impl->info.channels; }
int SoundDecoder::Frames() const { return int(_impl->info.frames); }

// Through exact numbers, because what lies beyond the loudest sample would wrap around and crackle.
int SoundDecoder::Read(std::int16_t* samples, int frames) {
    _exact.resize(std::size_t(frames * Channels()));
    // A negative count becomes 0 frames.
    const int read = std::max(0, int(sf_readf_float(_impl->file, _exact.data(), frames)));
    // Converts just the frames that were read, as _exact may be longer. 1.2 becomes 32767 and -1
    // becomes -32767.
    std::transform(_exact.begin(), _exact.begin() + read * Channels(), samples,
                   [](float exact) { return std::int16_t(std::lrint(std::clamp(exact, -1.f, 1.f) * 32767)); });
    return read;
}

void SoundDecoder::Seek(int frame) { sf_seek(_impl->file, std::clamp(frame, 0, Frames()), SEEK_SET); }

}  // namespace Engine
