/*
 * Shows character heads in two ways. One downloads a picture for each icon and lays it out in a
 * square when it arrives; the other cuts shared bitmaps in three sizes from loaded art, once, in
 * setup(). Lookups go by position in that list, so setup() must run before getIcon().
 */
#include "game/core/art/headIcons.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/characters.h"
#include "game/core/common/display.h"
#include "game/core/service/PathManager.h"
#include "game/widgets/ui/background/CellCaches.h"

RoleHeadIcon::RoleHeadIcon(const std::string& url, int sizeType, bool hasBg)
{
    constexpr double margin = 2.5;
    const double side = sizeType == SIZE_BIG ? 75 : sizeType == SIZE_MIDDLE ? 45 : 28;
    const auto place = [this](Bitmap* picture, double at, double size) {
        const auto view = create<BitmapView>(picture, true);
        view->move(at, at);
        view->setWidth(size);
        view->setHeight(size);
        add(view);
    };
    if (hasBg)
        place(ui::CellCaches::getCellBg().get(), 0, side);
    else
        hitArea(graphics(), {0, 0, side, side});
    // The margin counts on both sides: a big icon of 75 shows its head at 2.5 with a side of 70.
    // The callback's copy of `place` holds a bare `this`, so it must not run once the icon is
    // gone.
    picture_.load(url, [place, side](const Ref<Bitmap>& head) { place(head.get(), margin, side - 2 * margin); });
}

void RoleHeadIcon::dispose()
{
    picture_.release();
    removeAll();
}

namespace {

struct Sizes {
    Ref<Bitmap> small, big, middle;
};

std::vector<Sizes>& heads()
{
    static PerGame<std::vector<Sizes>> state;
    return state();
}

Ref<Bitmap> scaled(const Bitmap& head, double side, double scale)
{
    auto picture = Bitmap::make(side, side);
    picture->draw(head, {.matrix = Matrix::scaling(scale, scale), .smooth = true});
    return picture;
}

} // namespace

namespace PlayerIconCaches {

void setup()
{
    constexpr double bigSide = 60;
    constexpr double middleSide = 43;
    constexpr double smallSide = 19;
    const auto standIn = [](double side) { return Bitmap::make(side, side, {.fill = 0x70000000}); };
    const Sizes missing{standIn(smallSide), standIn(bigSide), standIn(middleSide)};

    // The order of these names is the index that getIcon() looks up. A head without art still adds
    // an entry, or all later heads would move up by one.
    for (const std::string_view name : {"wuShenHeadIcon1", "wuShenHeadIcon2", "feiYuHeadIcon1", "feiYuHeadIcon2",
                                        "tiShiHeadIcon1", "tiShiHeadIcon2", "tianZunHeadIcon"}) {
        const auto head = AssetUtil::getAsset<Bitmap>("common." + std::string(name));
        const double longest = head ? std::max(head->width(), head->height()) : 0;
        // The small copy fits its longest side to 19, but the middle one uses a fixed 0.7: a head
        // 60 wide becomes 42, and beyond about 61 it is cut off at 43. The big entry is the asset
        // itself, not a copy.
        heads().push_back(
            head ? Sizes{scaled(*head, smallSide, smallSide / longest), head, scaled(*head, middleSide, 0.7)}
                 : missing);
    }
}

Ref<Bitmap> getIcon(int type, int career, bool male)
{
    // A negative index turns huge in this cast, so the range check catches it too.
    const auto index = static_cast<size_t>(CareerType::getHeadByCareerSex(career, male));
    if (index >= heads().size()) return nullptr;
    const Sizes& head = heads()[index];
    return type == SMALL ? head.small : type == BIG ? head.big : type == MIDDLE ? head.middle : nullptr;
}

Ref<RoleHeadIcon> getRoleHeadIcon(int type, int career, bool male, bool hasBg)
{
    const auto& paths = *api().pathManager;
    const int sex = male ? CareerType::MALE : CareerType::FEMALE;
    return create<RoleHeadIcon>(type == RoleHeadIcon::SIZE_SMALL ? paths.getRoleHeadSmallIconPath(career, sex)
                                                                 : paths.getRoleHeadIconPath(career, sex),
                                type, hasBg);
}

Ref<RoleHeadIcon> getParnterHeadIcon(int type, int iconId, bool hasBg)
{
    return create<RoleHeadIcon>(api().pathManager->getSceneNpcHeadIconPath(std::to_string(iconId)), type, hasBg);
}

} // namespace PlayerIconCaches
