#pragma once

#include "game/widgets/ui/MSprite.h"

class FigurePlayerInfo;
class GodcastEffect;
class ICharacter;
class StrengthEffect;

// The large figure of a player, in the aura of his suit. For another player only the parts that differ are built anew.
class CharacterView : public ui::MSprite {
public:
    CharacterView();
    ~CharacterView() override;

    const Ref<FigurePlayerInfo>& info() const { return info_; }
    // Passing none empties the view. The figure follows later changes of its player's look by itself.
    void setInfo(const Ref<FigurePlayerInfo>& info);
    void dispose() override;

protected:
    virtual void updateInfo(const Ref<FigurePlayerInfo>& info);
    virtual void relocate();

    // These compare `info` with the shown player. Two missing players count as the same.
    virtual bool isSameStyle(const FigurePlayerInfo* info) const;
    virtual bool isSameStrengthenLv(const FigurePlayerInfo* info) const;
    virtual bool isSameGodcastLv(const FigurePlayerInfo* info) const;

    // The create functions build a part for the shown player and dispose of the old one.
    virtual void createCharacter();
    virtual void destoryCharacter();
    virtual void createStrengthenEffect();
    virtual void createGodcastEffect();

    Ref<FigurePlayerInfo> info_;
    Ref<ICharacter> character_;
    Ref<StrengthEffect> allStrengEffect_;
    Ref<GodcastEffect> allGodcastEffectAdd_;
};
