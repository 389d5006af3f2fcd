#pragma once

#include "map/Actor.h"

#include "game/core/app/GlobalAPI.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/widgets/ui/label/staticText.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "game/world/figure/CharacterManager.h"
#include "game/world/scene/NpcTemplateList.h"
#include "game/world/scene/objects/roleInfos.h"

// A player. Clicks on it go to the ground behind.
class Player : public Actor {
public:
    using Actor::Actor;

    int getObjType() const override
    {
        return getObjId() == selfPlayer().userId ? MapElementType::SELF_PLAYER : MapElementType::PLAYER;
    }
};

// An NPC, with a sign over the name when there is a quest to give or to take.
class Npc : public Actor {
public:
    explicit Npc(const Ref<NpcRoleInfo>& npc)
        : Actor(npc, {api().characterManager->createSceneNpcCharacter(npc->npcTemplate), 0xFFE3A0})
    {
    }

protected:
    void initEvent() override
    {
        Actor::initEvent();
        add(mark_);
        info()->on(NpcRoleInfo::UPDTAE_STATE, this, &Npc::layout);
    }
    void layout() override
    {
        const int state = cast<NpcRoleInfo>(info())->taskState();
        const bool takes = state == NpcRoleInfo::CAN_SUBMIT || state == NpcRoleInfo::UNDER_WAY;
        mark_->setText(state == NpcRoleInfo::NO_TASK ? "" : takes ? "?" : "!");
        mark_->setAlpha(state == NpcRoleInfo::UNDER_WAY ? 0.5 : 1);
        ui::fitToText(*mark_);
        mark_->move(-mark_->width() / 2, nick_->y() - mark_->height());
    }

private:
    const Ref<TextField> mark_ = ui::staticText({.size = 30, .color = 0xFFD24A, .bold = true});
};

// A door: light on the ground, under the name of the map to which it leads.
class Door : public Actor {
public:
    Door(Ref<BaseRoleInfo> info, MovieRef light)
        : Actor(std::move(info), {.nameColor = 0x9FF0DC}), light_(create<BaseLoadEffect>(std::move(light)))
    {
    }

    int layerType() const override { return SceneObjLayerType::BOTTOM; }
    void dispose() override
    {
        light_->dispose();
        Actor::dispose();
    }

protected:
    void build() override
    {
        Actor::build();
        hideShadow();
        addAt(light_, 0);
        light_->play();
    }

private:
    const Ref<BaseLoadEffect> light_;
};
