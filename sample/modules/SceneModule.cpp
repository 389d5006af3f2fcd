#include "ChatStrip.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/art/headIcons.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/loader/PictureRef.h"
#include "game/core/module/BaseModule.h"
#include "game/core/module/libraries.h"
#include "game/core/module/openData.h"
#include "game/core/service/PathManager.h"
#include "game/core/service/SoundManager.h"
#include "game/features/mall/BuyPanel.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/display/Bitmap.h"
#include "runtime/text/TextField.h"

#include <deque>

namespace {

constexpr int columns = 8;
constexpr int rows = 5;
constexpr int side = CommonConfig::SCENEMAP_TILEWIDTH;

// The first view of the game: the land, and the player where the server says.
class SceneModule : public BaseModule {
public:
    void setup(IModule* previous, const Value& data) override
    {
        BaseModule::setup(previous, data);
        add(land_);
        add(chat_);
        addEntry("临时入口", 16);
        addEntry("充值", 52);
        addShop(88);
        configure(data);
        game().enterGameDispose();
    }
    void configure(const Value& data) override
    {
        const auto* scene = readOpenData<ToSceneData>(data);
        const auto* map = scene ? MapTemplateList::getMapTemplate(scene->id) : nullptr;
        if (!map) return;
        born_ = {1.0 * scene->bornX, 1.0 * scene->bornY};
        land_->removeAll();
        showTiles(map->mapPath);
        showPlayer();
        follow();
        SoundManager::instance().playBackgroup(map->music);
    }

protected:
    void initEvent() override { bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &SceneModule::follow); }
    void removeEvent() override { bus::common().off(CommonModuleEvent::GAME_SIZE_CHANGE, this, &SceneModule::follow); }

private:
    static Ref<TextField> label(std::string_view text)
    {
        auto field = create<TextField>();
        field->setAutoSize(TextField::AutoSize::left);
        field->setDefaultFormat({.size = 18, .color = 0xFFE3A0, .bold = true});
        field->setText(text);
        field->setFilters({glow(0, 1, 2, 2, 4)});
        return field;
    }

    // The launcher knows these entries by their words, and makes them its menu and its offers.
    void addEntry(std::string_view word, double y)
    {
        const auto menu = create<Container>();
        const auto entry = create<Container>();
        entry->move(16, y);
        entry->add(label(word));
        menu->add(entry);
        add(menu);
    }

    void addShop(double y)
    {
        constexpr int tea = 9001;
        const auto entry = label("Loja");
        entry->setSelectable(false);
        entry->move(16, y);
        entry->on(ev::click, [] { BuyPanel::getInstance()->show({tea}, {}, {}, false); });
        add(entry);
    }

    void showTiles(const std::string& folder)
    {
        tiles_.clear();
        for (int row = 0; row < rows; ++row)
            for (int column = 0; column < columns; ++column) {
                const auto view = create<BitmapView>();
                view->move(column * side, row * side);
                land_->add(view);
                tiles_.emplace_back().load(api().pathManager->getSceneDetailMapPath(folder, row, column),
                                           [view](const Ref<Bitmap>& tile) { view->setBitmap(tile); });
            }
    }

    void showPlayer()
    {
        const auto& player = selfPlayer();
        const auto head =
            create<BitmapView>(PlayerIconCaches::getIcon(PlayerIconCaches::BIG, player.career, player.sex()));
        const auto name = label(player.nick);
        head->move(born_.x - head->width() / 2, born_.y - head->height());
        name->move(born_.x - name->width() / 2, head->y() - name->height());
        land_->add(head);
        land_->add(name);
    }

    // The player in the middle, as far as there is land.
    void follow()
    {
        const auto middle = [](double at, double shown, double whole) {
            return std::min(0.0, std::max(shown - whole, std::floor(shown / 2 - at)));
        };
        land_->move(middle(born_.x, config().GAME_WIDTH, columns * side),
                    middle(born_.y, config().GAME_HEIGHT, rows * side));
        chat_->move(12, config().GAME_HEIGHT - ChatStrip::stripHeight - 12);
    }

    const Ref<Container> land_ = create<Container>();
    const Ref<ChatStrip> chat_ = create<ChatStrip>();
    Point born_;
    std::deque<PictureRef> tiles_;
};

} // namespace

extern "C" void registerModule1(Registrar& add)
{
    add.type<SceneModule>("qorv.scene.SceneModule");
}
