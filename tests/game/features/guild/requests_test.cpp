/*
 * Calls the guild's request functions one after the other and compares the code and field bytes
 * that reach the fake connection. A table pairs a call with its expected message, and one loop
 * runs through it. The bytes are written in hex, high byte first and without the code, so a row
 * fixes the order and width of the fields as well as their values. sent() is emptied row by row,
 * so a call that sends nothing, or sends twice, fails at its own row.
 */
#include "game/features/guild/ClubEconomyMessages.h"
#include "game/features/guild/ClubMessages.h"
#include "game/features/guild/crossServer/GuildBattleMessages.h"
#include "game/features/guild/hunt/ClubHuntMessages.h"
#include "game/features/guild/membership/ClubJoinMessages.h"
#include "game/features/guild/membership/ClubMemberMessages.h"
#include "game/features/guild/pearl/ClubPearlMessages.h"
#include "game/features/guild/talent/ClubTalentMessages.h"
#include "game/features/guild/task/ClubTaskMessages.h"
#include "game/features/guild/war/ClubBattleMessages.h"
#include "support/LoggedInGame.h"

using GuildRequests = LoggedInGame;

// Requests that the client checks or delays before it sends them are tested with their features.
TEST_F(GuildRequests, HaveTheRightCodesAndFields)
{
    // The two halves differ and neither is zero, so an id cut to 32 bits or written with its
    // halves swapped would show. As a constexpr it can be used in the lambdas without a capture,
    // and they must have none to convert to plain function pointers.
    constexpr int64_t id = 0x1'0000'0002;
    // Eight bytes, high half first: 1 gives 00000001 and 2 gives 00000002.
    const std::string idBytes = "0000000100000002";
    // Strings carry a 16-bit length, so "a" becomes 0001 and then 61. The calls do not show the
    // integer widths: the 32 in 21029 takes two bytes (0020), the 256 in 21018 four (00000100) and
    // the 4 in 21110 one (04).
    const struct {
        // Takes no arguments, so functions without parameters stand here by name, and calls with
        // arguments are wrapped in lambdas.
        void (*send)();
        int code;
        // Left out where a message is the code alone. That includes 21032 with true, where the 5
        // passed in is not sent.
        std::string fields{};
    } requests[]{{GetClubMainHandler::send, 21003},
                 {[] { ModifyClubAdHandler::modifyContact("a"); }, 21004, "01000161"},
                 {[] { ModifyClubAdHandler::modifyAd("a"); }, 21004, "02000161"},
                 {[] { ModifyClubAdHandler::modifyClubName("a"); }, 21004, "03000161"},
                 {[] { CreateClubHandler::send("a"); }, 21005, "000161"},
                 {DismissClubHandler::send, 21006},
                 {ExitClubHandler::send, 21007},
                 {[] { KickOutFromClubHandler::send(id); }, 21008, idBytes},
                 {[] {
                      // Several ids share one message back to back with no count in front, unlike
                      // the reward boxes of 21111.
                      KickOutFromClubHandler::batSend({id, id, id});
                  },
                  21008, idBytes + idBytes + idBytes},
                 {GetClubApplyListHandler::send, 21010},
                 {[] { AcceptRequestJoinClubHander::send(id); }, 21011, idBytes},
                 {[] { InviteJoinClubHandler::send("a"); }, 21012, "000161"},
                 {[] { ResponesInviteJoinClubHandler::send(id, true); }, 21013, idBytes + "01"},
                 {[] { RejectRequestJoinClubHander::send(id, "a"); }, 21015, idBytes},
                 {[] { SetClubPositionHander::send(id, 5); }, 21016, idBytes + "05"},
                 {[] { ViceMasterRightHandler::send(true); }, 21017, "01"},
                 {[] { ClubDonateHandler::send(2, 256); }, 21018, "0200000100"},
                 {[] { UpgradeClubBuildingHandler::send(4); }, 21019, "04"},
                 {[] { UpgradeClubSkillHandler::send(3); }, 21020, "03"},
                 {[] { LearnClubSkillHandler::send(2); }, 21021, "02"},
                 {[] { SacrificeClubHandler::send(3); }, 21022, "03"},
                 {[] { GetClubLogHandler::send(true); }, 21023, "01"},
                 {SendClubRecruitAdHandler::send, 21024},
                 {[] { SpeedUpClubBuildingCDHandler::send(1); }, 21026, "01"},
                 {[] { ApplyClubLimiteRequestHandler::sendRequestCondition(32, 1); }, 21029, "002001"},
                 {[] { PlayerTalentSkillInfoHandler::setRequestTalentSkill(id); }, 21030, idBytes},
                 {[] { PlayerTalentSkillInfoHandler::setRequestTalentSkill(id, "a"); }, 21030, idBytes + "000161"},
                 {[] { UpgradeTalentSkillHandler::sendUpgrade(5); }, 21031, "00000005"},
                 {[] { ActivateTalentSkillHandler::setActivate(5); }, 21032, "00000005"},
                 {[] { ActivateTalentSkillHandler::setActivate(5, true); }, 21032},
                 {[] { ClubTalentSkillHandler::sendRequest(id); }, 21033, idBytes},
                 {[] { ExchangeClubItemHandler::send(7, 2); }, 21044, "0000000700000002"},

                 {ExitClubBattleHandler::send, 21102},
                 {[] { StartClubFightingHandler::attackPlayer(id); }, 21108, idBytes},
                 {StartClubFightingHandler::attackBoss, 21108, "0000000000000000"},
                 {[] { UseClubBattleSkillHandler::send(4); }, 21110, "04"},
                 {[] {
                      // A 16-bit count (0001) leads here, followed by the id in eight bytes and
                      // the 1 in a single byte.
                      AssignClubBattleRewardBoxHandler::send({{id, 1}});
                  },
                  21111, "0001" + idBytes + "01"},
                 {GetClubBattleRewardBoxInfoHandler::send, 21112},
                 {[] { GetClubBattleResultRankHandler::send(1, 8); }, 21113, "0108"},

                 {RefreshClubTaskHandler::send, 21201},
                 {[] { AcceptClubTaskHandler::send(2); }, 21202, "02"},
                 {[] { SubmitClubTaskHandler::send(2); }, 21203, "02"},
                 {GetClubTaskRankHandler::send, 21204},
                 {[] { SpeedUpClubTaskHandler::send(2); }, 21205, "02"},

                 {OpenGuildHuntHandler::sendOpen, 21301},
                 {EnterGuildHuntHandler::sendEnter, 21302},
                 {[] { ClubHuntUseSkillHandler::sendUseSkill(3); }, 21303, "03"},
                 {[] { ClubHuntRebornHandler::sendReborn(1); }, 21305, "01"},
                 {ExitClubHuntHandler::sendExit, 21306},

                 {OpenGuildPearlHandler::send, 21400},
                 {UpgradePearlHandler::sendCharge, 21402},
                 {ExitPearlHandler::sendExit, 21403},
                 {[] { CollectClubPearSocketHandler::sendCollect(7, 1); }, 21405, "0000000701"},

                 {GuildListHandler::send, 21500},
                 {GuildBattleEnterHandler::send, 21501},
                 {GuildBattleExitHandler::send, 21502},
                 {[] { GuildBattleRequest::sendAttack(2, id); }, 21509, "02" + idBytes},
                 {[] { GuildBattleCollectHandler::send(1, 7); }, 21510, "0100000007"},
                 {GuildMemberListHandler::send, 21511},
                 {[] { GuildBattleRequest::sendUseSkill(3); }, 21512, "03"},
                 {GuildBattleKillHandler::send, 21515}};

    for (const auto& request : requests) {
        request.send();
        EXPECT_THAT(sent(), testing::ElementsAre(FakeConnection::Sent{request.code, request.fields}));
    }
    // An empty assignment sends nothing at all, not even a count of 0.
    AssignClubBattleRewardBoxHandler::send({});
    EXPECT_THAT(sent(), testing::IsEmpty());
}
