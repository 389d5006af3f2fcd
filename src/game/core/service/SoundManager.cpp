/*
 * Plays effects and one music track on separate paths, each with its own volume and mute flag,
 * which init() takes from the settings. Effects are cached by name in sounds_, while playing_
 * holds the channels that can still be stopped or changed in volume. A music request goes from
 * playBackgroup(), through a fade if there is a channel already, to switchMusic(), which starts
 * the new track; musicLoaded() then fades it in from silence.
 */
#include "game/core/service/SoundManager.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/clock/timers.h"
#include "game/core/common/PerGame.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/loader/untilLoaded.h"
#include "game/core/service/PathManager.h"
#include "game/core/service/settings.h"
#include "game/world/battle/SoundTables.h"
#include "runtime/base/lists.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

#include <limits>

namespace {

// Returns nullptr when the address isn't valid.
Ref<Sound> stream(const std::string& address)
{
    try {
        return create<Sound>(address);
    } catch (const Error& error) {
        trace(error);
        return nullptr;
    }
}

} // namespace

SoundManager& SoundManager::instance()
{
    static PerGame<SoundManager> current;
    return current();
}

void SoundManager::init()
{
    const auto setting = [](int id) { return game().setting->getById(id)->param(); };
    // A setting of 7 gives a volume of 0.7.
    soundVolume_ = setting(SettingType::SOUND_TYPE) / 10.0;
    musicVolume_ = setting(SettingType::MUSIC_TYPE) / 10.0;
    soundMute_ = musicMute_ = setting(SettingType::NO_SOUND) != 0;
    loadForGame(api().pathManager->getCommonSoundPath(), [](ILoader* loader) { loader->dispose(); });
}

SoundManager::~SoundManager()
{
    stopSounds();
    stopMusic();
}

// --- Effects ---

void SoundManager::playSound(std::string_view name, int loops, bool stopOther)
{
    if (soundMute_) return;
    if (stopOther) stopSounds();

    auto found = sounds_.find(name);
    if (found == sounds_.end()) {
        const auto made = api().loaderAPI->getObjectByClassPath(api().pathManager->getSoundClassPath(name));
        const Ref<Sound> sound(cast<Sound>(made));
        // Nothing is cached when the class isn't found, so a later call looks it up again.
        if (!sound) return;
        found = sounds_.emplace(name, sound).first;
    }
    start(name, *found->second, loops == -1 ? std::numeric_limits<int>::max() : loops);
}

void SoundManager::playMp3(std::string_view file, int repeat, bool stopOther)
{
    if (soundMute_) return;
    if (stopOther) stopSounds();

    auto found = sounds_.find(file);
    if (found == sounds_.end()) {
        const auto sound = stream(api().pathManager->getMp3Path(file));
        if (!sound) return;
        sound->on(ev::ioError, this, &SoundManager::soundFailed);
        found = sounds_.emplace(file, sound).first;
    }
    start(file, *found->second, repeat);
}

void SoundManager::start(std::string_view name, Sound& sound, int repeats)
{
    const auto channel = sound.play(0, repeats, soundVolume_);
    if (!channel) return;
    channel->on(ev::complete, this, &SoundManager::soundEnded);
    playing_.insert_or_assign(std::string(name), channel);
}

// Forgets the sound, so that it is downloaded anew when it is played again. Without the pause, a sound that the site
// lacks would be requested at every hit.
void SoundManager::soundFailed(Event& event)
{
    constexpr int64_t pause = 60'000;

    // Until the pause is over, playMp3() finds the failed sound in sounds_ and creates no new one.
    afterInGame(pause, [this, failed = Ref(event.target())] {
        std::erase_if(sounds_, [&](const auto& sound) { return sound.second == failed; });
    });
}

void SoundManager::soundEnded(Event& event)
{
    // Compares channels, not names: when an older channel of a name ends, the entry of the newer
    // one has to stay.
    std::erase_if(playing_, [&](const auto& channel) { return channel.second == event.target(); });
}

void SoundManager::stopSound(std::string_view name)
{
    const auto found = playing_.find(name);
    if (found == playing_.end()) return;
    found->second->stop();
    playing_.erase(found);
}

void SoundManager::stopSounds()
{
    for (const auto& [name, channel] : playing_) channel->stop();
    playing_.clear();
}

