/*
 * Decodes media bytes that may still be arriving and turns sound into stereo floats. FFmpeg pulls
 * its input through the read and seek callbacks, which take bytes from a mutex-guarded buffer and
 * block the decoding thread while the wanted position hasn't come. next() alternates between
 * asking the codec for a frame and feeding it a packet. The sound frames then go through
 * convert(), whose context carries over from one frame to the next.
 */
#include "runtime/media/Decoder.h"

#include "runtime/media/Voice.h"

#include <algorithm>
#include <chrono>

namespace rt {

// --- The file ---

void MediaFile::set(Bytes bytes)
{
    // Readers copy out under this same lock and keep plain offsets, so the buffer may be replaced
    // between two reads.
    const std::lock_guard lock(mutex_);
    bytes_ = std::move(bytes);
    more_.notify_all();
}

void MediaFile::finish()
{
    const std::lock_guard lock(mutex_);
    whole_ = true;
    more_.notify_all();
}

int64_t MediaFile::size()
{
    const std::lock_guard lock(mutex_);
    return whole_ ? static_cast<int64_t>(bytes_.size()) : -1;
}

// Waits only until one byte is there at `position`, then gives what it has: with 10 bytes come, a
// read of 32 from position 4 returns 6.
size_t MediaFile::read(int64_t position, std::span<uint8_t> to, const std::function<bool()>& givenUp)
{
    const auto from = static_cast<size_t>(position);
    std::unique_lock lock(mutex_);
    while (!whole_ && from >= bytes_.size()) {
        if (givenUp()) return 0;
        // Nothing notifies the condition when `givenUp` turns true, so the wait is cut into short
        // pieces to ask again.
        more_.wait_for(lock, std::chrono::milliseconds(50));
    }
    if (from >= bytes_.size()) return 0;
    const size_t count = std::min(to.size(), bytes_.size() - from);
    std::copy_n(bytes_.begin() + from, count, to.begin());
    return count;
}

// --- Decoding ---

namespace {

constexpr int bufferSize = 32 * 1024;
constexpr int64_t mostPixels = int64_t{4096} * 4096;

} // namespace

void Decoder::Free::operator()(AVIOContext* io) const
{
    // FFmpeg may have replaced the buffer it was given, so the current one is freed, and before
    // the context that points to it.
    av_freep(&io->buffer);
    avio_context_free(&io);
}

// The callbacks get `this`, so the decoder must stay at its address. Opening and probing already
// read, so the constructor blocks while the bytes it needs are missing.
Decoder::Decoder(std::shared_ptr<MediaFile> file, const char* format, AVMediaType kind, std::function<bool()> givenUp)
    : file_(std::move(file)), givenUp_(std::move(givenUp))
{
    av_log_set_level(AV_LOG_QUIET);
    io_.reset(
        avio_alloc_context(static_cast<uint8_t*>(av_malloc(bufferSize)), bufferSize, 0, this, read, nullptr, seek));
    auto* input = avformat_alloc_context();
    input->pb = io_.get();
    // Frees the input itself when it fails.
    if (avformat_open_input(&input, "", av_find_input_format(format), nullptr) < 0)
        throw BadData(std::string("not a file of the kind ") + format);
    // Owned only from here on: taken earlier, a failed opening would free it twice.
    input_.reset(input);

    const AVCodec* codec = nullptr;
    const int index = avformat_find_stream_info(input, nullptr) < 0
                          ? AVERROR_STREAM_NOT_FOUND
                          : av_find_best_stream(input, kind, -1, -1, &codec, 0);
    if (index < 0) throw BadData("nothing in it can be played");
    // The demuxer can then drop the packets of the other streams.
    for (unsigned i = 0; i < input->nb_streams; ++i)
        if (static_cast<int>(i) != index) input->streams[i]->discard = AVDISCARD_ALL;
    stream_ = input->streams[index];

    codec_.reset(avcodec_alloc_context3(codec));
    codec_->max_pixels = mostPixels;
    codec_->pkt_timebase = stream_->time_base;
    if (avcodec_parameters_to_context(codec_.get(), stream_->codecpar) < 0
        || avcodec_open2(codec_.get(), codec, nullptr) < 0)
        throw BadData("its content can't be played");
}

int Decoder::read(void* self, uint8_t* to, int size)
{
    auto& decoder = *static_cast<Decoder*>(self);
    const size_t count = decoder.file_->read(decoder.position_, {to, static_cast<size_t>(size)}, decoder.givenUp_);
    decoder.position_ += static_cast<int64_t>(count);
    // Giving up looks like the file's end to FFmpeg, which ends the decoding in the ordinary way.
    return count > 0 ? static_cast<int>(count) : AVERROR_EOF;
}

int64_t Decoder::seek(void* self, int64_t offset, int whence)
{
    auto& decoder = *static_cast<Decoder*>(self);
    const int64_t size = decoder.file_->size();
    if (whence == AVSEEK_SIZE) return size;
    if (whence == SEEK_CUR) offset += decoder.position_;
    // With 1000 bytes, an offset of −128 leads to 872. While the size is unknown, −1 makes the
    // seek fail below.
    if (whence == SEEK_END) offset = size < 0 ? -1 : size + offset;
    if (offset < 0) return AVERROR(EINVAL);
    return decoder.position_ = offset;
}

// The frame belongs to the decoder and is overwritten by the next call. Errors other than the end
// just lead to another packet.
const AVFrame* Decoder::next()
{
    while (!givenUp_()) {
        const int result = avcodec_receive_frame(codec_.get(), frame_.get());
        if (result == 0) return frame_.get();
        if (result == AVERROR_EOF) return nullptr;
        feed();
    }
    return nullptr;
}

void Decoder::feed()
{
    do {
        av_packet_unref(packet_.get());
        if (av_read_frame(input_.get(), packet_.get()) < 0) {
            // An empty packet tells the codec to hand out the frames it still holds; after them it
            // reports the end.
            avcodec_send_packet(codec_.get(), nullptr);
            return;
        }
    } while (packet_->stream_index != stream_->index);
    avcodec_send_packet(codec_.get(), packet_.get());
}

// --- Sound to the mixer's form ---

std::span<const float> Resampler::convert(const AVFrame& frame)
{
    if (frame.sample_rate != rate_ || frame.format != format_ || frame.ch_layout.nb_channels != channels_) open(frame);
    // An upper bound that includes samples still held in the context; the actual count comes from
    // the conversion.
    const int most = swr_get_out_samples(context_, frame.nb_samples);
    out_.resize(static_cast<size_t>(std::max(most, 0)) * 2);
    auto* out = reinterpret_cast<uint8_t*>(out_.data());
    const int count =
        swr_convert(context_, &out, most, const_cast<const uint8_t**>(frame.extended_data), frame.nb_samples);
    return {out_.data(), static_cast<size_t>(std::max(count, 0)) * 2};
}

void Resampler::open(const AVFrame& frame)
{
    if (frame.sample_rate < 4000 || frame.sample_rate > 384'000) throw BadData("impossible sample rate");
    rate_ = frame.sample_rate;
    format_ = frame.format;
    channels_ = frame.ch_layout.nb_channels;

    AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
    AVChannelLayout layout{};
    // Only the number of channels counts here; the frame's own layout isn't looked at.
    av_channel_layout_default(&layout, channels_);
    swr_free(&context_);
    if (swr_alloc_set_opts2(&context_, &stereo, AV_SAMPLE_FMT_FLT, sampleRate, &layout,
                            static_cast<AVSampleFormat>(format_), rate_, 0, nullptr)
            < 0
        || swr_init(context_) < 0)
        throw BadData("its sound can't be played");
}

} // namespace rt
