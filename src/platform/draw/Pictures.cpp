/*
 * Turns picture addresses into shared entries: equal addresses lead to the same entry, which keeps
 * the size, the loading state and the pixels put in by the program. Intern makes an entry when an
 * address is first named and finds its source by the family before the first slash. Loading is
 * left to the current PictureStore; without one, sizes are measured at once. AddSource and Put
 * change entries that already exist, so a Picture held elsewhere follows without being made anew.
 */
#include "platform/draw/Pictures.h"

#include <map>
#include <unordered_map>

#include "platform/Folders.h"
#include "platform/draw/PictureEntry.h"
#include "platform/draw/PictureStore.h"

PictureEntry* EntryOf(Picture picture) {
    return picture.entry;
}

namespace {

// With the transparent comparison in Entries, this lets a string_view be looked up without
// building a string.
struct AddressHash : std::hash<std::string_view> {
    using is_transparent = void;
};
using Entries = std::unordered_map<std::string, std::unique_ptr<PictureEntry>, AddressHash, std::equal_to<>>;

// Entries are held by pointer and none is erased, so the pointers in Picture and in `original`
// stay good when the map grows.
Entries& AllEntries() {
    static Entries entries;
    return entries;
}

std::map<std::string, Pictures::Source, std::less<>>& Sources() {
    static std::map<std::string, Pictures::Source, std::less<>> sources;
    return sources;
}

// "portrait/monster/12" asks for "portrait"; an address without a slash is taken whole. The
// pointer outlasts later AddSource calls, since a map's nodes stay where they are.
const Pictures::Source* SourceOf(std::string_view address) {
    const auto found = Sources().find(address.substr(0, address.find('/')));
    return found == Sources().end() ? nullptr : &found->second;
}

// The first bar counts: "a|grey|x" has "a" as its original, not "a|grey". The inner call sees no
// bar, so it goes one level deep. It may also grow the map, which is why the new entry is put in
// last.
PictureEntry& Intern(std::string_view address) {
    const auto found = AllEntries().find(address);
    if (found != AllEntries().end()) return *found->second;
    auto entry = std::make_unique<PictureEntry>();
    entry->address = address;
    entry->source = SourceOf(address);
    // "thing/chest|grey" is the picture thing/chest in grey.
    if (const auto bar = address.find('|'); bar != std::string_view::npos)
        entry->original = &Intern(address.substr(0, bar));
    return *AllEntries().emplace(address, std::move(entry)).first->second;
}

}  // namespace

Picture::Picture(std::string_view address) : entry(address.empty() ? nullptr : &Intern(address)) {}

const std::string& Picture::Address() const {
    static const std::string none;
    return entry ? entry->address : none;
}

Vec2 Picture::Size() const {
    if (!entry) return {};
    // Zero stands for "not measured yet"; Put sets it back to that.
    if (entry->size == Vec2{}) entry->size = MeasurePicture(*entry);
    return entry->size;
}

Vec2 Picture::SizeIfKnown() const {
    if (!entry || entry->size != Vec2{}) return entry ? entry->size : Vec2{};
    // Without a source or a store there is nothing to wait for, so the size is measured here and
    // now. Otherwise the store is asked and zero means "not known yet".
    if (!entry->Original().source || !PictureStore::Current()) return Size();
    PictureStore::Current()->Ask(*entry);
    return {};
}

bool Picture::IsLoaded() const {
    if (!entry) return false;
    // One that is loaded anew, with more pixels, can still be drawn as it is.
    return entry->state == PictureEntry::State::Ready || (entry->place && !entry->place->isGone);
}

Picture Picture::Variant(std::string_view name) const {
    return entry ? Picture(entry->address + '|' + std::string(name)) : Picture();
}

void FieldText<Picture>::Read(std::string_view text, Picture& field, FieldContext&) {
    // Checked before the field is touched, so a wrong address leaves the old value. An empty text
    // is allowed and gives no picture.
    if (!text.empty() && !Pictures::Exists(text)) throw FileError("there is no picture \"" + std::string(text) + '"');
    field = Picture(text);
    Pictures::Prepare(field);
}

void Pictures::AddSource(std::string family, Source source) {
    Sources().insert_or_assign(std::move(family), std::move(source));
    // Entries may have been made before their family had a source.
    for (const auto& [address, entry] : AllEntries()) entry->source = SourceOf(address);
}

bool Pictures::Exists(std::string_view address) {
    // The variant's name is cut off and not checked.
    address = address.substr(0, address.find('|'));
    // A source's answer is final, even for a picture that was Put. Without a slash, npos + 1 is 0
    // and the whole address is the name.
    if (const Source* source = SourceOf(address)) return source->knows(address.substr(address.find('/') + 1));
    const auto found = AllEntries().find(address);
    if (found != AllEntries().end() && found->second->made) return true;
    return Folders::Exists((Folders::Assets() / address).string() + ".svg");
}

bool Pictures::Prepare(Picture picture, float times) {
    PictureStore* store = PictureStore::Current();
    // True also where there is nothing to wait for.
    if (!store || !store->LoadsAhead() || !picture) return true;
    PictureStore::Enlarge(*EntryOf(picture), times);
    return store->IsThere(*EntryOf(picture));
}

bool Pictures::IsLoading() {
    return PictureStore::Current() && PictureStore::Current()->IsLoading();
}

void Pictures::WaitForAll() {
    if (PictureStore* store = PictureStore::Current()) store->WaitForAll();
}

void Pictures::Put(std::string_view address, Pixels pixels) {
    PictureEntry& entry = Intern(address);
    // Loads run on worker threads, so those of this picture and its variants end before the pixels
    // and states change below.
    if (PictureStore* store = PictureStore::Current())
        for (const auto& [name, other] : AllEntries())
            if ((other.get() == &entry || other->original == &entry) && other->state == PictureEntry::State::Loading)
                store->WaitFor(*other);
    entry.made = std::make_shared<const Pixels>(std::move(pixels));
    // Variants are reset too: a new "a" also makes "a|grey" start over.
    for (const auto& [name, other] : AllEntries())
        if (other.get() == &entry || other->original == &entry) {
            other->size = {};
            other->place = {};
            other->state = PictureEntry::State::Unasked;
        }
}
