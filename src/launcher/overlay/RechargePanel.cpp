/*
 * Shows the packages of diamonds as a grid of cards and sends the player to the payment page in
 * the browser. The panel draws and takes clicks, while the chosen package and the opening of
 * addresses belong to a page object held by the overlay, so the choice outlives the panel. A click
 * on a card stores its id there, redraws the highlight and opens the checkout after a short delay;
 * the two large buttons call the page object directly. Both ways out end in one function, which
 * needs the address from the login and ignores quick repeats.
 */
#include "launcher/overlay/RechargePanel.h"

#include "launcher/TarneStarter.h"
#include "launcher/login/OperatorLogin.h"
#include "launcher/overlay/GameOverlay.h"
#include "runtime/base/clock.h"
#include "runtime/host/Page.h"
#include "runtime/host/loop.h"

namespace launcher {

namespace {

// The id goes into the payment address and also names the card. The other texts are only
// displayed, so changing a price here doesn't change what the payment page is asked for.
struct Offer {
    const char* id;
    const char* diamonds;
    const char* bonus;
    const char* price;
    const char* chest;
    bool promotion = false;
};

// The order gives the places: six cards to a row, so twelve offers fill two rows. RechargePage
// starts with the first id as its choice, so the two must be changed together.
constexpr Offer offers[] = {
    {"diamantes_150", "150", "BÔNUS +3", "R$ 5,00", "chest_small.png"},
    {"diamantes_300", "300", "BÔNUS +8", "R$ 10,00", "chest_medium.png"},
    {"diamantes_600", "600", "BÔNUS +24", "R$ 18,00", "chest_medium.png"},
    {"diamantes_1800", "1.800", "BÔNUS +96", "R$ 32,00", "chest_large.png"},
    {"diamantes_3000", "3.000", "BÔNUS +200", "R$ 55,00", "chest_large.png"},
    {"diamantes_6000", "6.000", "BÔNUS +600", "R$ 100,00", "chest_large.png"},
    {"diamantes_13000", "13.000", "SEM BÔNUS", "R$ 145,00", "chest_xlarge.png", true},
    {"diamantes_20000", "20.000", "SEM BÔNUS", "R$ 160,00", "chest_xlarge.png", true},
    {"diamantes_28000", "28.000", "SEM BÔNUS", "R$ 190,00", "chest_xlarge.png", true},
    {"diamantes_35000", "35.000", "SEM BÔNUS", "R$ 245,00", "chest_xlarge.png", true},
    {"diamantes_42000", "42.000", "SEM BÔNUS", "R$ 300,00", "chest_xlarge.png", true},
    {"diamantes_52000", "52.000", "SEM BÔNUS", "R$ 350,00", "chest_xlarge.png", true},
};

constexpr double cardWidth = 158;
constexpr double cardHeight = 195;

// Adds the picture's layer at once, so that the texts that are added later lie above it.
Ref<Container> addRechargeAsset(Container& holder, const std::string& file, const Rect& place, PictureFit fit)
{
    auto layer = create<Container>();
    // Decoration mustn't become the target of a click in place of the control that holds it.
    layer->setTakesPointer(false);
    layer->setChildrenTakePointer(false);
    holder.add(layer);
    loadPicture(*layer, {"assets/recharge/" + file}, place, fit);
    return layer;
}

Ref<Container> createRechargeOfferCard(const Offer& offer)
{
    auto card = create<Container>();
    // refreshRechargeCardSelection() compares this name with the chosen package.
    card->setName(offer.id);
    card->setHandCursor(true);
    card->setChildrenTakePointer(false);
    // The drawn boxes give the card a frame and a field for the price until the pictures have
    // loaded, and stay if a picture can't be loaded.
    drawBox(card->graphics(), {0, 0, cardWidth, cardHeight}, look::wood, 1);
    drawBox(card->graphics(), {12, 156, 134, 31}, look::night, 0.9, 2);

    const auto text = [&](std::string_view what, const Rect& place, double size, uint32_t color = look::white) {
        auto label = mobileLabel(what, place, {.size = size, .color = color, .bold = true, .centred = true});
        label->setFilters({glow(look::night, 1, 3, 3, 4)}); // keeps the text readable on pictures
        card->add(label);
    };
    const Rect whole{0, 0, cardWidth, cardHeight};
    addRechargeAsset(*card, "frame_card.png", whole, PictureFit::stretch);
    addRechargeAsset(*card, "diamond.png", {10, 13, 30, 27}, PictureFit::inside);
    text(offer.diamonds, {40, 8, 110, 34}, 25);
    text(offer.bonus, {6, 40, cardWidth - 12, 22}, 14, look::gold);
    addRechargeAsset(*card, offer.chest, {12, 64, 134, 88}, PictureFit::inside);
    text(offer.price, {12, 156, 134, 31}, 18);
    if (offer.promotion) {
        // A click on the ribbon counts for its card, so the ribbon mustn't reach over the neighbouring cards.
        const Rect corner{-10, -12, 74, 36};
        auto ribbon = create<Shape>();
        drawBox(ribbon->graphics(), {corner.x, corner.y + 8, corner.width, 18}, look::lantern, 1, 2);
        // The order of adding is the order of stacking: ribbon, badge, then the word on top.
        card->add(ribbon);
        addRechargeAsset(*card, "promo_badge.png", corner, PictureFit::inside);
        text("PROMOÇÃO", corner, 9);
    }
    return card;
}

} // namespace

RechargePanel::RechargePanel(TarneStarter& shell)
    : Panel({1080, 650, 0.96, 0.94, 0.34, 1.18}, "RECARGA SEGURA", 38), shell_(shell)
{
}

void RechargePanel::init()
{
    Panel::init();
    setName("mobileRechargeOffersPanel");
    // Index 0 puts the frame behind what the base class has already added, so this has to follow
    // Panel::init().
    setIndex(addRechargeAsset(*this, "frame_panel.png", {0, 0, 1080, 650}, PictureFit::stretch).get(), 0);
    addText("Escolha um pacote. O pagamento é concluído no navegador oficial.", 68, 28, 16);
    buttonSize = 16;
    addButton("< MENU", {826, 24, 112, 38}, [this] { shell_.overlay->showFunctionsPanel(); });
    addButton("FECHAR", {946, 24, 112, 38}, [this] { shell_.overlay->removeFunctionsPanel(); });
    addCards();
    addButton("ABRIR PAGAMENTO SEGURO", {162, 540, 450, 54},
              [this] { shell_.overlay->rechargePage->openSecureRechargeCheckout(); });
    addButton("ENVIAR DIAMANTES AO JOGO", {632, 540, 286, 54},
              [this] { shell_.overlay->rechargePage->openSendDiamondsToGame(); });
    status = addText("Toque em um pacote para continuar. " + shell_.settings.PAYMENT_PROVIDER
                         + " • saldo liberado somente após confirmação.",
                     606, 26, 14, look::paper, true);
}

void RechargePanel::addCards()
{
    for (int i = 0; const Offer& offer : offers) {
        auto card = createRechargeOfferCard(offer);
        const int row = i / 6;
        // For i = 8 the row is 1 and the column 2, so the card lies at x = 37 + 336 = 373 and y =
        // 119 + 207 = 326. The steps exceed the card's size by 10 and 12, which is just how far a
        // ribbon reaches out. The second row ends at 521, above the buttons at 540.
        card->move(37 + 168 * (i % 6), 119 + 207 * row);
        // The captured id points to a string literal, so it is still valid whenever the click
        // comes.
        onClick(*card, [this, id = offer.id] { openRechargePackageFromCard(id); });
        add(card);
        cards_.push_back(card);
        ++i;
    }
    refreshRechargeCardSelection();
}

// Goes through all cards, so that the card chosen before loses its glow. The overlay's page object
// must exist by now, because it holds the choice.
void RechargePanel::refreshRechargeCardSelection()
{
    for (const auto& card : cards_) {
        const bool selected = card->name() == shell_.overlay->rechargePage->selectedPackage;
        card->setAlpha(selected ? 1 : 0.96);
        card->setFilters(selected ? Filters{glow(0xFFCC33, 1, 5, 5, 3), glow(0x40FFFF, 0.8, 18, 18, 1.5)} : Filters{});
    }
}

void RechargePanel::openRechargePackageFromCard(const std::string& packageId)
{
    auto& page = *shell_.overlay->rechargePage;
    page.selectedPackage = packageId;
    refreshRechargeCardSelection();
    // The delay lets the player see which card is chosen. The page opens even if the panel is closed meanwhile.
    after(120, Callback<>(&page, &RechargePage::openSecureRechargeCheckout));
}

// --- The page ---

void RechargePage::openSecureRechargeCheckout()
{
    open("package_id=" + encodeComponent(selectedPackage) + "&source=apk&autopay=1",
         "Abrindo o pagamento seguro no navegador...");
}

void RechargePage::openSendDiamondsToGame()
{
    // The part after "#" has to stay last: whatever follows it in an address belongs to the
    // fragment, which a browser doesn't send to the site.
    open("source=apk&view=send#send-to-game", "Abrindo a opcao segura de enviar diamantes ao jogo...");
}

void RechargePage::open(const std::string& query, std::string_view message)
{
    const std::string& page = shell_.operatorLogin->currentRechargeUrl;
    // A missing address returns before the waiting time is set, so the player can try again at
    // once after logging in.
    if (page.empty())
        return shell_.overlay->showGameActionStatus("A sessao segura ainda nao esta pronta. Entre novamente no jogo.");
    // Both ways to open the page share this limit. A page opened at 10,000 ms blocks further ones
    // until 10,900 ms, and a refused tap doesn't prolong the wait.
    if (clock::millis() < notBefore_) return;
    notBefore_ = clock::millis() + 900;
    shell_.overlay->showGameActionStatus(message, 5);
    // An address that already has a query is continued with "&", since a second "?" wouldn't start
    // a new one.
    openAddress(page + (page.find('?') == std::string::npos ? "?" : "&") + query);
}

} // namespace launcher
