#include "runtime/base/clock.h"
#include "runtime/event/types.h"
#include "runtime/host/loop.h"
#include "runtime/media/Sound.h"
#include "runtime/media/Track.h"
#include "runtime/storage/AppFiles.h"
#include "runtime/storage/files.h"
#include "support/wait.h"

#include <SDL.h>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <functional>
#include <gtest/gtest.h>
#include <memory>
#include <numbers>
#include <span>
#include <unistd.h>

using namespace rt;

namespace {

constexpr SDL_AudioDeviceID firstDevice = 2;
const auto heardFile = std::filesystem::temp_directory_path() / ("heard-" + std::to_string(getpid()));

// Makes the sound device write what it plays into a file, three times as fast as it would be heard.
struct Recorder : testing::Environment {
    void SetUp() override
    {
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", heardFile.c_str(), 1);
        setenv("SDL_DISKAUDIODELAY", "8", 1);
        setenv("SDL_AUDIO_DISK_TIMESCALE", "0.34", 1); // the same over SDL 3
    }
    void TearDown() override
    {
        SDL_AudioQuit();
        std::filesystem::remove(heardFile);
    }
};
const auto* const recorder = testing::AddGlobalTestEnvironment(new Recorder);

bool playToEnd(const Ref<SoundChannel>& channel)
{
    // On a busy machine the sound may end after the wait has been given up.
    const auto ended = std::make_shared<bool>(false);
    channel->once(ev::complete, [ended] { *ended = true; });
    return waitFor([&] { return *ended; });
}

// Waits while the clock runs fast, as the program looks at the device only every few seconds.
bool laterHolds(clock::Fake& time, const std::function<bool()>& condition)
{
    return waitFor([&] {
        time.advance(1000);
        return condition();
    });
}

size_t heardSize()
{
    std::error_code none;
    const auto size = std::filesystem::file_size(heardFile, none);
    return none ? 0 : size / 8 * 8;
}

// Plays the sound and returns the left channel of what was heard, without the silence before and after.
std::vector<float> record(const Ref<Sound>& sound, double start = 0, int extraRepeats = 0, double volume = 1)
{
    const size_t from = heardSize();
    EXPECT_TRUE(playToEnd(sound->play(start, extraRepeats, volume)));
    // The device still holds the last part of the sound, so the file has to grow further.
    const size_t end = heardSize() + 24'576;
    EXPECT_TRUE(waitFor([&] { return heardSize() > end; }));

    std::ifstream file(heardFile, std::ios::binary);
    file.seekg(static_cast<std::streamoff>(from));
    std::vector<float> left;
    for (float pair[2]; file.read(reinterpret_cast<char*>(pair), sizeof pair);) left.push_back(pair[0]);
    const auto sounds = [](float sample) { return std::abs(sample) > 1e-3F; };
    left.erase(std::find_if(left.rbegin(), left.rend(), sounds).base(), left.end());
    left.erase(left.begin(), std::find_if(left.begin(), left.end(), sounds));
    return left;
}

float loudest(std::span<const float> samples)
{
    float peak = 0;
    for (const float sample : samples) peak = std::max(peak, std::abs(sample));
    return peak;
}

Ref<Sound> tone()
{
    static const Bytes file = readFile("tests/data/tone.mp3");
    return create<Sound>(file);
}

} // namespace

// Half a second holds 220 whole periods of the tone. So without gaps the repetitions sound like one long tone.
TEST(Sound, RepeatsWithoutGaps)
{
    const auto oneTone = [](const std::vector<float>& samples) {
        const float peak = loudest(samples);
        const float steepest = peak * 2 * std::numbers::pi_v<float> * 440 / sampleRate;
        for (size_t i = 1; i < samples.size(); ++i)
            if (std::abs(samples[i] - samples[i - 1]) > steepest * 1.3F) return false;
        for (size_t i = 200; i + 400 < samples.size(); i += 200)
            if (loudest(std::span(samples).subspan(i, 200)) < peak * 0.8F) return false;
        return peak > 0.2F && std::abs(static_cast<double>(samples.size()) - 3 * 22050) < 50;
    };
    // On a busy machine the decoder may now and then fall behind the fast device. A real gap would be there every time.
    bool seamless = false;
    for (int i = 0; i < 10 && !seamless; ++i) seamless = oneTone(record(tone(), 0, 2));
    EXPECT_TRUE(seamless);
}

TEST(Sound, StartsInTheMiddle)
{
    EXPECT_NEAR(record(tone(), 300).size(), 0.2 * 44100, 50);
    EXPECT_TRUE(playToEnd(tone()->play(5000, INT32_MAX)));
}

TEST(Sound, IsScaledByChannelAndMaster)
{
    const float full = loudest(record(tone()));
    audio::setMaster(0.5);
    EXPECT_NEAR(loudest(record(tone(), 0, 0, 0.5)), full / 4, 0.01);
    audio::setMaster(1);
}

TEST(Sound, VolumeReadsBackAndStopIsSilent)
{
    const auto channel = tone()->play(0, INT32_MAX, 0.3);
    bool ended = false;
    channel->on(ev::complete, [&] { ended = true; });
    EXPECT_EQ(channel->volume(), 0.3);
    ASSERT_TRUE(waitFor([&] { return channel->position() > 0; }));
    channel->stop();
    channel->stop();
    channel->setVolume(0.1 + 0.2);
    EXPECT_EQ(channel->volume(), 0.1 + 0.2);
    const auto until = clock::millis() + 50;
    while (clock::millis() < until) loop::turn(5);
    EXPECT_FALSE(ended);
}

