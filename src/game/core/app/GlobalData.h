#pragma once

#include "game/core/app/ModelSlot.h"
#include "game/core/common/game.h"
#include "game/core/common/texts.h"
#include "runtime/base/text.h"

#include <map>
#include <set>

namespace rt {
class Domain;
}

class AccChargeInfo;
class AccConsumeInfo;
class AssistInfo;
class BagInfo;
class BaseRoleInfo;
class BattleFieldInfo;
class BattleReportModel;
class BoxMessageInfo;
class BuyBackInfo;
class ChatInfoII;
class CheapInfo;
class ClubApplyInfo;
class ClubBattleInfo;
class ClubChatRecordList;
class ClubHuntInfo;
class ClubListInfo;
class ClubMainInfo;
class ClubPearlInfo;
class ClubTalentSkillList;
class ClubTaskInfo;
class ConsumeGiftInfo;
class CultivationFightInfo;
class CultivationItemInfo;
class DebugInfo;
class DeployItemInfo;
class EverydayAccInfo;
class EverydayChargeInfo;
class EverydayGiftInfo;
class FashionInfo;
class FriendIconList;
class FriendsRecommendInfo;
class FumozhenInfo;
class GemRefineInfo;
class GodInfo;
class GodsBfState;
class GuildBattleModel;
class ISceneObj;
class ImPlayerList;
class ImmortalsBagInfo;
class InvestModel;
class LoginRewardInfo;
class MailIcon;
class MailInfo;
class MarryInfo;
class MobileGiftModel;
class MultiAthTeam;
class MultiDupTeam;
class MultiDups;
class MysteryPlaceModel;
class MysticShopInfo;
class OperateInfo;
class PaopaoSoure;
class PartnerList;
class PersonalInfo;
class PlayerEquipSoulsList;
class PlayerTalentSkillList;
class RankInfo;
class RankPlayerInfoList;
class RecentTargetModel;
class RideInfo;
class SaintBeastInfo;
class SelfClubRequestInfo;
class SelfHonourInfo;
class SelfPlayerInfo;
class SettingList;
class SingleAdventureDupItemList;
class SingleDupItemList;
class SkillItemList;
class SkillShortCutList;
class SkyPalaceModel;
class SoulInfo;
class SpiritrootInfo;
class SystemDateInfo;
class TaskAwardInfo;
class TaskItemList;
class TheEightInfo;
class TitleInfo;
class TowerInfo;
class TowerRewardList;
class VipBrennModel;

// The data that stays when a module replaces the current GlobalData.
class LastingData {
public:
    LastingData();
    ~LastingData();
    LastingData& operator=(LastingData&&) noexcept;

    static constexpr int FPS = 25;
    // Where classes are looked up by name.
    Ref<Domain> domain;
    bool is3DAvailable = false; // the map may draw through the GPU
    std::string driverInfo;
    int battleAutoClickState = 0;

    LazySlot<RecentTargetModel> recentTargetModel;
    LazySlot<GuildBattleModel> guildBattleModel;
    LazySlot<MysteryPlaceModel> mysteryPlaceModel;
    LazySlot<SkyPalaceModel> skyPalaceModel;
    LazySlot<BattleReportModel> battleReportModel;
    LazySlot<SelfHonourInfo> godsBfInfo;
    LazySlot<GodsBfState> godsBfState;
    LazySlot<MobileGiftModel> mobileGiftModel;
    LazySlot<VipBrennModel> vipBrennModel;
};

// The values and the models of the running game. A LazySlot makes its model when it is first read. A ModelSlot is empty
// until a feature, a message or a module fills it.
class GlobalData : public Object, public LastingData {
public:
    GlobalData();
    ~GlobalData() override;

    // --- Login and start ---
    std::string tmpIp;
    int tmpPort = 0;
    std::string bgpIp;
    int bgpPort = 0;
    bool isVisitor = false;
    bool isFirstLogin = false;
    int clientType = 0; // 1 desktop launcher, 2 game box
    std::string platform;
    Ref<Record> platParams = record();
    std::string tmpUserName;
    int64_t tmpId = 0;
    std::string tmpSite;
    std::string tmpSign;
    std::string tmpTime;
    std::string tmpCM = "1"; // state of the real-name registration
    bool useCache = false;
    bool fullScene = false;
    int GCTIME = 120'000; // milliseconds
    std::string ASSET_PRE;
    bool isLocalSwf = true; // the game came out of a package on this machine
    bool canCharge = true;
    int version = 1000;
    int clientVersion = 1;
    // The operator's name for the game.
    std::string GAME_NAME() const;
    // Call this to end the loading screen.
    std::function<void()> enterGameDispose;

