#pragma once

#include "game/core/common/game.h"
#include "game/core/service/SoundFadeUtil.h"

#include <map>

// Plays the sounds of the game and one track of background music, as the player's settings say.
class SoundManager : public Object {
public:
    // Sounds of the common package.
    static constexpr std::string_view COMMON_BTN = "clickBtn";
    static constexpr std::string_view TAB_BTN = "1002";
    static constexpr std::string_view UPGRADE = "levelUp";
    static constexpr std::string_view acceptTask = "acceptTask";
    static constexpr std::string_view openPanel = "openPanel";
    static constexpr std::string_view closePanel = "closePanel";
    static constexpr std::string_view finishTask = "finishTask";
    static constexpr std::string_view strengFail = "strengFail";
    static constexpr std::string_view strengSuccess = "strengSuccess";
    static constexpr std::string_view battleFail = "battleFail";
    static constexpr std::string_view battleSuccess = "battleSuccess";
    static constexpr std::string_view attackSounds[] = {"boyAttack", "girlAttack"};
    static constexpr std::string_view beHitSounds[] = {"boyBeHit", "girlBeHit"};
    static constexpr std::string_view deadSounds[] = {"boyDead", "girlFail"};

    static SoundManager& instance();
    ~SoundManager() override;
    void init() override;

    // Plays a sound of the common package. Does nothing as long as the package isn't loaded. A `loops` of −1 repeats
    // the sound without end.
    void playSound(std::string_view name, int loops = 0, bool stopOther = true);
    // Plays a sound file, which is named with its ending.
    void playMp3(std::string_view file, int repeat = 0, bool stopOther = false);
    void stopSound(std::string_view name);

    void playMainCharacterSound(int sex, int career, int actionType);
    void playMonsterSound(int monsterModelId, int actionType);
    void playSkillSound(int skillId, int skillPhase);

    // Fades over to another track; 0 changes nothing. While music is off the number is kept, and the track starts when
    // music is on again.
    void playBackgroup(int id);

    // Volumes go from 0 to 1.
    void setMusicVolumn(double volume);
    void setSoundVolumn(double volume);
    void setMusicMute(bool mute);
    void setSoundMute(bool mute);

private:
    void start(std::string_view name, Sound& sound, int repeats);
    void stopSounds();
    void soundFailed(Event& event);
    void soundEnded(Event& event);
    void playBattleSound(const std::string& file);

    void fadeMusic(double volume, double step);
    void musicFaded();
    void switchMusic();
    void stopMusic();
    void musicLoaded(Event& event);

    std::map<std::string, Ref<Sound>, std::less<>> sounds_;
    // The newest channel of each name.
    std::map<std::string, Ref<SoundChannel>, std::less<>> playing_;
    double soundVolume_ = 0;
    bool soundMute_ = false;

    int music_ = 0;
    unsigned choice_ = 0; // counts the requests for a track
    Ref<Sound> musicSound_;
    Ref<SoundChannel> musicChannel_;
    double musicVolume_ = 0;
    bool musicMute_ = false;
    bool switching_ = false; // the track changes when the running fade ends
    Ref<SoundFadeUtil> fader_ = create<SoundFadeUtil>();
};
