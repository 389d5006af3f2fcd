/*
 * Ties the mail feature to the game at start-up by handing the registrar one text table with its
 * parser and the mail's packet handlers.
 */
#include "game/features/mail/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/mail/LetterTemplateList.h"
#include "game/features/mail/MailMessages.h"

void registerMail(Registrar& add)
{
    add.table("LetterTemplateList.txt", 11, LetterTemplateList::parseData);

    // MailClearSocketHandler is absent because it isn't a Handler and has no handlePackage().
    add.handler<MailGetListSocketHandler>();
    add.handler<MailSendSocketHandler>();
    add.handler<MailReceiveSocketHandler>();
    add.handler<MailReadSocketHandler>();
    add.handler<MailDeleteSocketHandler>();
    add.handler<MailUpdateSocketHandler>();
    add.handler<MailResponseSocketHandler>();
    add.handler<ClubMailSendHandler>();
}