    // --- Play-time regulation ---
    int enthralType = 1; // 1 none, 2 and 3 regulated
    bool isEnthral = false;
    bool isEnthralPanel = false; // the panel has been shown
    int onLineTime = 0;          // seconds, at the login

    // --- Scene and battle ---
    bool isInBattleScene = false;
    int currentBattleType = -1;
    int curDupId = -1;
    int plotId = -1;
    // Tells whether the current story is one for beginners, in that version of the client.
    bool isNewHandPlot(int ver) const;
    // The map on which the player is.
    int currentMapId() const;
    void setCurrentMapId(int mapId);
    // False also while the saint beasts cover the map.
    bool mapClickEnable() const;
    void setMapClickEnable(bool enable) { mapClickEnable_ = enable; }
    bool mapDataLoadComplete = false;
    int64_t leaderId = 0;
    int followState = 0;
    bool isInGarden = false;
    int panelStatus = -1;

    // --- Player ---
    int64_t ownerId = -1; // whose equipment is shown: a partner's id, or −1 for the player
    int lastUseTime_hp = 0;
    int lastUseTime_mp = 0;
    double JJCGetRewardTime = -1;
    bool isDoubleSit = false;
    bool autoDoubleSit = true;
    int JingJieLv = 0;
    bool hasFetchYuYueReward = false;
    int firstChargeState = 0;
    int applyNum = 0; // requests to join the guild
    bool getIsAutoBattle(int sysType) const { return autoBattle_.contains(sysType); }
    // Switches automatic battle on with 1 and off with 0. Any other value changes nothing.
    void setAutoBattle(int sysType, int isAuto);

    // These are keyed by the activity's module id.
    std::map<int, Date> ActivityCloseDateDic;
    std::map<int, Date> ActivityStartDateDic;

    // --- Guide tips ---
    // 0: no guide runs. −1: the guide of the activity bar runs. Above 0: the step of a module's guide.
    int guideStep() const { return guideStep_; }
    void setGuideStep(int step);
    const Ref<DeployItemInfo>& guideTipInfo() const { return guideTip_; }
    void setGuideTipInfo(Ref<DeployItemInfo> info);
    // The guide tip before the current one, or a tip that came while a guide was running.
    const Ref<DeployItemInfo>& lastGuideTipInfo() const { return lastGuideTip_; }
    void setLastGuideTipInfo(Ref<DeployItemInfo> info);
    bool enableGuideTip() const { return enableGuideTip_; }
    void setEnableGuideTip(bool enable);

    // --- Core and views ---
    LazySlot<SystemDateInfo> systemDate;
    LazySlot<SettingList> setting;
    LazySlot<DebugInfo> debugInfo;
    ModelSlot<PaopaoSoure> paopaoSource;
    ModelSlot<BaseRoleInfo> selfScenePlayerInfo;
    ModelSlot<ISceneObj> selfScenePlayer;
    ModelSlot<MailIcon> mailIcon;
    ModelSlot<FriendIconList> friendIconList;

    // --- Player and items ---
    LazySlot<SelfPlayerInfo> selfPlayer;
    LazySlot<BagInfo> bagInfo;
    LazySlot<TitleInfo> titleInfo;
    LazySlot<CultivationItemInfo> cultivationInfo;
    LazySlot<CultivationFightInfo> cultivationFight;
    ModelSlot<SpiritrootInfo> spiritrootInfo;

    // --- Quests ---
    LazySlot<TaskItemList> taskInfo;
    LazySlot<TaskAwardInfo> awardTaskInfo;

    // --- Skills, gems and loot ---
    LazySlot<SkillItemList> skillInfo;
    LazySlot<SkillShortCutList> skillShortCut;
    LazySlot<BoxMessageInfo> boxMsgInfo;
    LazySlot<GemRefineInfo> gemRefineInfo;

