/*
 * Finds the camp of a player or NPC and answers from it whether two share a camp, what the camp is
 * called and how many points it has. The lookups go through campOfPlayer() and campOfNpc(), which
 * give no value both without a scene and for somebody whom the scene doesn't know.
 */
#include "game/features/battlefield/BattleFieldInfo.h"

#include "game/core/service/LanguageManager.h"
#include "runtime/base/lists.h"

#include <optional>

namespace {

// No value for a player or NPC that the scene doesn't know.
using Camp = std::optional<int>;

Camp campOfPlayer(const Ref<BfSceneInfo>& scene, const std::string& platform, int64_t userId)
{
    const auto* player = scene ? scene->getPlayer(platform, userId) : nullptr;
    return player ? Camp(player->camp) : Camp();
}

Camp campOfNpc(const Ref<BfSceneInfo>& scene, int npcId)
{
    return scene && scene->npcList.contains(npcId) ? Camp(scene->npcList.at(npcId).camp) : Camp();
}

} // namespace

BfPlayerInfo* BfSceneInfo::getPlayer(const std::string& platform, int64_t userId)
{
    // The key joins the id with the platform, so equal ids on two platforms are two players. The
    // pointer leads into the map and stays good until that player is removed or the list is
    // cleared.
    const auto found = players_.find({userId, platform});
    return found == players_.end() ? nullptr : &found->second;
}

std::vector<BfRankItemInfo>& BfRankInfo::sort()
{
    sortBy(items, desc(&BfRankItemInfo::killNum), desc(&BfRankItemInfo::honor), desc(&BfRankItemInfo::reputation));
    return items;
}

bool BattleFieldInfo::isSameCamp(const std::string& platform1, int64_t userId1, const std::string& platform2,
                                 int64_t userId2) const
{
    // Two empty values compare equal, but an empty one differs from every camp, even NONE_CAMP.
    return campOfPlayer(sceneInfo, platform1, userId1) == campOfPlayer(sceneInfo, platform2, userId2);
}

bool BattleFieldInfo::isNpcSameCamp(int npcId, const std::string& platform, int64_t userId) const
{
    return campOfNpc(sceneInfo, npcId) == campOfPlayer(sceneInfo, platform, userId);
}

std::string BattleFieldInfo::getCampName(const std::string& platform, int64_t userId) const
{
    // Here, unlike in the comparisons above, an unknown player is treated just like one in
    // NONE_CAMP.
    switch (campOfPlayer(sceneInfo, platform, userId).value_or(BfCampInfo::NONE_CAMP)) {
    case BfCampInfo::LEFT_CAMP:
        return LanguageManager::getWord("qorv.core.data.battleField.data.BattleFieldInfo.lan0");
    case BfCampInfo::RIGHT_CAMP:
        return LanguageManager::getWord("qorv.core.data.battleField.data.BattleFieldInfo.lan1");
    default:
        return {};
    }
}

int BattleFieldInfo::getCampPoints(const std::string& platform, int64_t userId) const
{
    switch (campOfPlayer(sceneInfo, platform, userId).value_or(BfCampInfo::NONE_CAMP)) {
    case BfCampInfo::LEFT_CAMP:
        // sceneInfo can't be null in this case or the next, since without a scene the camp falls
        // back to NONE_CAMP.
        return sceneInfo->leftCampInfo.points;
    case BfCampInfo::RIGHT_CAMP:
        return sceneInfo->rightCampInfo.points;
    default:
        return 0;
    }
}
