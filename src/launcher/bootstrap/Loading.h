#pragma once

#include "game/core/common/game.h"
#include "runtime/package/Clip.h"
#include "runtime/text/TextField.h"

namespace launcher {

// The launcher's captions while a game loads; a percentage follows each.
namespace LoadingProgress {

inline constexpr std::string_view MAIN_APP0 = "[Programa principal 1/6] Carregando... ";
inline constexpr std::string_view CREATE_ROLE = "[Painel de Personagem] Carregando...... ";
inline constexpr std::string_view MAIN_APP1 = "[Programa principal 2/6] Carregando... ";
inline constexpr std::string_view MAIN_APP2 = "[Programa principal 3/6] Carregando... ";
inline constexpr std::string_view MAIN_APP3 = "[Programa principal 4/6] Carregando... ";
inline constexpr std::string_view MAIN_APP4 = "[Programa principal 5/6] Carregando...";
inline constexpr std::string_view MAIN_APP5 = "[Programa principal 6/6] Carregando... ";
inline constexpr std::string_view PARSE_TEMPLATE = "[Arquivo de configuração] sendo analisado...";
inline constexpr std::string_view LOGIN_REQUEST = "Solicitando dados do jogador...";

// Returns the launcher's caption for a caption of the core. A caption that the launcher doesn't know is returned as it
// is.
std::string_view own(std::string_view caption);

} // namespace LoadingProgress

// The loading view from an art package. The members for parts that the package lacks are none.
class Loading : public Container, public virtual IDispose {
public:
    explicit Loading(Ref<Container> view) : content(std::move(view)) {}
    void init() override;
    void dispose() override { removeFromParent(); }

    Ref<TextField> tip2; // text that shows the progress
    Ref<TextField> tip3; // link that calls TarneStarter::refresh()
    Ref<Clip> progressBar;
    Ref<Clip> bg;
    // The view that came out of the package. The background picture is added behind it.
    const Ref<Container> content;
};

// A spinner of 96 × 96 pixels, shown until the loading view is there. Its percentage only measures time and reaches 100
// % after 8 seconds.
class Preloading : public Container, public virtual IDispose {
public:
    void init() override;
    void dispose() override;

private:
    void begin();
    void turn();

    Ref<Shape> ring_;
    Ref<TextField> percent_;
    int64_t begun_ = 0;
};

} // namespace launcher
