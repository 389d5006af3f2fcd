#pragma once

#include "game/core/common/Held.h"
#include "game/core/common/contracts.h"
#include "game/world/figure/ICharacter.h"

// Makes the figures: api().characterManager. The caller shows a figure, adds it somewhere and disposes of it.
class CharacterManager : public Object {
public:
    using Info = const Held<ICharacterInfo>&;

    // --- Figures of a player's record. With any other record they stay empty ---
    Ref<ICharacter> createSceneCharacter(Info info) const;
    Ref<ICharacter> createBattleSceneCharacter(Info info) const;
    Ref<ICharacter> createMountsChatacter(Info info) const;
    Ref<ICharacter> createSceneSitCharacter(Info info) const;
    Ref<ICharacter> createShowCharacter(Info info) const;
    // Always returns nullptr, for the other figures of a player also show a transformed player.
    Ref<ICharacter> createTransformCharacter(Info) const { return nullptr; }

    // --- Figures chosen by the record's sex ---
    Ref<ICharacter> createSpaCharacter(Info info) const;
    Ref<ICharacter> createSwimCharacter(Info info) const;
    Ref<ICharacter> createMarryCharacter(Info info) const;
    Ref<ICharacter> createParadeCharacter(Info info) const;

    // --- Figures of a MonsterBattleTemplateInfo ---
    Ref<ICharacter> createSceneMonsterCharacter(Info info) const;
    Ref<ICharacter> createWorldBossCharacter(Info info) const;
    // --- Figures of a MonsterBattleInfo ---
    Ref<ICharacter> createBattleMonster(Info info) const;

    // --- Figures of a PartnerTemplateInfo ---
    Ref<ICharacter> createPartnerCharacter(Info info) const;
    Ref<ICharacter> createBattlePartner(Info info) const;
    Ref<ICharacter> createShowParnterCharacter(Info info) const;

    // --- Figures of the model in the record's first style slot ---
    Ref<ICharacter> createSceneNpcCharacter(Info info) const;
    Ref<ICharacter> createShowMountsCharacter(Info info) const;
    Ref<ICharacter> createCollectCharacter(Info info) const;
    Ref<ICharacter> createCarCharacter(Info info) const;
    Ref<ICharacter> createBfCarCharacter(Info info) const { return createCarCharacter(info); }
    Ref<ICharacter> createParadeCarCharacter(Info info) const;
    Ref<ICharacter> createSceneEffectCharacter(Info info) const;
};
