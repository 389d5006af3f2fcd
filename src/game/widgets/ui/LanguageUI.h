#pragma once

#include <string>
#include <string_view>

// The dialogs' own texts: they are needed before the language file is in, and when it never comes.
namespace ui::LanguageUI {

// A dialog with this title shows a picture instead of the text.
inline constexpr std::string_view AlertTitle = "Aviso";
inline constexpr std::string_view NotMention = "Não mostrar novamente";
inline constexpr std::string_view WarningMAlerTip =
    "<font color='#00ff00'>Digite </font><font color='#fffc00'>[Y]</font>"
    "<font color='#00ff00'> no campo acima para confirmar a ação</font>";
inline constexpr std::string_view ConfirmToBreakClub = "Tem certeza que deseja dissolver a guilda?";
inline constexpr std::string_view Second = "seg";
inline constexpr std::string_view PleaseEnterNewName = "Digite o novo nome:";

struct Captions {
    std::string YES_LABEL = "Sim";
    std::string NO_LABEL = "Não";
    std::string OK_LABEL = "OK";
    std::string CANCEL_LABEL = "Cancelar";
    std::string AGREE_LABEL = "Concordar";
    std::string REFUSE_LABEL = "Recusar";
    std::string CHECK_LABEL = "Ver";
    std::string FILLIN_LABEL = "Preencher";
    std::string MINOR_LABEL = "Sou menor de idade";
    std::string TURNIN_LABEL = "Entregar recursos";
    std::string COME_ON_LABEL = "Ir agora";
    std::string SEND_LABEL = "Enviar agora";
    std::string NOTSEND_LABEL = "Não enviar";
    std::string ACCEPT_LABEL = "Aceitar";
    std::string IMMEDIATE_ENTER_BATTLE_LABEL = "Entrar na batalha agora";
};

// The captions may be changed. Buttons that exist already keep theirs.
Captions& captions();

} // namespace ui::LanguageUI
