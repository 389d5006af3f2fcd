#include "game/features/deploy/PromptTipUtil.h"

#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/later.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/modules.h"

void PromptTipUtil::openOne(int id, const Value& data)
{
    bus::scene().emit(SceneModuleEvent::PROMPT_TIP, record({{"id", id}, {"data", data}}));
}

void PromptTipUtil::cancelOne(int id, const Value& data)
{
    bus::scene().emit(SceneModuleEvent::PROMPT_CANCEL, record({{"id", id}, {"data", data}}));
}

void PromptTipUtil::waitSceneModule(int id, void (*callBack)(int, const Value&), const Value& data)
{
    whenModuleReady(ModuleType::SCENE, [=] { callBack(id, data); });
}

void PromptTipUtil::judgeMix(int64_t, int)
{
    later("PromptTipUtil::judgeMix");
}

void PromptTipUtil::judgeLv(int)
{
    later("PromptTipUtil::judgeLv");
}

void PromptTipUtil::loginPhysical()
{
    later("PromptTipUtil::loginPhysical");
}

void PromptTipUtil::judgeActivity(int)
{
    later("PromptTipUtil::judgeActivity");
}

void PromptTipUtil::closeActivity(int)
{
    later("PromptTipUtil::closeActivity");
}

void PromptTipUtil::judgeSBSkillBookAll()
{
    later("PromptTipUtil::judgeSBSkillBookAll");
}