    // --- Mounts, souls, saint beasts and partners ---
    LazySlot<PartnerList> partnerList;
    ModelSlot<SoulInfo> soulInfo;
    LazySlot<PlayerEquipSoulsList> playerEquipSoulsList;
    LazySlot<RideInfo> rideInfo;
    LazySlot<ImmortalsBagInfo> immortalsBagInfo;
    LazySlot<FashionInfo> fashionInfo;
    LazySlot<SaintBeastInfo> saintBeastInfo;

    // --- Guild ---
    LazySlot<ClubListInfo> clubListInfo;
    ModelSlot<ClubMainInfo> clubInfo;
    LazySlot<ClubTaskInfo> clubTaskInfo;
    ModelSlot<ClubApplyInfo> clubApplyInfo;
    LazySlot<SelfClubRequestInfo> selfClubRequestInfo;
    LazySlot<ClubChatRecordList> clubChatRecords;
    LazySlot<ClubBattleInfo> clubBattleInfo;
    LazySlot<ClubHuntInfo> clubHuntInfo;
    LazySlot<ClubPearlInfo> clubPearlInfo;
    LazySlot<PlayerTalentSkillList> playerClubTalentSkill;
    LazySlot<ClubTalentSkillList> clubTalentSkill;

    // --- Friends, chat, mail, teams, marriage and rankings ---
    LazySlot<ChatInfoII> chatInfo;
    LazySlot<ImPlayerList> imPlayList;
    LazySlot<FriendsRecommendInfo> friendsRecommendInfo;
    LazySlot<MailInfo> mailInfo;
    LazySlot<PersonalInfo> personalInfo;
    LazySlot<MultiDupTeam> multiDupTeamData;
    LazySlot<MultiAthTeam> multiAthTeamData;
    LazySlot<RankInfo> rankInfo;
    LazySlot<RankPlayerInfoList> rankRoleInfo;
    LazySlot<MarryInfo> marryInfo;

    // --- Arenas and instances ---
    LazySlot<TowerRewardList> towerRewardList;
    ModelSlot<BattleFieldInfo> battleFieldInfo;
    LazySlot<SingleDupItemList> singleDupList;
    LazySlot<SingleAdventureDupItemList> singleAdvDupList;
    ModelSlot<FumozhenInfo> fumozhenInfo; // none after a run has ended
    LazySlot<TheEightInfo> theEightInfo;
    LazySlot<MultiDups> multiDups;
    LazySlot<GodInfo> godInfo;

    // --- Mall, top-up and event rewards ---
    LazySlot<BuyBackInfo> buyBackInfo;
    LazySlot<CheapInfo> cheapInfo;
    LazySlot<OperateInfo> operateInfo;
    LazySlot<MysticShopInfo> mysticShopInfo;
    LazySlot<AccChargeInfo> accChargeInfo;
    LazySlot<AccChargeInfo> accChargeInfoMerge;
    LazySlot<EverydayChargeInfo> everydayChargeInfo;
    LazySlot<EverydayAccInfo> everydayAccInfo;
    LazySlot<EverydayGiftInfo> everydayGiftInfo;
    LazySlot<AccConsumeInfo> accConsumeInfo;
    LazySlot<ConsumeGiftInfo> consumeGiftInfo;
    LazySlot<LoginRewardInfo> loginRewardInfo;
    LazySlot<InvestModel> investModel;
    LazySlot<AssistInfo> assistInfo;

    // towerInfo() is nullptr before the server's first reply. The setter emits UPDATE_TOWER_INFO each time.
    const Ref<TowerInfo>& towerInfo() const { return towerInfo_; }
    void setTowerInfo(Ref<TowerInfo> info);

private:
    bool mapClickEnable_ = true;
    std::set<int> autoBattle_;
    int guideStep_ = 0;
    Ref<DeployItemInfo> guideTip_;
    Ref<DeployItemInfo> lastGuideTip_;
    bool enableGuideTip_ = true;
    Ref<TowerInfo> towerInfo_;
};

GlobalData& game();
// Replaces the current data. `data` takes over the old LastingData; all its other values and models are its own.
void setCurrentData(const Ref<GlobalData>& data);
