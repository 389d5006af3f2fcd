/*
 * Hands the Registrar what marriage needs: the table of anniversary gifts, the first request for
 * the player's bond, and the handlers for bond, wedding and parade. A new handler type for these
 * messages belongs in this list too.
 */
#include "game/features/marriage/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/features/marriage/MarryMemoryTemplateList.h"
#include "game/features/marriage/MarryMessages.h"
#include "game/features/marriage/ParadeMessages.h"

void registerMarriage(Registrar& add)
{
    add.table("MarriedMemoryList.txt", 8, MarryMemoryTemplateList::setup);
    // Passed as a function, not called here. The answer fills the bond and, for an engagement,
    // sets off the request for the wedding's guests.
    add.firstRequest(ModuleType::MARRY, MarrySelfInfoHandler::send);

    add.handler<MarrySelfInfoHandler>();
    add.handler<MarryBeProposalSocketHandler>();
    add.handler<MarryProposalResultSocketHandler>();
    add.handler<MarryAgreeDivorceGetRequestHandler>();
    // Has no handlePackage() of its own and only sends, like the last two handlers of the parade
    // below.
    add.handler<MarryAgreeDivorceAnswerHandler>();
    add.handler<MarryAgreeDivorceAnswerResultHandler>();
    add.handler<MarryDateListHandler>();
    add.handler<MarryAppointWeddingSucessHandler>();
    add.handler<MarryGuestInfoHandler>();
    add.handler<MarryBeInviteSocketHandler>();
    add.handler<MarryBeAskForInvitationHandler>();
    add.handler<MarryEnterWeddingHandler>();
    add.handler<MarryLeaveWeddingHandler>();

    add.handler<MarryWeddingParadeInfoHandler>();
    add.handler<MarryWeddingParadeUpdateHandler>();
    add.handler<MarryWeddingParadeGiveCandyCountHandler>();
    add.handler<MarryWeddingParadePathUpdateHandler>();
    add.handler<MarryWeddingParadeEndHandler>();
}
