/*
 * Turns an art package, a ZIP archive with a package.json, into a Package in which each name has a
 * function that makes its object. PackageReader::read() goes through the sections in a fixed
 * order, with pictures before clips, because the parts of clips look pictures up by name. clip()
 * and part() call each other for nested clips, and finished clips are kept for further use. Fields
 * checks each object of the contents as it is read, so that mistakes show while the package is
 * read and not when an object is made.
 */
#include "runtime/package/readPackage.h"

#include "runtime/base/Json.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Bitmap.h"
#include "runtime/media/Sound.h"
#include "runtime/package/Clip.h"
#include "runtime/package/Zip.h"
#include "runtime/package/pictures.h"
#include "runtime/text/TextField.h"

#include <algorithm>
#include <cmath>

namespace rt {

namespace {

// One object of the list of contents. A misspelt member is an error, so that the package's maker hears of it.
class Fields {
public:
    Fields(const Value& value, std::string where, std::initializer_list<std::string_view> known)
        : record_(value.record()), where_(std::move(where))
    {
        // The other methods go through the record without a test, so a value that is no object has
        // to end here.
        if (!record_) fail("isn't an object");
        for (const auto& [key, member] : *record_)
            if (!holds(known, key)) fail("has an unknown member " + key);
    }

    // The message begins with the place, as in "the clip hero needs a list as show".
    [[noreturn]] void fail(const std::string& what) const { throw BadData(where_ + ' ' + what); }

    bool has(std::string_view key) const { return record_->has(key); }
    Value get(std::string_view key) const { return record_->get(key); }

    std::string text(std::string_view key) const
    {
        const Value value = get(key);
        // An absent member passes; callers that need to know test the result with empty() or ask
        // has() first.
        if (!value.isMissing() && value.kind() != Value::Kind::text) fail("needs a text as " + std::string(key));
        return value.text();
    }
    double number(std::string_view key, double otherwise) const
    {
        return has(key) ? numberOf(get(key), key) : otherwise;
    }
    int frame(std::string_view key, int otherwise) const
    {
        const double number = this->number(key, otherwise);
        // The test is written so that NaN fails it too. 0 fails by the range and 2.5 by the
        // comparison with its whole part.
        if (!(number >= 1 && number <= 1e6) || std::trunc(number) != number)
            fail("needs a whole number from 1 as " + std::string(key));
        return static_cast<int>(number);
    }
    bool flag(std::string_view key) const
    {
        const Value value = get(key);
        if (!value.isMissing() && value.kind() != Value::Kind::boolean)
            fail("needs true or false as " + std::string(key));
        return value.truth();
    }
    // "#RRGGBB", black when absent.
    uint32_t color(std::string_view key) const
    {
        const std::string digits = text(key);
        if (digits.empty()) return 0;
        // "#FFCC00" becomes "0xFFCC00" and so 16,763,904. A text of another length or without the
        // # gives NAN and meets the same error as wrong digits.
        const double color = digits.size() == 7 && digits[0] == '#' ? toNumber("0x" + digits.substr(1)) : NAN;
        if (std::isnan(color)) fail("needs a colour like \"#FFCC00\" as " + std::string(key));
        return static_cast<uint32_t>(color);
    }
    std::vector<double> numbers(std::string_view key, size_t count) const
    {
        const auto list = get(key).list();
        // As the count has to match exactly, callers may index the result up to it without a
        // further test.
        if (!list || list->size() != count) fail("needs " + std::to_string(count) + " numbers as " + std::string(key));
        std::vector<double> numbers;
        for (const auto& item : *list) numbers.push_back(numberOf(item, key));
        return numbers;
    }

private:
    double numberOf(const Value& value, std::string_view key) const
    {
        // The limit holds for both signs and for the items of lists as well, since numbers() also
        // comes through here.
        constexpr double largest = 1e6;
        if (value.kind() != Value::Kind::integer && value.kind() != Value::Kind::real)
            fail("needs a number as " + std::string(key));
        if (std::abs(value.real()) > largest) fail("has too large a number as " + std::string(key));
        return value.real();
    }