TEST(Sound, HasThirtyTwoChannels)
{
    const auto sound = tone();
    std::vector<Ref<SoundChannel>> channels;
    while (const auto channel = sound->play(0, 1'000'000)) channels.push_back(channel);
    EXPECT_EQ(channels.size(), 32);
    channels.back()->stop();
    channels.back() = sound->play();
    ASSERT_TRUE(channels.back());
    for (const auto& channel : channels) channel->stop();
}

TEST(Sound, PlaysOnWithoutItsHolder)
{
    bool ended = false;
    tone()->play()->on(ev::complete, [&] { ended = true; });
    EXPECT_TRUE(waitFor([&] { return ended; }));
}

TEST(Sound, IsHeardWhileItArrives)
{
    std::string tenSeconds;
    for (int i = 0; i < 20; ++i) tenSeconds += readFile("tests/data/tone.mp3").view();
    const Bytes whole(tenSeconds);
    const auto file = std::make_shared<MediaFile>();
    file->set(whole.slice(0, whole.size() / 4));
    const auto track = std::make_shared<Track>(file, "mp3", 1);
    track->play();
    ASSERT_TRUE(waitFor([&] { return track->position() > 500; }));
    EXPECT_TRUE(track->active());
    file->set(whole);
    file->finish();
    ASSERT_TRUE(waitFor([&] { return track->position() > 5000; }));
    track->stop();
}

TEST(Sound, ComesBackWithItsDevice)
{
    clock::Fake time(clock::millis());
    const auto channel = tone()->play(0, INT32_MAX);
    ASSERT_TRUE(waitFor([&] { return channel->position() > 0; }));
    SDL_CloseAudioDevice(firstDevice);
    const double end = channel->position();
    EXPECT_TRUE(laterHolds(time, [&] { return channel->position() > end; }));

    // When no sound plays while the device is gone, the next one brings it back.
    SDL_CloseAudioDevice(firstDevice);
    channel->stop();
    time.advance(5000);
    loop::turn();
    const auto next = tone()->play(0, INT32_MAX);
    EXPECT_TRUE(laterHolds(time, [&] { return next->position() > 0; }));
    next->stop();
}

TEST(Sound, IsHeardOnceThereIsADevice)
{
    clock::Fake time(clock::millis());
    const auto channel = tone()->play(0, INT32_MAX);
    ASSERT_TRUE(laterHolds(time, [&] { return channel->position() > 0; }));
    SDL_CloseAudioDevice(firstDevice);
    // A folder in its place keeps the device from opening its file.
    std::filesystem::remove(heardFile);
    std::filesystem::create_directory(heardFile);
    const double end = channel->position();
    EXPECT_TRUE(laterHolds(time, [&] { return channel->position() > end; })) << "unheard, it takes the same time";

    std::filesystem::remove(heardFile);
    EXPECT_TRUE(laterHolds(time, [] { return heardSize() > 0; }));
    channel->stop();
}

TEST(Sound, PlaysFromAnAddressAtOnce)
{
    AppFiles::setFolder("tests/data");
    const auto sound = create<Sound>("files:/tone.mp3");
    std::string log;
    sound->on(ev::complete, [&] {
        log += "loaded ";
        sound->close();
    });
    sound->play()->on(ev::complete, [&] { log += "played "; });
    EXPECT_TRUE(waitFor([&] { return log == "loaded played "; })) << log;
    EXPECT_TRUE(playToEnd(sound->play()));

    const auto missing = create<Sound>("files:/missing.mp3");
    missing->on(ev::ioError, [&] { log += "error"; });
    EXPECT_TRUE(playToEnd(missing->play()));
    EXPECT_EQ(log, "loaded played error");

    const auto closed = create<Sound>("files:/tone.mp3");
    closed->on(ev::ioError, [&] { log += "never"; });
    closed->close();
    EXPECT_TRUE(playToEnd(closed->play()));
    EXPECT_EQ(log, "loaded played error");
    EXPECT_THROW(create<Sound>("ftp://localhost/tone.mp3"), Error);
}

TEST(Sound, BadFilesEndWithOneError)
{
    const Bytes whole = readFile("tests/data/tone.mp3");
    for (const auto& bytes : {Bytes(), Bytes("#EXTM3U\nfile:///etc/passwd"), Bytes(std::string(100'000, 'x'))}) {
        const auto sound = create<Sound>(bytes);
        int errors = 0;
        sound->on(ev::ioError, [&] { ++errors; });
        EXPECT_TRUE(playToEnd(sound->play(0, 5)));
        EXPECT_TRUE(playToEnd(sound->play()));
        EXPECT_EQ(errors, 1);
    }
    // A cut file is heard up to its end.
    EXPECT_GT(record(create<Sound>(whole.slice(0, whole.size() / 2))).size(), 5000);
}

TEST(Sound, PlaysOnceWhenTheRepeatsAreNegative)
{
    EXPECT_NEAR(static_cast<double>(record(tone(), 0, -1).size()), 22050, 50);
}