void SoundManager::setSoundVolumn(double volume)
{
    soundVolume_ = volume;
    for (const auto& [name, channel] : playing_) channel->setVolume(volume);
}

void SoundManager::setSoundMute(bool mute)
{
    soundMute_ = mute;
    // Effects stopped here don't come back when the mute ends; only later calls are heard.
    if (mute) stopSounds();
}

// --- Battles ---

void SoundManager::playMainCharacterSound(int sex, int career, int actionType)
{
    if (const auto* sound = SoundCharacterTemplateList::getmainCharacterSoundInfo(sex, career, actionType))
        playBattleSound(sound->fileName);
}

void SoundManager::playMonsterSound(int monsterModelId, int actionType)
{
    if (const auto* sound = SoundCharacterTemplateList::getMonsterSoundInfo(monsterModelId, actionType))
        playBattleSound(sound->fileName);
}

void SoundManager::playSkillSound(int skillId, int skillPhase)
{
    if (const auto* sound = SoundSkillTemplateList::getSoundInfo(skillId, skillPhase)) playBattleSound(sound->fileName);
}

void SoundManager::playBattleSound(const std::string& file)
{
    if (!file.empty()) playMp3(file);
}

// --- Music ---

void SoundManager::playBackgroup(int id)
{
    if (id == 0) return;
    music_ = id;
    // Counts even while music is off, so that a switch still waiting in askUntilLoaded() sees that
    // its choice is outdated.
    ++choice_;
    if (musicMute_) return;
    if (!musicChannel_) return switchMusic();
    switching_ = true;
    fadeMusic(musicVolume_, 0.04);
}

void SoundManager::fadeMusic(double volume, double step)
{
    if (!musicChannel_) return;
    // Each fade ends in musicFaded(), so a volume change that replaces the fade before a switch
    // doesn't lose the switch.
    const SoundFadeUtil::Done done(this, &SoundManager::musicFaded);
    // From 0.2 to 0.7 by 0.04 takes 13 ticks. Equal volumes count as fading out, which ends on the
    // next tick.
    if (musicChannel_->volume() < volume)
        fader_->fadeInSound(musicChannel_, done, step, volume);
    else
        fader_->fadeOutSound(musicChannel_, done, step, volume);
}

void SoundManager::musicFaded()
{
    if (switching_) switchMusic();
}

void SoundManager::switchMusic()
{
    switching_ = false;
    askUntilLoaded([this, choice = choice_](const Fn& failed) {
        if (musicMute_ || choice != choice_) return; // music was switched off, or another track was chosen
        stopMusic();
        // Cleared before the address is tried: if stream() fails, the next playBackgroup() finds
        // no channel and switches at once.
        musicChannel_ = nullptr;
        musicSound_ = stream(api().pathManager->getMusicPath(music_));
        if (!musicSound_) return;
        musicSound_->on(ev::complete, this, &SoundManager::musicLoaded);
        musicSound_->on(ev::ioError, [self = Weak<SoundManager>(this), failed](TextEvent& event) {
            trace(event.text);
            if (self) failed(); // the download may outlast the game
        });
        musicChannel_ = musicSound_->play(0, 1'000'000, musicVolume_);
    });
}

void SoundManager::musicLoaded(Event& event)
{
    // A download may complete after the track was changed, so a sound other than the present one
    // is ignored.
    if (musicSound_ != event.target() || !musicChannel_) return;
    // The fade starts from the channel's own volume, so this must be 0 first; with a musicVolume_
    // of 0.7 the track then rises in 18 ticks.
    musicChannel_->setVolume(0);
    fadeMusic(musicVolume_, 0.04);
}

void SoundManager::stopMusic()
{
    // The channel is kept, so when music comes on again playBackgroup() goes through a fade before
    // it switches.
    if (musicChannel_) musicChannel_->stop();
}

void SoundManager::setMusicVolumn(double volume)
{
    // Without a channel only the stored volume changes, which the next track uses.
    fadeMusic(volume, 0.02);
    musicVolume_ = volume;
}

void SoundManager::setMusicMute(bool mute)
{
    if (!changed(musicMute_, mute)) return;
    if (mute)
        stopMusic();
    else
        playBackgroup(music_);
}