    Ref<Record> record_;
    std::string where_;
};

// Serves for one archive: its caches and what is left of the pixels carry over from one section to
// the next.
class PackageReader {
public:
    explicit PackageReader(const Bytes& archive) : zip_(archive) {}

    Ref<Package> read();

private:
    // A clip with the number of objects and levels in it. They are counted so that a few small clips can't ask for
    // millions of objects.
    struct ReadClip {
        std::shared_ptr<const ClipFrames> frames;
        // The clip itself counts as one, so even a clip without parts costs something wherever it
        // is shown.
        int objects = 1;
        int levels = 1;
    };

    template <class F> void each(std::string_view kind, F act);
    void define(std::string_view name, Class::Kind kind, std::function<Ref<Object>()> make);
    Bytes unpack(std::string_view name) const;
    // file() and picture() read a file only once, for all who ask for it.
    Bytes file(std::string_view name);
    PixelsRef picture(std::string_view file);
    void fillIn(Value& value);
    void fillIn(Record& record);

    const ReadClip& clip(const std::string& name, int depth);
    ClipFrames::Part part(const Value& value, const std::string& where, ReadClip& owner, int depth);
    static std::map<int, Value> laterFrames(const Fields& fields);
    ClipFrames::Key change(const Fields& fields, ClipFrames::Key key) const;
    static std::function<Ref<DisplayObject>()> label(const Fields& fields, Point size);
    static std::function<Ref<DisplayObject>()> box(const Fields& fields, Point size);

    // Both limits hold for a clip together with all that is nested in it.
    static constexpr int mostObjects = 10'000;
    static constexpr int mostLevels = 20;

    Zip zip_;
    Ref<Package> package_ = create<Package>();
    Ref<Record> contents_;
    // 256 MiB at four bytes a pixel make 67,108,864 pixels, for all pictures of the package
    // together.
    size_t pixelsLeft_ = Zip::mostUnpacked / sizeof(uint32_t);
    std::map<std::string, Bytes, std::less<>> files_;
    std::map<std::string, PixelsRef, std::less<>> pictureFiles_;
    std::map<std::string, PixelsRef, std::less<>> pictures_; // by the names that the program uses
    std::map<std::string, ReadClip, std::less<>> clips_;
};

Ref<Package> PackageReader::read()
{
    // Once read, the text takes many times its size in memory.
    constexpr size_t largestContents = 8 << 20;
    const auto* list = zip_.find("package.json");
    // The size is known from the directory, so this is refused before it is unpacked. A package
    // without the file passes here and fails in unpack(), which names what is lacking.
    if (list && list->size > largestContents) throw BadData("package.json is larger than 8 MiB");
    const Value contents = json::read(unpack("package.json").view());
    const Fields fields(contents, "package.json", {"main", "pictures", "clips", "sounds", "fonts", "data"});
    // each(), clip() and part() read from this member, so it is set before the first section.
    contents_ = contents.record();

    each("pictures", [&](const std::string& name, const Value& value) {
        // The pixels are decoded now and shared by the bitmaps made later. The entry in pictures_
        // is for the parts of clips.
        const auto pixels = pictures_[name] = picture(value.text());
        define(name, Class::Kind::picture, [pixels] { return Bitmap::of(pixels); });
    });
    each("sounds", [&](const std::string& name, const Value& value) {
        // The capture is evaluated here, so a lacking or damaged file is an error of reading and
        // not one of the first use.
        define(name, Class::Kind::sound, [mp3 = file(value.text())] { return create<Sound>(mp3); });
    });
    each("fonts", [&](const std::string& name, const Value& value) {
        define(name, Class::Kind::font, [face = file(value.text())] {
            return create<DataObject>(record({{"bytes", face}}));
        });
    });
    each("data", [&](const std::string& name, const Value& value) {
        const auto data = value.record();
        if (!data) throw BadData("the data of " + name + " isn't an object");
        // The files are filled in once, in the record itself. Each object made later then starts
        // from a copy of the result.
        fillIn(*data);
        define(name, Class::Kind::data, [data] { return create<DataObject>(Value(data).copy().record()); });
    });
    each("clips", [&](const std::string& name, const Value&) {
        // Depth counts from 1 for a clip that is asked for by this list. If another clip has
        // already drawn it in, clip() returns the finished one.
        define(name, Class::Kind::clip, [frames = clip(name, 1).frames] { return create<Clip>(frames); });
    });

    const std::string main = fields.text("main");
    // clips_ holds all clips only after the last section, so the main clip can't be checked
    // earlier.
    if (!main.empty() && !clips_.contains(main)) fields.fail("names a main clip that it hasn't: " + main);
    package_->setMain(main);
    return package_;
}

template <class F> void PackageReader::each(std::string_view kind, F act)
{
    const Value value = contents_->get(kind);
    // A section may be left out, but one that is there has to be an object.
    if (value.isMissing()) return;
    if (!value.record()) throw BadData("package.json needs an object as " + std::string(kind));
    for (const auto& [name, item] : *value.record()) act(name, item);
}

void PackageReader::define(std::string_view name, Class::Kind kind, std::function<Ref<Object>()> make)
{
    // Within a section the record holds a name once, so this is for a name that stands in two
    // sections, such as a sound called like a picture.
    if (!package_->define(name, kind, std::move(make))) throw BadData(std::string(name) + " is there twice");
}

Bytes PackageReader::unpack(std::string_view name) const
{
    const auto* entry = zip_.find(name);
    if (!entry) throw BadData("a package lacks the file \"" + std::string(name) + '"');
    return entry->bytes();
}

Bytes PackageReader::file(std::string_view name)
{
    if (const auto it = files_.find(name); it != files_.end()) return it->second;
    // This is a copy, as a part of the archive would keep all of it in memory.
    return files_.emplace(name, Bytes(unpack(name).view())).first->second;
}

PixelsRef PackageReader::picture(std::string_view file)
{
    if (const auto it = pictureFiles_.find(file); it != pictureFiles_.end()) return it->second;
    // This stands outside the try block, because the errors of unpack() already name the file and
    // would otherwise name it twice.
    const Bytes bytes = unpack(file);
    try {
        const auto pixels = pictures::read(bytes, pixelsLeft_);
        // read() has refused pictures with more pixels than are left, so this can't fall below
        // zero. After a picture of 4096 by 4096, 50,331,648 of the 67,108,864 remain.
        pixelsLeft_ -= static_cast<size_t>(pixels->width()) * static_cast<size_t>(pixels->height());
        return pictureFiles_.emplace(file, pixels).first->second;
    } catch (const BadData& error) {
        // The messages of pictures::read() don't tell which file they mean, so the name is added
        // here.
        throw BadData('"' + std::string(file) + "\" in a package: " + error.what());
    }
}

// Replaces each {"bytes": "file"} in the value by the content of that file.
void PackageReader::fillIn(Value& value)
{
    if (const auto list = value.list()) {
        for (auto& item : *list) fillIn(item);
    } else if (const auto record = value.record()) {
        // The record must have this one member and no other. With a second member beside "bytes"
        // it counts as plain data, and its members are looked through instead.
        if (record->size() == 1 && record->has("bytes"))
            value = file(record->get("bytes").text());
        else
            fillIn(*record);
    }
}

void PackageReader::fillIn(Record& record)
{
    // The loop goes over a copy, since set() changes the record itself. The values in it are
    // copies as well, so each has to be set again once it is filled in.
    const std::vector<Record::Entry> members(record.begin(), record.end());
    for (auto [key, value] : members) {
        fillIn(value);
        record.set(key, value);
    }
}

// --- Clips ---

const PackageReader::ReadClip& PackageReader::clip(const std::string& name, int depth)
{
    // A clip that is still being read isn't found here. One that holds itself therefore goes down
    // a level with each round, until the test of the depth stops it at 21.
    if (const auto it = clips_.find(name); it != clips_.end()) return it->second;

    const std::string where = "the clip " + name;
    const auto clips = contents_->get("clips").record();
    const Fields fields(clips->get(name), where, {"frames", "size", "grid", "show"});
    if (depth > mostLevels) fields.fail("is nested too deeply, or holds itself");

    auto frames = std::make_shared<ClipFrames>();
    // Shares the frames with the local pointer, so the parts that are added below show in it too.
    ReadClip read{frames};
    frames->name = name;
    frames->frames = fields.frame("frames", 1);
    if (fields.has("size")) {
        // The size is read before the grid, which is measured against it.
        const auto size = fields.numbers("size", 2);
        frames->size = {size[0], size[1]};
        if (size[0] < 1 || size[1] < 1) fields.fail("has an empty size");
    }
    if (fields.has("grid")) {
        const auto grid = fields.numbers("grid", 4);
        frames->grid = Rect{grid[0], grid[1], grid[2], grid[3]};
        // With a size of 100 by 50, the grid [10, 10, 80, 30] ends at 90 and 40 and so lies
        // inside.
        const bool inside = grid[0] >= 0 && grid[1] >= 0 && frames->grid->right() <= frames->size.x
                            && frames->grid->bottom() <= frames->size.y;
        if (grid[2] < 1 || grid[3] < 1 || !inside) fields.fail("needs a size, and a grid that lies inside it");
    }
    const auto show = fields.get("show").list();
    if (!show) fields.fail("needs a list as show");
    for (const auto& item : *show) frames->parts.push_back(part(item, where, read, depth));
    // The clip is kept only after all its parts have passed, so its counts are final when other
    // clips add them to their own.
    return clips_.emplace(name, std::move(read)).first->second;
}

ClipFrames::Part PackageReader::part(const Value& value, const std::string& where, ReadClip& owner, int depth)
{
    const int frames = owner.frames->frames;
    const Fields fields(value, "a part of " + where,
                        {"picture", "clip",     "text",     "box",   "name", "x",     "y",
                         "scale",   "rotation", "alpha",    "from",  "to",   "at",    "width",
                         "height",  "font",     "fontSize", "color", "bold", "align", "wrap"});

    ClipFrames::Part part;
    part.name = fields.text("name");
    ClipFrames::Key key;
    // Without from and to a part stays for the whole clip. In a clip of 10 frames, a part with
    // from 4 and no to is there in frames 4 to 10.
    key.frame = fields.frame("from", 1);
    part.lastFrame = fields.frame("to", frames);
    if (part.lastFrame > frames || key.frame > part.lastFrame) fields.fail("has frames that the clip hasn't");
    part.keys.push_back(key = change(fields, key));
    for (const auto& [frame, later] : laterFrames(fields)) {
        // The first key already describes the part's first frame, so a change in that frame is
        // refused like one before it or after the last.
        if (frame <= key.frame || frame > part.lastFrame) fields.fail("changes in a frame without it");
        key.frame = frame;
        // Each change starts from the key before it. If x is 10 at first and a change in frame 5
        // names only y, the key for frame 5 still has x 10.
        part.keys.push_back(
            key = change(Fields(later, "a change in " + where, {"x", "y", "scale", "rotation", "alpha", "picture"}),
                         key));
    }

    // Counts the part itself, of whatever kind; the content of a nested clip is added below.
    if (++owner.objects > mostObjects) fields.fail("is one too many");
    // Each has() counts as 0 or 1, so a part without a kind fails the test as well as one with
    // two.
    const int kinds = fields.has("picture") + fields.has("clip") + fields.has("text") + fields.has("box");
    if (kinds != 1) fields.fail("needs one of picture, clip, text and box");
    if (fields.has("picture")) {
        // The view begins without a picture, because the picture stands in the keys, where
        // change() puts it, and may differ from frame to frame.
        part.make = [] { return create<BitmapView>(nullptr, true); };
    } else if (fields.has("clip")) {
        const std::string name = fields.text("clip");
        // Asked here so that the message names the part that shows the clip. clip() would complain
        // of the lacking clip instead.
        if (!contents_->get("clips").record()->has(name)) fields.fail("shows a clip that isn't there: " + name);
        // The reference stays valid while more clips are read, as a std::map doesn't move its
        // elements.
        const ReadClip& nested = clip(name, depth + 1);
        // Two parts that each show a clip of 100 objects bring their owner to 1 + 2 * (1 + 100) =
        // 203. Neither summand can be above 10,000, so the sum can't overflow.
        owner.objects += nested.objects;
        // clip() returns a finished clip without looking at the depth, so the levels are also
        // counted from the inside out.
        owner.levels = std::max(owner.levels, nested.levels + 1);
        if (owner.objects > mostObjects || owner.levels > mostLevels) fields.fail("holds too much");
        part.make = [frames = nested.frames] { return create<Clip>(frames); };
    } else {
        part.size = {fields.number("width", 100), fields.number("height", 100)};
        if (!(part.size.x > 0 && part.size.y > 0)) fields.fail("has an empty size");
        // Both read their members at once and return a function that no longer needs them, so
        // mistakes are reported here.
        part.make = fields.has("text") ? label(fields, part.size) : box(fields, part.size);
    }
    return part;
}

// Returns the numbered changes in the order of their frames.
std::map<int, Value> PackageReader::laterFrames(const Fields& fields)
{
    // The map sorts by number, where the names as texts would put "10" before "9". part() relies
    // on this order when it builds each key from the one before.
    std::map<int, Value> changes;
    if (!fields.has("at")) return changes;
    const auto record = fields.get("at").record();
    if (!record) fields.fail("needs an object as at");
    for (const auto& [frame, change] : *record) changes[toInt(frame)] = change;
    return changes;
}

// Works on its own copy of the key and overwrites only what the fields name. That serves for the
// first key, which starts from the defaults, as well as for later ones.
ClipFrames::Key PackageReader::change(const Fields& fields, ClipFrames::Key key) const
{
    key.x = fields.number("x", key.x);
    key.y = fields.number("y", key.y);
    key.rotation = fields.number("rotation", key.rotation);
    key.alpha = fields.number("alpha", key.alpha);
    // Takes a list such as [2, 0.5] for the two directions, or one number for both.
    if (fields.get("scale").list()) {
        const auto scale = fields.numbers("scale", 2);
        key.scaleX = scale[0];
        key.scaleY = scale[1];
    } else if (fields.has("scale")) {
        key.scaleX = key.scaleY = fields.number("scale", 1);
    }
    if (fields.has("picture")) {
        // These are the names from the pictures section and not file names. read() has gone
        // through that section before it comes to the clips.
        const auto it = pictures_.find(fields.text("picture"));
        if (it == pictures_.end()) fields.fail("shows a picture that isn't there: " + fields.text("picture"));
        key.picture = it->second;
    }
    return key;
}

std::function<Ref<DisplayObject>()> PackageReader::label(const Fields& fields, Point size)
{
    TextFormat format;
    format.color = fields.color("color");
    format.size = fields.number("fontSize", 12);
    format.bold = fields.flag("bold");
    if (fields.has("font")) format.font = {fields.text("font")};
    const std::string align = fields.text("align");
    if (align == "centre")
        format.align = Align::centre;
    else if (align == "right")
        format.align = Align::right;
    else if (!align.empty() && align != "left")
        fields.fail("needs left, centre or right as align");

    // Holds copies of all it needs and neither the fields nor the reader, which are gone when a
    // clip makes its label.
    return [format, size, text = fields.text("text"), wrap = fields.flag("wrap")] {
        auto field = create<TextField>();
        field->setSelectable(false);
        field->setMultiline(wrap);
        field->setWordWrap(wrap);
        field->setWidth(size.x);
        field->setHeight(size.y);
        field->setDefaultFormat(format);
        field->setText(text);
        return field;
    };
}

std::function<Ref<DisplayObject>()> PackageReader::box(const Fields& fields, Point size)
{
    // The member that makes a part a box also gives its colour, as in "box": "#FFCC00".
    return [size, color = fields.color("box")] {
        auto shape = create<Shape>();
        shape->graphics().fill(color);
        shape->graphics().rect(0, 0, size.x, size.y);
        return shape;
    };
}

} // namespace

Ref<Package> readPackage(const Bytes& archive)
{
    // The reader and its archive go at the end of this line. What the objects need later is held
    // by the functions in the package.
    return PackageReader(archive).read();
}

} // namespace rt
